import { beforeEach, expect, test, vi } from 'vitest'
import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import { loopOf, masked } from '@/pages/page_activity_topic/parts/golden-egg/winners'
import { openPrize } from '@/pages/page_activity_topic/parts/open-prize'
import { taskListOf } from '@/pages/page_activity_topic/parts/scratch/tasks'
import { restingAngle } from '@/pages/page_activity_topic/parts/turntable/resting-angle'
import { tellApp } from '@/shell/holder'
import { navigateTo } from '@/shell/navigation'

vi.mock('@/shell/holder')
vi.mock('@/shell/navigation')
vi.mock('@/api/activity_topic_api')

beforeEach(() => {
  vi.resetAllMocks()
  vi.mocked(postThirdPageLoginByCrmebApi).mockResolvedValue({ code: 1000, result: 'signed in' })
})

const CARD = '/page_activity_topic/virtualCardInfo'
const ADDRESS = '/page_activity_topic/address'
const given = { address: '3栋', name: '林可', phone: '138' }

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
  expect([...vi.mocked(navigateTo).mock.calls, ...vi.mocked(tellApp).mock.calls].flat()).toEqual(opened)
})

test('a task is done only by two equal numbers, and leads on only by a readable remark', () => {
  const rows = taskListOf([
    { quantityCompleted: '1', quantitativeRestriction: 1, remark: '{"type":"2","url":"trip"}' },
    { quantityCompleted: 0, quantitativeRestriction: 1, remark: 'no record' },
    { remark: 'null' },
  ])
  expect(rows.map(row => row.done)).toEqual([true, false, false, false, false, false])
  expect(rows.flatMap(row => row.link ?? [])).toEqual([{ type: '2', url: 'trip' }])
})

test.each([[0, 0, 8, 360], [1440, 2, 8, 2070], [1351, 2, 8, 2070], [100, 5, 6, 780], [0, -1, 8, 697.5], [0, 8, 8, 697.5]])(
  'from %d°, sector %d of %d rests at %d°', (from, index, sectors, angle) => expect(restingAngle(from, index, sectors)).toBe(angle))

test.each([['13800000001', '138****0001'], ['138****0001', '138****0001'], ['林可', '林*'], ['欧阳小禾', '欧*禾'], ['𠮷田', '𠮷*'], ['', '*']])(
  '%s is masked as %s', (text, shown) => expect(masked(text)).toBe(shown))

test.each([[0, ''], [5, 'abcdeabcdeab'], [14, 'abcdefghijkl']])('%d winners run as "%s"', (count, order) => {
  const winners = [...'abcdefghijklmn'].slice(0, count).map(userName => ({ userName }))
  expect(loopOf(winners).map(row => row.name[0]).join('')).toBe(order)
})
