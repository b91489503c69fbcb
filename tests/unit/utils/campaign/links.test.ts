/*
 * Opens partner links with the app bridge and both link services mocked. The two functions of
 * campaignLinks ask a service each, whose answers differ, so the path that reaches tellApp shows
 * which one was asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import { postThirdPageConfigApi } from '@/api/ad_api'
import { tellApp } from '@/shell/holder'
import { campaignLinks } from '@/utils/campaign/links'

vi.mock('@/shell/holder')
vi.mock('@/api/activity_topic_api')
vi.mock('@/api/ad_api')

beforeEach(() => {
  // The reset also takes away the answers, so they have to be set again after it.
  vi.resetAllMocks()
  vi.mocked(postThirdPageConfigApi).mockResolvedValue({ code: 1000, result: 'as product' })
  vi.mocked(postThirdPageLoginByCrmebApi).mockResolvedValue({ code: 1000, result: 'as prize' })
})

const { getWebviewUrlByConfigCode: product, getWebviewUrlByCrmeb: prize } = campaignLinks('1001')

// The same number means different partners: '1' is djfw for a product and hpmm for a prize. Only
// an undefined title gives way to the partner's own; an empty one stays. The kind 'other' keeps
// the plain path.
test.each([
  [product, '1', undefined, ['禾客到家', 'djfw', 'as product']],
  [product, 2, '会场', ['会场', 'hpmm', 'as product']],
  [product, 4, undefined, ['', 'other', 'plain']],
  [product, '0', undefined, ['', '', 'as product']],
  [prize, '1', undefined, ['禾品买买', 'hpmm', 'as prize']],
  [prize, '1', '', ['', 'hpmm', 'as prize']],
  [prize, '3', undefined, ['到家服务', 'djfw', 'as prize']],
  [prize, 0, '会场', ['会场', 'other', 'plain']],
  [prize, '', undefined, ['', 'other', 'plain']],
] as const)('link %#: each numbering has its partners, titles and plain kind', async (open, kind, given, [title, webviewType, path]) => {
  await open(kind, 'plain', { title: given })
  expect(tellApp).toHaveBeenCalledExactlyOnceWith({ type: 'activity', title, webviewType, path })
})

test('of two taps the last one counts, however late the first one\'s link comes', async () => {
  const replies: (() => void)[] = []
  vi.mocked(postThirdPageConfigApi).mockImplementation(body => new Promise(resolve => replies.push(() => resolve({ code: 1000, result: String(body?.path) }))))
  const taps = [product(2, 'first'), product(2, 'second')]
  // The second tap is answered first. Both requests must be out by now: if product waited before
  // asking, replies would be empty here and the taps would never settle.
  for (const reply of replies.reverse()) reply()
  await Promise.all(taps)
  expect(tellApp).toHaveBeenCalledExactlyOnceWith({ type: 'activity', title: '禾品买买', webviewType: 'hpmm', path: 'second' })
})
