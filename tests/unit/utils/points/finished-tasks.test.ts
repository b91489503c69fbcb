/*
 * Answers the points requests with prepared replies and checks what the person is told. Failures
 * of a points task stay silent and count as 0 points, so they can't disturb the action that
 * finished the task.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { feedback } from '@/shell/feedback'
import { useStore } from '@/store'
import { completeAndCollectTask, completePointsTask, pointsTasks } from '@/utils/points/finished-tasks'
import { onSent } from '@/utils/requests/sent'
import { network, newNetwork, reply } from '#unit/network.ts'

beforeEach(() => {
  newNetwork()
  useStore().setAccessToken('secret')
})

// The code is accepted as a number or as text. A negative award such as -1 counts as 0, and an
// award beside a refusing code is ignored.
test.each<[string, unknown, number, string]>([
  ['points', { code: 200, data: 5 }, 5, '任务完成！获得5禾豆'],
  ['nothing this time', { code: '200', data: -1 }, 0, ''],
  ['a refusal', { code: 500, data: 5 }, 0, ''],
  ['no reply', undefined, 0, ''],
])('a finished task that earns %s', async (_, body, points, message) => {
  if (body) reply(body)
  else network.mockRejectedValueOnce(new Error('offline'))
  const changed = vi.fn()
  onSent(changed)
  expect(await completePointsTask(pointsTasks.reportRepair)).toBe(points)
  expect(feedback.toast).toBe(message)
  expect(changed, 'other pages hear of points alone').toHaveBeenCalledTimes(points ? 1 : 0)
})

test('an award waits until the page\'s own message is gone', async () => {
  feedback.toast = '报事成功'
  reply({ code: 200, data: 5 })
  await completePointsTask(pointsTasks.reportRepair)
  expect(feedback.toast).toBe('报事成功')
  // The award waited for the toast to be free and moves up as soon as it is emptied.
  feedback.toast = ''
  expect(feedback.toast).toBe('任务完成！获得5禾豆')
})

test('a reward that can\'t be collected is no success', async () => {
  // The first reply accepts the completion, the second refuses the collection, and the whole
  // counts as failed.
  reply({ code: 200 })
  reply({ code: 500 })
  expect(await completeAndCollectTask({ id: 1 })).toBe(false)
})
