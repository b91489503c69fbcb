/*
 * Opens one prize per row and looks at where it leads: to a page of ours through navigateTo, or to
 * the app through tellApp. Both are mocked, as is the partner login, whose result becomes the path
 * for the partner prizes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import { openPrize } from '@/pages/page_activity_topic/parts/open-prize'
import { tellApp } from '@/shell/holder'
import { navigateTo } from '@/shell/navigation'

vi.mock('@/shell/holder')
vi.mock('@/shell/navigation')
vi.mock('@/api/activity_topic_api')

beforeEach(() => {
  // The reset also wipes the login's answer, so it has to be set again afterwards.
  vi.resetAllMocks()
  vi.mocked(postThirdPageLoginByCrmebApi).mockResolvedValue({ code: 1000, result: 'signed in' })
})

const CARD = '/page_activity_topic/virtualCardInfo'
const ADDRESS = '/page_activity_topic/address'
const given = { address: '3栋', name: '林可', phone: '138' }

// Type 2 goes to the address page, with the known address or else with the serviceId. For type 3
// without a link, 腾讯 in the name decides between the picture and the guide.
test.each([
  [{ prizeType: 1, source: 2 }, [{ type: 'activity', title: '旅游出行', webviewType: 'lycx', path: 'signed in' }]],
  [{ prizeType: '4', source: 3 }, [{ type: 'activity', title: '到家服务', webviewType: 'djfw', path: 'signed in' }]],
  [{ prizeType: 2 }, [ADDRESS, { id: 7, activityCode: 'TQ_QLJ_TOPIC240418', serviceId: '561' }]],
  [{ prizeType: 2, ...given }, [ADDRESS, { id: 7, activityCode: 'TQ_QLJ_TOPIC240418', ...given }]],
  [{ prizeType: 3, exchangeType: 0, prizeName: '腾讯月卡' }, [CARD, { code: 'X1', image: 'card.png' }]],
  [{ prizeType: 3, exchangeType: '0', prizeName: '月卡' }, [CARD, { guideCard: true, code: 'X1' }]],
  [{ prizeType: 3, exchangeType: 1, prizeName: '月卡' }, [{ type: 'activity', title: '月卡', webviewType: 'other', path: 'X1' }]],
  [{ prizeType: 5 }, []],
])('the prize %j leads to %j', async (record, opened) => {
  await openPrize({ id: 7, jumpUrl: 'link', exchangeCode: 'X1', imgUrl: 'card.png', ...record }, 'TQ_QLJ_TOPIC240418', '561')
  // Joining the calls of both ways also proves that the other one stayed silent.
  expect([...vi.mocked(navigateTo).mock.calls, ...vi.mocked(tellApp).mock.calls].flat()).toEqual(opened)
})
