/*
 * Loads a menu for one estate and then looks at whether the stored tabs are handed out after a
 * change of estate and after a new sign-in.
 */
import { expect, test, vi } from 'vitest'
import { routes } from '@/routes'
import { useRoutes } from '@/shell/navigation'
import { useStore } from '@/store'
import { keepSignIn } from '@/utils/account/sign-in'
import { loadAppMenu, takeStoredTabs } from '@/utils/start/app-menu'

test('a start takes the menu of last time only for the same estate, and for nobody who has signed in since', async () => {
  useRoutes(routes)
  const store = useStore()
  const menu = [{ privilegeId: 1, privilegeName: '我的', privilegeCode: 'tab_mine', privilegePath: '/pages/vaziv/mine' }]
  vi.stubGlobal('fetch', async () => Response.json({ code: 1000, result: menu }))
  store.setProject({ service_id: 561 })
  await loadAppMenu()
  expect(takeStoredTabs()).toMatchObject([{ text: '我的' }])

  store.switchProject({ service_id: 562 })
  expect(takeStoredTabs()).toEqual([])

  store.switchProject({ service_id: 561 })
  // Back at estate 561 the stored menu would fit again, so only the sign-in in between can explain
  // the empty list.
  keepSignIn({ result_code: '1000', token: 'new' })
  store.setProject({ service_id: 561 })
  expect(takeStoredTabs()).toEqual([])
  vi.unstubAllGlobals()
})
