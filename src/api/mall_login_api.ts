import { json, jsonWithNulls, post } from './calls'
import type { PartnerLoginReply, ResultReply, Texts } from './replies'

/** A tile of the report-and-repair entry page. */
export type ReportMenu = Texts<'menuCode' | 'menuName' | 'menuDescription' | 'menuImgUrl' | 'menuUrl'>

export const postHepinLogin = jsonWithNulls<PartnerLoginReply>('/web-common/hepinbuybuy/qryBuyBuyLogin')
export const postTourismLogin = jsonWithNulls<PartnerLoginReply>('/web-common/mall/qryWenLvLogin')
export const postRivarIdaLogin = jsonWithNulls<PartnerLoginReply>('/web-common/rivarIdaLogin/qryRivarIdaLogin')
export const postCpsLogin = jsonWithNulls<PartnerLoginReply>('/web-common/cpsmall/qryCpsLogin')
/** Answers with the values that `spList` names. */
export const postRivarIdaConfig = json<Texts<'login_type' | 'login_url'>>('/web-common/cust/queryConfigInf')
export const postRegionMenuListApi = () =>
  post<ResultReply<ReportMenu[]>>('/riru-dare/reportingEventsRegionMenu/queryReportingEventsRegionMenuList')
