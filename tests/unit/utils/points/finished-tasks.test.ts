import { beforeEach, expect, test, vi } from 'vitest'
import { device } from '@/shell/device'
import { feedback } from '@/shell/feedback'
import { createHostBridge } from '@/shell/host-bridge'
import { native, type PermissionAnswer } from '@/shell/native'
import { isOffered, visitDays } from '@/utils/estate/visit-times'
import { permissionExplain } from '@/utils/permission-explain'
import { completeAndCollectTask, completePointsTask, pointsTasks } from '@/utils/points/finished-tasks'
import { network, newNetwork, reply } from '#unit/network.ts'

beforeEach(newNetwork)

test.each<[string, unknown, number, string]>([
  ['points', { code: 200, data: 5 }, 5, '任务完成！获得5禾豆'],
  ['nothing this time', { code: '200', data: -1 }, 0, ''],
  ['a refusal', { code: 500, data: 5 }, 0, ''],
  ['no reply', undefined, 0, ''],
])('a finished task that earns %s', async (_, body, points, message) => {
  if (body) reply(body)
  else network.mockRejectedValueOnce(new Error('offline'))
  expect(await completePointsTask(pointsTasks.reportRepair)).toBe(points)
  expect(feedback.toast).toBe(message)
})

test('an award waits until the page\'s own message is gone', async () => {
  feedback.toast = '报事成功'
  reply({ code: 200, data: 5 })
  await completePointsTask(pointsTasks.reportRepair)
  expect(feedback.toast).toBe('报事成功')
  feedback.toast = ''
  expect(feedback.toast).toBe('任务完成！获得5禾豆')
})

test('a reward that can\'t be collected is no success', async () => {
  reply({ code: 200 })
  reply({ code: 500 })
  expect(await completeAndCollectTask({ id: 1 })).toBe(false)
})

test('Android\'s question is explained once for each permission, whatever was answered', async () => {
  document.body.innerHTML = '<div id="app"></div>'
  const app = document.getElementById('app')!
  let answer!: (answer: PermissionAnswer) => void
  const ask = vi.spyOn(native, 'requestPermission').mockImplementation(() => new Promise(resolve => (answer = resolve)))
  const camera = 'android.permission.CAMERA'

  device.platform = 'ios'
  await permissionExplain(camera)
  device.platform = 'android'
  const explained = permissionExplain(camera)
  expect(app.textContent).toContain('相机权限')
  answer({ result: -1 })
  await explained
  expect(app.textContent).toBe('')
  await permissionExplain(camera)
  expect(ask.mock.calls).toEqual([[camera]])
})

test.each([
  ['2024-03-05 10:20', '03-05(星期二)', '10:00-11:00', 7],
  ['2024-03-05 12:30', '03-05(星期二)', '14:00-15:00', 7],
  ['2024-03-05 17:59', '03-05(星期二)', '17:00-18:00', 7],
  ['2024-12-28 18:00', '12-29(星期日)', '08:00-09:00', 6],
])('at %s the first visit is %s %s', (now, day, slot, count) => {
  const days = visitDays(new Date(now))
  expect([days[0].name, days[0].value[0].name, days.length]).toEqual([day, slot, count])
  expect(['09:00-10:00', slot].map(hour => isOffered(days[0].date, hour, new Date(now)))).toEqual([count === 6, true])
  if (count === 6) expect(days[4].date).toBe('2025-01-02')
})

test('the host app is called as it expects, and calls back by name', () => {
  const host = vi.fn(() => 'secret#30')
  Object.assign(window, { _dsbridge: { call: host } })
  const callback = vi.fn()
  expect(createHostBridge().call('getToken')).toBe('secret#30')
  createHostBridge().call('startVoice', { msg: '开启语音' }, callback)
  expect(host.mock.calls).toEqual([['getToken', '{}'], ['startVoice', '{"msg":"开启语音","_dscbstub":"dscb0"}']])
  expect(window).toHaveProperty('dscb0', callback)
  createHostBridge().call('getCust', callback)
  expect(host).toHaveBeenLastCalledWith('getCust', '{"_dscbstub":"dscb1"}')
})
