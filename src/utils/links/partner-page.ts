import { NETWORK_FAILURE, tellFailure } from '@/utils/requests/failure'
import { opening } from './opening'
import { getWebviewUrl, type PlainLink } from './plain-link'
import { openWebPage } from './web-page'

/** Opens a partner's page, signed in. */
export const openPartnerPage = (link: PlainLink) => opening(ifStillHere => getWebviewUrl(link).then(
  found => ifStillHere(() => openWebPage(found)),
  error => ifStillHere(() => tellFailure(error, NETWORK_FAILURE)),
))
