/*
 * Checks that `classificationOf` keeps a name that the order gives and fills an empty one, here
 * the responsible party, with the default.
 */
import { expect, test } from 'vitest'
import { classificationOf } from '@/pages/page_complaint/parts/classification'

test('what the order says of its classification wins over the usual one', () => {
  expect(classificationOf({ responsible_party_name: '', service_boundary_name: '市政配套' }))
    .toEqual({ responsible_party_name: '物业', service_boundary_name: '市政配套', duty_judge_name: '管理责任' })
})
