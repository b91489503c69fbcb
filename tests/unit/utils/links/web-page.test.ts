/*
 * Checks the two sides of handing a sign-in to web pages. withSignIn appends the token and service
 * id of the store to addresses of the app's own host or a partner's, and withOwnSignInOnly cuts
 * out of an address what belongs to somebody else. Both must judge the host as a browser would
 * resolve it, not by how the text looks.
 */
import { beforeEach, expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { useStore } from '@/store'
import { withOwnSignInOnly, withSignIn } from '@/utils/links/web-page'

const own = new URL(settings.baseUrl).origin

beforeEach(() => {
  settings.partnerHosts = ['shop.example.com']
  useStore().setAccessToken('secret')
  useStore().setProject({ service_id: 561 })
})

// The parameters follow & where the part after # already has a question mark, and ? otherwise. A
// partner without https gets nothing, nor does an own address that only stands in a query or
// before an @.
test.each([
  [`${own}/tq-vaziv/#/a?tovi_type=activity`, '&accessToken=secret&serviceId=561'],
  [`${own}/tq-vaziv/#/a`, '?accessToken=secret&serviceId=561'],
  ['https://shop.example.com/a', '?accessToken=secret&serviceId=561'],
  ['http://shop.example.com/a', ''],
  ['https://shop.example.com.evil.example/a?tovi_type=activity', ''],
  [`https://evil.example/?${own}/tq-vaziv/#/a`, ''],
  [`${own}@evil.example/`, ''],
  ['/a?tovi_type=activity', ''],
])('the sign-in is added to %s: "%s"', (url, added) => {
  expect(withSignIn(url)).toBe(url + added)
})

const campaign = `${own}/tq-vaziv/#/page_activity_topic/dial`
const evaluation = `${own}/tq-vaziv/#/page_evaluate/evaluate`

// Rows without a third value expect the address unchanged. A cut parameter leaves its separators
// behind, hence && and ?&. For the disguised name, %61 is an encoded a and URL parsing drops the
// line break, so it still reads accessToken.
test.each([
  ['the neighbour\'s', `${campaign}?id=1&accessToken=theirs&serviceId=561`, `${campaign}?id=1&&serviceId=561`],
  ['the person\'s own', `${campaign}?accessToken=secret&serviceId=561`],
  ['the neighbour\'s before the own', `${campaign}?accessToken=theirs&accessToken=secret`, `${campaign}?&accessToken=secret`],
  ['one for an older page', `${own}/web-cust/repairAdd.html?tokenObj=theirs%2330#top`, `${own}/web-cust/repairAdd.html?#top`],
  ['the own for an older page', `${own}/web-cust/repairAdd.html?tokenObj=secret%2330`],
  ['one under a disguised name', `${campaign}?x&%61ccess\nToken=theirs`, `${campaign}?x&`],
  ['one behind a disguised host', `${campaign.replace('localhost', 'localhost.')}?accessToken=theirs`, `${campaign.replace('localhost', 'localhost.')}?`],
  ['one under the server\'s further name', 'https://www.example.com\\tq-vaziv\\#/a?accessToken=theirs', 'https://www.example.com\\tq-vaziv\\#/a?'],
  ['a stranger\'s for their own page', 'https://evil.example/?token=theirs'],
  ['another customer\'s for an evaluation', `${evaluation}?service_id=561&cust_id=20002&cust_id=20001`, `${evaluation}?service_id=561&&cust_id=20001`],
])('a web page opens with %s sign-in as "%s"', (_, url, cleaned = url) => {
  useStore().setUserInfo({ cust_id: 20001 })
  expect(withOwnSignInOnly(url)).toBe(cleaned)
})
