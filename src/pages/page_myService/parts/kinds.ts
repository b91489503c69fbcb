/*
 * Describes the kinds of request that a resident can look through, and fetches the rows of each.
 * An entry of `kinds` pairs a name and the key of its count with a `list`, which takes the same
 * paging fields whatever the kind, calls its own endpoint and reshapes the reply into
 * `DemandRow`s. The single kinds stamp a `type` on their rows; the list of everything keeps the
 * one that the server sent.
 */
import {
  type DemandRow, postCustAllDemandApi, postCustReleaseBarListApi, postCustWorkEventListApi, postVazivApplyListApi,
  type RequestCounts,
} from '@/api/my_service_api'
import { postVazivCardListApi } from '@/api/vaziv_card_api'
import { postVisitorBespeakDetailApi } from '@/api/visitor_appointment_api'
import { mapRows } from '@/config/request'
import { answered, Refusal, rowsOf } from '@/config/verdict'
import { tokenObj } from '@/utils/common'
import { dayText } from '@/utils/text/dates'

interface Asked {
  service_id?: string | number
  startNum: number
  pageSize: number
  /** The key of a handling state. For all of them it is missing as the page opens, and empty once something was chosen. */
  handleType?: string
}

interface Kind {
  name: string
  count: keyof RequestCounts
  /** Visitors and release passes have no handling states: the server would answer with all of them. */
  stateless?: true
  list: (asked: Asked) => Promise<DemandRow[]>
}

export const states = [
  { name: '全部', key: '' },
  { name: '待处理', key: 'dcl' },
  { name: '处理中', key: 'clz' },
  { name: '待付款', key: 'dfk' },
  { name: '待评价', key: 'dpj' },
]

/**
 * Takes milliseconds as a number or as digits. A missing value, zero and text that isn't a number
 * give '', because `Number` makes 0 or NaN of them.
 */
const dayOf = (ms?: string | number) => (Number(ms) ? dayText(new Date(Number(ms))) : '')

/**
 * Repairs (1) and complaints (2) share one endpoint and the type "tsbs", so `event_type` is
 * written onto each row to keep them apart.
 */
const workEvents = (event_type: 1 | 2): Kind['list'] => async asked => {
  const reply = await postCustWorkEventListApi({ ...asked, tokenObj: tokenObj(), event_type })
  return mapRows(rowsOf(reply), row => ({ ...row, type: 'tsbs', event_type, title: row.event_content }))
}

export const kinds: Kind[] = [
  {
    name: '全部诉求',
    count: 'allRecords',
    async list(asked) {
      // The server spells it so.
      const reply = await postCustAllDemandApi({ ...asked, tokenObj: tokenObj(), tpye: 'all' })
      // A date that comes as text, such as "2025-03-01", is NaN to `dayOf`, and the '' it gives
      // lets the original through. Milliseconds become a day.
      return mapRows(rowsOf(reply), row =>
        ({ ...row, event_id: row.id ?? row.event_id, create_date: dayOf(row.create_date) || row.create_date }))
    },
  },
  { name: '报事报修', count: 'bsbxRecords', list: workEvents(1) },
  {
    name: '业主卡',
    count: 'yzkRecords',
    async list(asked) {
      const reply = await postVazivCardListApi({ ...asked, token: tokenObj(), mothodType: 'queryBillVazivCardList' })
      return mapRows(rowsOf(reply), row => ({ ...row, type: 'yzk', id: row.card_id, title: row.card_title }))
    },
  },
  {
    name: '访客预约',
    count: 'fkyyRecords',
    stateless: true,
    async list(asked) {
      const reply = await postVisitorBespeakDetailApi({ ...asked, token: tokenObj(), reqType: 'queryVisitor2CustAPP' })
      return mapRows(rowsOf(reply), ({ bespeak_id = '', visitor_name = '', visitor_number = 0, ...row }) =>
        ({ ...row, type: 'fkyy', id: bespeak_id, title: `${bespeak_id} ${visitor_name} ${visitor_number}人` }))
    },
  },
  {
    name: '放行条',
    count: 'fxtRecords',
    stateless: true,
    async list(asked) {
      const rows = answered(await postCustReleaseBarListApi({ ...asked, tokenObj: tokenObj() })).result_msg || []
      // Text where the list belongs is thrown with its own words; an empty or missing list has
      // already become [] and simply yields no rows.
      if (typeof rows === 'string') throw new Refusal(rows)
      return mapRows(rows, ({ release_title, create_date, ...row }) =>
        ({ ...row, type: 'fxt', title: release_title, create_date: dayOf(create_date) }))
    },
  },
  { name: '投诉', count: 'tsRecords', list: workEvents(2) },
  {
    name: '空置房申请',
    count: 'kzfRecords',
    async list(asked) {
      const reply = await postVazivApplyListApi({ ...asked, tokenObj: tokenObj() })
      return mapRows(rowsOf(reply), row => ({ ...row, type: 'kzf' }))
    },
  },
]
