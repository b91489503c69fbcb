import type { Ref } from 'vue'
import type { Address } from '@/shell/navigation'
import { start } from '@/shell/start'
import type { ServiceId } from '@/utils/campaign/entry'
import { campaignLinks, openAppPage } from '@/utils/campaign/links'
import { partnerOf } from '@/utils/links/partners'
import { openCampaignLink } from '@/utils/links/web-bridge'
import { openAddress } from '@/utils/start/tabs'
import type { Link } from './records'

/** Opens what a block hands over. As a web page it asks the app; as a tab it does what the app would do when asked. */
export function useLinks(serviceId: Readonly<Ref<ServiceId>>) {
  const isTab = start === 'app'
  const openRoute = isTab ? openAddress : (path: string) => openAppPage(path as Address) // the operator has written it, and the app looks at it
  const { getWebviewUrlByLinkSource } = campaignLinks(serviceId, isTab ? openCampaignLink : undefined)

  return function goDetail({ path = '', linkSource, pageTatile }: Link) {
    if (!linkSource) return openRoute(path)
    return getWebviewUrlByLinkSource(linkSource, path, { title: partnerOf('mall', linkSource) ? undefined : pageTatile })
  }
}
