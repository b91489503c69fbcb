/*
 * Fetches the subjects and the prizes won, and works out where a prize leads. Goods go to the
 * address page, either to fill it in or just to read it; virtual prizes go to a card page or
 * become a partner's link. Codes are compared as text, so 1 and "1" count alike, and an unknown
 * one leads nowhere.
 */
import { json } from '@/api/calls'
import type { Paged, ResultReply, Texts, Values } from '@/api/replies'
import type { Address } from '@/shell/navigation'
import type { QueryValues } from '@/shell/query'
import { partnerOf } from '@/utils/links/partners'
import type { PlainLink } from '@/utils/links/plain-link'
import { parseDate } from '@/utils/tool'

/** `virtually` "0": goods, "1": virtual; of those, `exchangeType` "1" is redeemed at a partner's and "0" is a card. */
export interface WonPrize
  extends Values<'prizeCode' | 'virtually' | 'exchangeType' | 'source'>,
  Texts<'name' | 'image' | 'subjectName' | 'time' | 'redeemCode' | 'startTime' | 'endTime'> {
  address?: Texts<'name' | 'phone' | 'address' | 'company'> | ''
}

export const postSubjectListApi = json<ResultReply<Texts<'name' | 'code'>[]>>('/riru-dare/mobile/subjectBurialPoint/subjectList')
export const postPrizeRecordListApi = json<ResultReply<Paged<WonPrize>>>('/riru-dare/mobile/subjectBurialPoint/byCodeAndUserId')

/** A bound that is no date sets no limit. */
const isEffective = ({ startTime = '', endTime = '' }: WonPrize, now: Date) => !(now < parseDate(startTime) || now > parseDate(endTime))

/**
 * A recorded address comes before the dates, so it still shows once the period is over. One whose
 * fields are all empty counts as none, and then the period decides whether the form is open.
 */
function addressQuery(prize: WonPrize, now: Date) {
  if (prize.address && Object.values(prize.address).some(Boolean)) return { disabled: '1', address: prize.address }
  return isEffective(prize, now) ? { disabled: '0' } : { disabled: '1', isEffective: '0' }
}

/** What is left to do with a prize: a page of ours, a partner's, or nothing. */
export function prizeTarget(prize: WonPrize, now = new Date()): { route: Address, query: QueryValues } | PlainLink | undefined {
  // A caller can tell the results apart by their keys: `route` for a page of ours, `path` for a
  // partner's link.
  const { prizeCode, virtually, exchangeType, name = '', redeemCode = '' } = prize
  if (String(virtually) === '0')
    return { route: '/page_activity_topic/deliveryAddress', query: { source: '1', id: prizeCode, ...addressQuery(prize, now) } }
  if (String(virtually) !== '1') return undefined
  // For some names `guideCard` is left out altogether, not sent as false.
  if (String(exchangeType) === '0')
    return { route: '/page_activity_topic/virtualCardInfo', query: { ...(!name.includes('腾讯') && { guideCard: 'true' }), prizeId: prizeCode } }
  if (String(exchangeType) !== '1') return undefined
  const partner = partnerOf('mall', prize.source)
  // With an unknown partner the link still goes out, with an empty title and code 0.
  return { path: redeemCode, title: partner?.title ?? '', code: partner?.codes.config ?? 0 }
}
