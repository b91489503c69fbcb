/*
 * Looks up a gift pack by its code and claims it for the signed-in person, leaving the rules of
 * claiming to the state module.
 */
import { ok, refuse, type Handlers } from '../core/index.ts'
import { claimGiftPack, findGiftPack, timesClaimed } from '../state/gift-packs.ts'

export default {
  'POST /riru-dare/mobile/giftPackage/queryGiftPackageByCode'({ world, person, origin, text }) {
    const pack = findGiftPack(text('giftPackCode'))
    if (!pack) return refuse('礼包不存在')
    return ok({
      giftPackType: 4,
      giftPackImage: pack.image ? origin + pack.image : null,
      receivingCount: timesClaimed(world, person, text('giftPackCode')),
      couponConfigList: pack.coupons.map(({ amount, threshold = 0 }) => ({ couponAmount: amount, couponThreshold: threshold })),
    })
  },

  'POST /riru-dare/mobile/giftPackage/exchangeGiftPackageByCode'({ world, person, text }) {
    // claimGiftPack both makes the claim and reports on it: a reason means it was refused, an
    // empty result that it went through.
    const refusal = claimGiftPack(world, person, text('giftPackCode'))
    return refusal ? refuse(refusal) : ok()
  },
} satisfies Handlers
