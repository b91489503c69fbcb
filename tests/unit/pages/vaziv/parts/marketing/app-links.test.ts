/*
 * Compares the whole address as text: braces and quotes are percent-encoded, while colons, commas
 * and slashes must stay as they are.
 */
import { expect, test } from 'vitest'
import { jdLink } from '@/pages/vaziv/parts/marketing/app-links'

test('the shopping app\'s address', () => {
  expect(jdLink('https://promo.example.com/hot')).toBe('openApp.jdMobile://virtual?params=%7B%22category%22:%22jump%22,%22des%22:%22m%22,'
    + '%22sourceValue%22:%22babel-act%22,%22sourceType%22:%22babel%22,%22url%22:%22https://promo.example.com/hot%22,'
    + '%22M_sourceFrom%22:%22h5auto%22,%22msf_type%22:%22auto%22%7D')
})
