/**
 * Storage keys that name a person or hold what is theirs, beside the sign-in itself. They go at sign-out, and when
 * somebody signs in. In alphabetical order.
 */
export const personalKeys = [
  'externalUserId',
  'identityDescription',
  'logserviceId',
  'signImgV',
  'uploadSuccess',
  'userid',
  'userListLength',
  'weComuserId',
]
