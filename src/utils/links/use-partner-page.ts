import { NETWORK_FAILURE, tellFailure } from '@/utils/requests/failure'
import { getWebviewUrl, type PlainLink } from './plain-link'
import { useOpening } from './use-opening'
import { openWebPage } from './web-page'

/** For rows that lead to a partner's page, signed in. */
export function usePartnerPage() {
  const opening = useOpening()

  return (link: PlainLink) => opening(ifStillHere => getWebviewUrl(link).then(
    found => ifStillHere(() => openWebPage(found)),
    error => ifStillHere(() => tellFailure(error, NETWORK_FAILURE)),
  ))
}
