import { query, type Sent } from './calls'
import { postSysConfigApi } from './common_api'
import type { DataListReply, Texts, Values } from './replies'

export type OwnerCard =
  & Values<'card_id' | 'sex' | 'vaziv_relation'>
  & Texts<'card_title' | 'serv_name' | 'cust_name' | 'contact' | 'picture' | 'status_name' | 'note' | 'create_date'>

/** As staff read it. `app_privilege` 1: the card's user may use the app too. */
export type OwnerCardApplication = OwnerCard & Values<'app_privilege'>

export const postVazivCardServInfoApi =
  query<DataListReply<Values<'serv_id'> & Texts<'serv_name'>>>('/web-cust/mobile/cust/billVazivCard/queryServInfoByCustId')
export const postVazivCardConfigApi = postSysConfigApi
export type NewOwnerCard = Sent<
  'service_id' | 'token' | 'mothodType' | 'serv_id' | 'serv_name' | 'use_user' | 'sex' | 'contact' | 'vaziv_relation' | 'note'
  | 'picture' | 'app_privilege'
>

/** Success is `status` "success". */
export const postInsertVazivCardApi =
  query<Texts<'status' | 'message'>, NewOwnerCard>('/web-cust/mobile/cust/billVazivCard/insertBillVazivCard')
export const postVazivCardListApi = query<DataListReply<OwnerCard>>('/web-cust/mobile/cust/billVazivCard/queryBillVazivCardList')
