/*
 * Checks what an advertisement opens, chosen by gotoCd as text or number: 30 a page, 40 a web
 * address, 50 a mini program. Without its address there is no target, and bannerJumpPositionCd 20
 * turns a web address into a partner's.
 */
import { expect, test } from 'vitest'
import { adTarget } from '@/utils/links/ad-jump'

const web = { gotoCd: '40', adTitle: '春日', h5LinkUrl: 'https://a.example/x?y=1' }

test.each([
  [{ gotoCd: 30, appLinkUrl: '/pages/vaziv/mine' }, { kind: 'page', address: '/pages/vaziv/mine' }],
  [{ gotoCd: '30' }, undefined],
  [web, { kind: 'web', title: '春日', url: web.h5LinkUrl }],
  [{ ...web, bannerJumpPositionCd: 20 }, { kind: 'partner', partner: 'travel', title: '春日', url: web.h5LinkUrl }],
  [{ gotoCd: '40' }, undefined],
  [{ gotoCd: '50', miniProgramOriginalId: 'gh_1', miniProgramLinkUrl: 'a/b' }, { kind: 'miniProgram', id: 'gh_1', path: 'a/b' }],
  [{ ...web, gotoCd: '10' }, undefined],
])('the advertisement %o opens %o', (ad, target) => {
  expect(adTarget(ad)).toEqual(target)
})
