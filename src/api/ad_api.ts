import { json, jsonWithNulls } from './calls'
import type { DataListReply, PartnerLoginReply, ResultMsgReply, ResultReply, Texts, Values } from './replies'

/** An advertisement. Each place where one is shown has its own picture. */
export interface AdRecord
  extends Values<'adId' | 'showTime' | 'isOpen' | 'interactiveWayCd' | 'gotoCd' | 'bannerJumpPositionCd'>,
  Texts<'adTitle' | 'adLocationName' | 'h5LinkUrl' | 'appLinkUrl' | 'miniProgramOriginalId' | 'miniProgramLinkUrl'>,
  Texts<'adPageUrl' | 'bannerImgUrl1' | 'suspensionImgUrl' | 'bluetoothOpenBannerImgUrl' | 'bluetoothOpenPopupImgUrl'>,
  Texts<'pictureColour' | 'belowPhoto' | 'winningRecordUrl'> {}

/** `STATUS` "已使用": used. The amount is in yuan. */
export type DeductionVoucher = Values<'voucher_amount'> & Texts<'voucher_code' | 'STATUS'>

export const postAdsByLocationApi = json<ResultReply<AdRecord[]>>('/riru-dare/custAd/getAdsByLocation')
export const postWenLvLoginApi = jsonWithNulls<PartnerLoginReply>('/web-common/mall/qryWenLvLogin')
export const postRetailShopLoginApi = jsonWithNulls<PartnerLoginReply>('/web-common/hepinbuybuy/qryBuyBuyLogin')
export const postMyDeductListApi =
  json<ResultMsgReply<string> & DataListReply<DeductionVoucher>>('/web-cust/mobile/deductionVoucher/cust/queryMyDeductList')
/** `result` is the partner's page with the person signed in. */
export const postThirdPageConfigApi = json<ResultReply<string>>('/riru-dare/o2o/thirdPageLogin/queryConfigCodeList')
