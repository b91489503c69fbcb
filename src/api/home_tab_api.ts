import { json } from './calls'
import type { GiftCoupon } from './invite_api'
import type { ResultReply, Texts, Values } from './replies'

/** `popupStatus` 1: it is shown. */
export type HomePopup = Texts<'custPopupPicture' | 'custPopupJumpUrl' | 'custPopupTitle'> & Values<'popupStatus'>

/** A tappable rectangle of the tile picture, in the pixels of a design that is `initHotWidth` wide. */
export type HotArea =
  & Values<'hotLeft' | 'hotTop' | 'hotWidth' | 'hotHeight' | 'initHotWidth' | 'jumpType' | 'h5PathType'>
  & Texts<'jumpAddr' | 'hfiveTitle' | 'smallProgramId'>

export type TileModel = Texts<'modelPicture'> & { sysPorcelainHotCustList?: HotArea[] }

/** Prices are in yuan. `manjian_right` is a discount, `ranking_text` how many were sold. */
export type SelectedGoods =
  & Texts<'productImg' | 'productName' | 'manjian_right' | 'detailUrl'>
  & Values<'price' | 'marketPrice' | 'ranking_text'>
  & { describe?: string[] }

export const postHomePopupApi = json<ResultReply<HomePopup>>('/riru-dare/popup/config/mobile/info')
export const postReceiveGiftCouponsApi = json<ResultReply<GiftCoupon[]>>('/riru-dare/mobile/coupon/receiveCoupon')
export const postSignInClickLogApi = json('/riru-dare/crmeb/visit/saveActivityClickLog')
export const postAppLogoApi = json<ResultReply<Texts<'imgCode'>[]>>('/riru-dare/custAppLogo/getAppLogo')
export const postTileModelApi = json<ResultReply<TileModel>>('/riru-dare/sysPorcelainModel/o2o/queryPorcelainModelNew')
/** A list counts whatever the code says. */
export const postSelectedGoodsApi = json<ResultReply<SelectedGoods[]>>('/web-cust/mobile/querySelectedCommoditiesList')
