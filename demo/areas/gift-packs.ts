import { ok, refuse, type Handlers } from '../core/index.ts'
import { claimGiftPack } from '../state/gift-packs.ts'

export default {
  'POST /riru-dare/mobile/giftPackage/exchangeGiftPackageByCode'({ world, person, text }) {
    const refusal = claimGiftPack(world, person, text('giftPackCode'))
    return refusal ? refuse(refusal) : ok()
  },
} satisfies Handlers
