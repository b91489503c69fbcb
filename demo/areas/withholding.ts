/*
 * Manages bank cards that pay property fees by agreement. Signing goes through an outside page,
 * whose agree step stores an agreement without payers; agreementHousesSetting then fills in the
 * payers for one estate. The house queries set the payers of the person's houses against those
 * agreements. One payer in an estate may be covered by just one of a person's cards.
 */
import { type Call, dateTime, type Handlers, okStatus, refuseStatus, slice, stop } from '../core/index.ts'
import { debtsOf, ownHouses, payerName } from '../state/bills.ts'
import { askOutside } from '../state/outside-page.ts'

interface Agreement {
  agreement_id: number
  cust_id: number
  signing_cust_name: string
  /** Masked: the whole number stays at the bank. */
  signing_card_num: string
  create_date: string
  /** Whose fees the card pays, by estate. */
  payers: Record<number, string[] | undefined>
}

const agreements = slice<Agreement[]>('withholding agreements', () => [])
const WITHOUT_WECHAT = 562

const ownAgreements = ({ world, person }: Call) => agreements(world).filter(one => one.cust_id === person.cust_id)

/**
 * Searches the person's own agreements and throws the refusal as a reply, so callers can use the
 * result without a check.
 */
function askedAgreement(call: Call) {
  const agreement = ownAgreements(call).find(one => one.agreement_id === call.number('agreement_id'))
  if (!agreement) throw stop(refuseStatus('未找到该代扣协议'))
  return agreement
}

/** A record for each house and payer. From the second house on, the ids are text. */
const payerLists = (call: Call) => ownHouses(call).map((house, at) =>
  [...new Set([house.cust_id, ...debtsOf(call.world, house.serv_id).map(bill => bill.pay_cust_id)])].map(payer => ({
    serv_id: house.serv_id, serv_name: house.serv_name,
    bbpar_pay_cust_id: at ? String(payer) : payer, bbpar_pay_cust_name: payerName(call.world, payer),
  })))

/**
 * Payer ids are compared as text because payerLists gives numbers for the first house and text for
 * later ones. A card with no entry for the estate covers nobody there.
 */
const paidBy = (call: Call, cards: Agreement[]) => (house: { bbpar_pay_cust_id: string | number }) =>
  cards.some(card => card.payers[call.number('service_id')]?.includes(String(house.bbpar_pay_cust_id)))

/**
 * Comparing by identity works because both sides come from the stored agreement objects; copies
 * would make the asked card count as another one.
 */
const otherCards = (call: Call) => ownAgreements(call).filter(one => one !== askedAgreement(call))

/**
 * Empty lists must go first, because the key is read from the first row. They do occur:
 * queryHousesAgreement filters out payers that the card does not cover.
 */
const houseMap = <Row extends { serv_id: number }>(lists: Row[][]) =>
  Object.fromEntries(lists.filter(list => list.length).map(list => [list[0].serv_id, list]))

const service = '/web-cust/mobile/cust/billPayAgreementInterface'

export default {
  [`POST ${service}/addWinXinAgreement`]: ({ number }) =>
    (number('service_id') === WITHOUT_WECHAT ? { ...refuseStatus('项目未配置微信代扣'), code: 102 } : { ...okStatus(), code: 200 }),

  [`POST ${service}/queryConfigs`]: () => okStatus({ dataList: [] }),

  // JSON leaves out undefined values, so this keeps the payers map out of the reply.
  [`POST ${service}/queryAgreements`]: call => okStatus({ dataList: ownAgreements(call).map(one => ({ ...one, payers: undefined })) }),

  [`POST ${service}/queryHousesAgreement`](call) {
    const covered = paidBy(call, [askedAgreement(call)])
    return { ...okStatus(), houseMap: houseMap(payerLists(call).map(list => list.filter(covered))) }
  },

  [`POST ${service}/queryHousesAgreementOrNot`]: call => ({
    ...okStatus(), houseMap: houseMap(payerLists(call)), houseListAgreementOthers: payerLists(call).flat().filter(paidBy(call, otherCards(call))),
  }),

  [`POST ${service}/agreementHousesSetting`](call) {
    // Dropping empty pieces turns an empty field into [], which clears the card's payers for this
    // estate.
    const payers = call.text('bbpar_pay_cust_ids').split(',').filter(Boolean)
    // Checked before writing, so one payer held by another card refuses the whole request. The
    // assignment below replaces the former list and does not add to it.
    if (payers.some(bbpar_pay_cust_id => paidBy(call, otherCards(call))({ bbpar_pay_cust_id }))) return refuseStatus('该房产已由其他银行卡代扣')
    askedAgreement(call).payers[call.number('service_id')] = payers
    return okStatus()
  },

  'POST /assumed/signBankAgreement'(call) {
    const { world, person: { cust_id, cust_name } } = call
    // The ending depends on how many agreements the person has: 8016 for the first, 8327 for the
    // second.
    const signing_card_num = `6222 **** **** ${8016 + ownAgreements(call).length * 311}`
    const url = askOutside(call, {
      title: '演示银行 · 代扣签约', headline: signing_card_num, facts: { 持卡人: cust_name, 收款方: '禾邻物业服务有限公司' }, verb: '签约',
      // Nothing is stored until this runs; asking for the page alone creates no agreement. The
      // card number was fixed when the page was requested.
      agree() {
        agreements(world).push({
          agreement_id: world.newId(), cust_id, signing_cust_name: cust_name, signing_card_num, create_date: dateTime(world.now), payers: {},
        })
      },
    })
    return okStatus({ url })
  },
} satisfies Handlers
