import { postLikeOrCollectApi, postSocialContentAppendApi } from '@/api/ugc_api'
import { succeeded } from '@/config/verdict'
import { previewImage, toast } from '@/shell/feedback'
import type { LivePage } from '@/shell/page'
import type { Query, QueryValues } from '@/shell/query'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { getImgUrl } from '@/utils/common'
import { contentKinds, operations } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { useSwitches } from '@/utils/community/switches'
import { permissionExplain } from '@/utils/permission-explain'
import { savePicture } from '@/utils/phone/phone-actions'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { webLinkTo } from './web-page'

// What the pages of posts, articles, videos and activities have in common: each can be shared as a link, and shows a
// preview to whoever follows it in a browser.

/** What the share sheet shares, reports and deletes. */
export interface ShareContent {
  id: string
  businessType: number | string
  href: string
  title: string
  summary: string
  imageUrl: string
  /** The author's phone. */
  createUserId?: string
}

/** A page that was opened by a shared link only shows: it asks for nothing but its content. */
export const isPreview = (page: LivePage) => Boolean(page.query.shareActivity)

/** The link to a page; `keys` are those of its query that name the content. */
export const shareLink = ({ route }: LivePage, keys: QueryValues) => webLinkTo(route, { shareActivity: 1, ...keys, activityPath: `/${route}` })

/** The link that opens a previewed page in the app; without a query only the app. */
export const deepLink = (query?: Query) => `tqowner://ugcShare${query ? `?params=${encodeURIComponent(JSON.stringify(query))}` : ''}`

/** Half an emoji is left out: no address can carry it, and the report page gets these words in its query. */
const beginningOf = (text: string | number, length: number) => String(text).slice(0, length).replace(/\p{Surrogate}$/u, '')

/** The card for a content; `words` are missing until it has loaded. */
export function shareContentOf(
  content: Pick<ShareContent, 'id' | 'businessType' | 'href'>,
  words?: Partial<Pick<ShareContent, 'title' | 'summary' | 'createUserId'>>,
): ShareContent {
  const { title = '', summary = '', createUserId } = words ?? { title: '标题', summary: '在zorPlus中查看' }
  return { ...content, title, summary: beginningOf(summary, 32), createUserId, imageUrl: `${getImgUrl()}/images/ugc/ugc_share/ugc_share_2.png` }
}

/** The card for the activity that a page's query names. Its link also carries the sharer's estate, and `more`. */
export function activityShareContent(page: LivePage, { title = '标题', createUserId }: Partial<ShareContent>, more?: QueryValues) {
  const { business_id, activityStatus } = page.query
  const href = shareLink(page, { business_id, serviceId: useStore().project.service_id, activityStatus, ...more })
  const card = shareContentOf({ id: business_id, businessType: String(contentKinds.activity.businessType), href })
  return { ...card, title: beginningOf(title, 50), createUserId }
}

/** Counts a view, with the place that the home tab has found. */
export function browse({ id, businessType }: Pick<ShareContent, 'id' | 'businessType'>) {
  const { userInfo, project } = useStore()
  const { cityName = '', cityCode = '' } = storage.get<{ cityName?: string, cityCode?: string }>('cityInfo') || {}
  void sendStep(() => postLikeOrCollectApi({
    id, userId: userInfo.cust_id, operateType: operations.view, businessType, serviceId: project.service_id,
    belongingPlaceName: cityName, belongingPlaceCode: cityCode,
  }), { ...articleTerms, failure: '', refusal: '' })
}

/** Shows a content's pictures over the whole screen. A long press saves one, with the author's name drawn into it. */
export function useLargeImages(businessType: 'ugc' | 'pgc', author: () => string | undefined) {
  const { isOn } = useSwitches()
  const { run } = useBusy('保存中...')

  async function save(imageUrl: string) {
    const businesses = [{ businessId: '1', businessType, imageUrl, content: author() }]
    const reply = await postSocialContentAppendApi({ type: 'ugc_watermark', businesses }).catch(() => undefined)
    const copy = succeeded(reply, { code: 200 }) && reply.data?.[0]?.imageUrl
    if (copy) await savePicture(copy)
    else toast('保存失败')
  }

  return async function viewLargeImages(pictures: string[], index: number) {
    await permissionExplain('android.permission.READ_EXTERNAL_STORAGE')
    // The switch of posts holds for articles too.
    previewImage(pictures, index, at => isOn('ugcDownload') && run(() => save(pictures[at])))
  }
}
