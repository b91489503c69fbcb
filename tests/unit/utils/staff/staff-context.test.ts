/*
 * Checks that the signed-in user of our own store wins over a host that offers another token and
 * service, and that signing out leaves no token.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useStore } from '@/store'
import { managerUserStorage } from '@/utils/common'
import { staffContext } from '@/utils/staff/staff-context'
import { newNetwork } from '#unit/network.ts'

const host = (answers: Record<string, string>) => vi.stubGlobal('_dsbridge', (method: string) => answers[method] ?? '')

beforeEach(() => {
  newNetwork()
  managerUserStorage({ token: 'ours', system_user_id: 9001, staff_name: '何嘉宁', SERVICE: [{ service_id: 561 }] })
})

test('our own app says itself who works here, whoever else would answer', () => {
  host({ getToken: 'theirs#11', getService: '7' })
  expect(staffContext()).toMatchObject({ tokenObj: 'ours#21', serviceId: '561', userId: '9001', userName: '何嘉宁' })
  useStore().logoutClear()
  // The host still offers its token here, so an empty one proves that there is no falling back to
  // it.
  expect(staffContext().tokenObj).toBe('')
})
