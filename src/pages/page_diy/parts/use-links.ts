import type { Ref } from 'vue'
import type { Address } from '@/shell/navigation'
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
  const page = usePage()
  const isTab = start === 'app'
  const openRoute = isTab ? openAddress : (path: string) => openAppPage(path as Address) // the operator has written it, and the app looks at it
  // A partner's link takes a moment: whoever has gone on meanwhile isn't followed.
  const { getWebviewUrlByLinkSource } = campaignLinks(serviceId, isTab ? link => page.onTop.value && openCampaignLink(link) : undefined)

  return function goDetail({ path = '', linkSource, pageTatile }: Link) {
    const { route, query } = parseAddress(path)
    // The app has this page as a tab, which would take the place of all that is open: another template lies above it, as a web page.
    if (!linkSource && !isTab && route === page.route)
      return getWebviewUrlByLinkSource('4', webLink('/page_diy/index/index', { tovi_type: 'activity', ...query }), { title: pageTatile })
    if (!linkSource) return openRoute(path)
    return getWebviewUrlByLinkSource(linkSource, path, { title: partnerOf('mall', linkSource) ? undefined : pageTatile })
  }
}
