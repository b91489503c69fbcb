/*
 * Two look-ups on orders and their QR code, with no reply type declared.
 */
import { json } from './calls'

export const postOrderListApi = json('/web-extend/advertAndNotice/queryOrderRecords')
export const postQrCodeImgApi = json('/web-extend/advertAndNotice/getQrCodeImgUrl')
