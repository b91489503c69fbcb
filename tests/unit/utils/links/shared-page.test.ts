/*
 * Writes a link with deepLink and reads it back with readLaunchLink; unescaped, the id's & and =
 * would split the query.
 */
import { expect, test } from 'vitest'
import { readLaunchLink } from '@/utils/links/launch-links'
import { deepLink } from '@/utils/links/shared-page'

test('the app reads what a preview writes, whatever its values hold', () => {
  const link = deepLink({ shareActivity: '1', id: 'a&b=c?', activityPath: '/page_ugc/ugc_information_detail' })
  expect(readLaunchLink(link)?.target).toMatchObject({ query: { id: 'a&b=c?' } })
})
