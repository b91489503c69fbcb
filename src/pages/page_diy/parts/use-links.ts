import type { Ref } from 'vue'
import type { Address } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { start } from '@/shell/start'
import type { ServiceId } from '@/utils/campaign/entry'
import { campaignLinks, openAppPage } from '@/utils/campaign/links'
import { partnerOf } from '@/utils/links/partners'
import { openCampaignLink } from '@/utils/links/web-bridge'
import { openAddress } from '@/utils/start/tabs'
import type { Link } from './records'

/** Opens what a block hands over. As a web page it asks the app; as a tab it does what the app would do when asked. */
export function useLinks(serviceId: Readonly<Ref<ServiceId>>) {
  const { onTop } = usePage()
  const isTab = start === 'app'
  const openRoute = isTab ? openAddress : (path: string) => openAppPage(path as Address) // the operator has written it, and the app looks at it
  // A partner's link takes a moment: whoever has gone on meanwhile isn't followed.
  const { getWebviewUrlByLinkSource } = campaignLinks(serviceId, isTab ? link => onTop.value && openCampaignLink(link) : undefined)

  return function goDetail({ path = '', linkSource, pageTatile }: Link) {
    if (!linkSource) return openRoute(path)
    return getWebviewUrlByLinkSource(linkSource, path, { title: partnerOf('mall', linkSource) ? undefined : pageTatile })
  }
}
