/**
 * Storage keys that name a person or hold what is theirs, beside the sign-in itself. They go at sign-out, and when
 * somebody signs in. In alphabetical order.
 */
export const personalKeys = [
  'customerId',
  'doors_certification_info_by_service',
  'doors_info_by_service',
  'externalUserId',
  'identityDescription',
  'linkedToken',
  'logserviceId',
  'menuOfEstate',
  'renewedPage',
  'resevtserviceId',
  'service_id',
  'showTitle',
  'signImgV',
  'system_user_id',
  'system_user_name',
  'unplayedRedRain',
  'uploadSuccess',
  'userid',
  'userListLength',
  'weComuserId',
  'wenxinbase64',
]
