/*
 * Asks the server for what the home tab shows and reduces most replies to plain values that a pane
 * can draw. The campaign popup's reply goes back whole. A refusal leaves the notices and the tiles
 * empty, while the goods throw, because an empty page already has a meaning there.
 */
import { postHomePopupApi, postSelectedGoodsApi, postTileModelApi } from '@/api/home_tab_api'
import { postMobileNoticeListApi } from '@/api/notice_api'
import { answered, Refusal, succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'
import { adsAt } from '@/utils/estate/use-ads'
import { earlyQuestion } from '@/utils/start/early-question'
import { tileOwner } from './tiles'

/** For whoever is signed in. */
export const campaignPopup = earlyQuestion(async () => {
  const { accessToken, project } = useStore()
  return accessToken ? postHomePopupApi({ serviceId: project.service_id }) : undefined
})

// What the first pane shows, from top to bottom.

export const homeBanners = earlyQuestion(() => adsAt('10'))

export const queryMobileNoticeList = earlyQuestion(async () => {
  // A guest asks as well, with service_id -1. Somebody signed in whose estate is not known sends
  // '0'.
  const { accessToken, userInfo: { cust_id, is_visitor, project } } = useStore()
  const reply = answered(await postMobileNoticeListApi({
    startNum: 0, pageSize: 10, pageMap: 'pageMap', status_cd: 2000, method: 'mobileNoticeListQuery', type: 'proprietor',
    cust_id: cust_id || '',
    cust_type: is_visitor || '',
    service_id: accessToken ? String(project?.service_id ?? 0) : -1,
    token: accessToken && tokenObj(),
  }))
  if (!succeeded(reply, { result_code: '1000' })) return []
  // A successful reply without notices gives the greeting; a refused one gives an empty list.
  return reply.data?.dataList?.length ? reply.data.dataList.map(notice => notice.title_name) : ['欢迎使用zorPlus']
})

export const tileModel = earlyQuestion(async () => {
  const reply = await postTileModelApi({ porcelainModelIdArrByApp: tileOwner(useStore().project) })
  return (succeeded(reply, { code: 1000 }) && reply.result) || {}
})

export const GOODS_PER_PAGE = 20

/**
 * `startNum` counts goods, not pages: page 3 starts at (3 - 1) * 20 = 40.
 */
async function goodsFrom(startNum: number) {
  const reply = await postSelectedGoodsApi({ serviceId: '', startNum, pageSize: GOODS_PER_PAGE })
  const goods = reply?.result
  // Goods in the reply count whatever its code. Without them, only code 1000 passes as an empty
  // page; anything else must throw, or a failure would look like the end of the list.
  if (!goods && !succeeded(reply, { code: 1000 })) throw new Refusal('')
  return goods ?? []
}

const firstGoods = earlyQuestion(() => goodsFrom(0))

/** Only an empty page is the end: the shop may have left out what is sold. */
export const selectedGoods = async (page: number) =>
  ({ list: await (page === 1 ? firstGoods() : goodsFrom((page - 1) * GOODS_PER_PAGE)), total: Infinity })
