/*
 * Puts one object through redact and searches its JSON text as a whole, so the secret must vanish
 * from plain fields, nested lists, JSON held in a string, form text, queries and an encoded link
 * alike.
 */
import { expect, test } from 'vitest'
import { redact } from '@/config/request-log'

test('the log shows no token, password, code or key, wherever it stands', () => {
  const shown = JSON.stringify(redact({
    header: { token: 's3cret', version: '1' },
    body: { password: 's3cret', verifyCode: 's3cret', list: [{ tokenObj: 's3cret#30' }], input: '{"door_key":"s3cret","a":1}' },
    path: '/x?accessToken=s3cret&serviceId=7',
    signed: `/sign?url=${encodeURIComponent('https://a.example/#/b?accessToken=s3cret&id=1')}`,
    form: 'smsCode=s3cret&phone=1',
    thirdParty: { code: 's3cret' },
    reply: { result_code: 1000, result: { token: 's3cret' } },
  }))
  expect(shown).not.toContain('s3cret')
  // Harmless values must survive, or a redact that blanked everything would pass too.
  expect(shown).toContain('serviceId=7')
  expect(shown).toContain('1000')
})
