import type { Ref } from 'vue'
import { usePage } from '@/shell/page'
import { parseAddress } from '@/shell/query'
import { start } from '@/shell/start'
import type { ServiceId } from '@/utils/campaign/entry'
import { campaignLinks, openAppPage } from '@/utils/campaign/links'
import { partnerOf } from '@/utils/links/partners'
import { openCampaignLink } from '@/utils/links/web-bridge'
import { webLink } from '@/utils/links/web-page'
import { openAddress } from '@/utils/start/tabs'
import type { Link } from './records'

/** Opens what a block hands over. As a web page it asks the app; as a tab it does what the app would do when asked. */
export function useLinks(serviceId: Readonly<Ref<ServiceId>>) {
  const { onTop, route: composedPage } = usePage()
  const isTab = start === 'app'
  const openRoute = isTab ? openAddress : openAppPage
  // A partner's link takes a moment: whoever has gone on meanwhile isn't followed.
  const { getWebviewUrlByLinkSource } = campaignLinks(serviceId, isTab ? link => onTop.value && openCampaignLink(link) : undefined)

  return function goDetail({ path = '', linkSource, pageTatile }: Link) {
    const { route, query } = parseAddress(path)
    // As the app's tab another composed page would end this one. As a web page it lies above.
    if (!linkSource && route === composedPage && query.id) {
      return getWebviewUrlByLinkSource('4', webLink(route, { ...query, tovi_type: 'activity' }), { title: pageTatile })
    }
    if (!linkSource) return openRoute(path)
    return getWebviewUrlByLinkSource(linkSource, path, { title: partnerOf('mall', linkSource) ? undefined : pageTatile })
  }
}
