/*
 * Decides between a forced update, an optional one and none, from the installed version, the
 * server's two versions and the one offered last.
 */
import { expect, test } from 'vitest'
import { versionOffer } from '@/pages/index/parts/version-offer'

// Parts compare as numbers, so 3.10.0 is above 3.3.0, and 3.2 equals 3.2.0. An earlier offer
// silences "may" but not "must".
test.each([
  ['3.1.9', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '3.3.0', 'must'],
  ['3.2', { latestAppMust: '3.2.0', latestAppVersion: '3.2.0' }, '', undefined],
  ['3.2.0', { latestAppMust: '3.2.0', latestAppVersion: '3.10.0' }, '3.3.0', 'may'],
  ['3.2.0', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '3.3.0', undefined],
  ['4.0.0', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '', undefined],
  ['3.2.0', { latestAppVersion: '9.0.0' }, '', undefined],
  ['3.2.0', { latestAppMust: 3, latestAppVersion: 3.3 }, '', 'may'],
  ['3.2.0', { latestAppMust: 3, latestAppVersion: 3.3 }, '3.3', undefined],
  ['3.2.0', undefined, '', undefined],
])('version %s with %o, last offered "%s": %s', (installed, latest, offered, offer) => {
  expect(versionOffer(installed, latest, offered)).toBe(offer)
})
