import { query, type Sent, type SignedIn } from './calls'
import type { ListReply, StatusReply, Texts, Values } from './replies'

/** `status` "s" is a success, "f" a refusal and "fs" a failure of the server; `code` tells more. */
type AgreementReply<Data = unknown> = StatusReply<Data> & Values<'code'>

export type Agreement = Values<'agreement_id'> & Texts<'signing_cust_name' | 'signing_card_num' | 'create_date'>

export type AgreementHouse =
  & Values<'bbpar_pay_cust_id'>
  & Texts<'serv_name' | 'bbpar_pay_cust_name' | 'signing_cust_name' | 'signing_card_num'>

export interface AgreementHouses {
  houseMap?: Record<string, AgreementHouse[] | undefined>
  /** What the person's other cards pay for. */
  houseListAgreementOthers?: AgreementHouse[]
}

export const postBankConfigApi = query<AgreementReply>('/web-cust/mobile/cust/billPayAgreementInterface/queryConfigs')
export const postBankListApi =
  query<AgreementReply<ListReply<Agreement>>>('/web-cust/mobile/cust/billPayAgreementInterface/queryAgreements')
export const postAddWeixinAgreementApi =
  query<AgreementReply, SignedIn & Sent<'type'>>('/web-cust/mobile/cust/billPayAgreementInterface/addWinXinAgreement')
export const postBankHouseListApi =
  query<AgreementReply & AgreementHouses>('/web-cust/mobile/cust/billPayAgreementInterface/queryHousesAgreement')
export const postBankHouseApi =
  query<AgreementReply & AgreementHouses>('/web-cust/mobile/cust/billPayAgreementInterface/queryHousesAgreementOrNot')
/** `bbpar_pay_cust_ids` names every payer that the card is to pay for, joined by ",". */
type Coverage = Sent<'agreement_id' | 'bbpar_pay_cust_ids'>
export const postBankSetHouseApi =
  query<AgreementReply, SignedIn & Coverage>('/web-cust/mobile/cust/billPayAgreementInterface/agreementHousesSetting')
