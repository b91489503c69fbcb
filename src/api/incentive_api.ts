import { json } from './calls'

/** `result` holds yuan before tax: the total, then the eight lines of business. */
export const postEmployeeMotivationInfoApi =
  json<{ result?: (string | number | null)[] }>('/web-seo/employeeMotivation/mobile/queryEmployeeMotivationInfo')
