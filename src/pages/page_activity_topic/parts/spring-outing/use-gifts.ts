/*
 * Loads the rewards that a person has claimed and gives each a picture, a button text and a way to
 * its use. `useOf` makes that choice from the gift's kind, and the list is computed anew whenever
 * the loaded gifts change.
 */
import { computed } from 'vue'
import { postCustReceiveGiftLog0325Api } from '@/api/activity_topic_api'
import { navigateTo } from '@/shell/navigation'
import type { CampaignFrame } from '@/utils/campaign'
import { openAppPage } from '@/utils/campaign/links'
import { resultOf } from '@/utils/campaign/replies'
import { useStanding } from '@/utils/requests/use-loaded'
import { picture, POINTS_PARADISE } from './campaign'

/**
 * `image` and `go` are missing for a kind that `useOf` doesn't know, so callers must allow for
 * both.
 */
interface Use {
  image?: string
  action: string
  go?(): unknown
}

const showCard = (code?: string) => navigateTo('/page_activity_topic/virtualCardInfo', { guideCard: true, code })

/** The rewards that the person has claimed, each with the way to its use. */
export function useGifts({ fields, arrivalOf, getWebviewUrlByCrmeb, openPartnerHome }: CampaignFrame) {
  const gifts = useStanding(async () => resultOf(await postCustReceiveGiftLog0325Api(fields())) ?? [])

  // A coupon's picture depends on `mark`: 5 or '5' shows `coupon5`, and anything else, a missing
  // mark included, shows `coupon10`.
  function useOf(kind?: string, code?: string, mark?: string | number): Use {
    switch (kind) {
      case 'DYK': return { image: picture('card'), action: '查看详情', go: () => showCard(code) }
      case 'AQY': return { image: picture('video'), action: '查看详情', go: () => getWebviewUrlByCrmeb('0', code, { title: '爱奇艺会员' }) }
      case 'QD': return { image: picture('points'), action: '去使用', go: () => openAppPage(POINTS_PARADISE) }
      case 'YHQ': return { image: picture(Number(mark) === 5 ? 'coupon5' : 'coupon10'), action: '去使用', go: () => openPartnerHome('shop') }
      default: return { action: '查看详情' }
    }
  }

  // `giftName` serves as the kind here, while `giftType` is the name on show. The list is
  // undefined, not empty, until there is content.
  const myPrizeList = computed(() => gifts.content.value?.map(gift =>
    ({ name: String(gift.giftType ?? ''), ...useOf(gift.giftName, gift.exchangeCodeCard, gift.giftMark) })))

  return { myPrizeList, giftsArrival: arrivalOf(gifts), getMyPrizeList: gifts.load }
}
