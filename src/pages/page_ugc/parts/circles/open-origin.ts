/*
 * Opens the circle page for the circle or the topic that a post belongs to. Only `type` marks a
 * topic: `loadSubject` takes a bare id for a circle's.
 */
import type { UgcPost } from '@/api/ugc_api'
import { navigateTo } from '@/shell/navigation'

const CIRCLE_PAGE = '/page_ugc/circle_details'

export const openCircleOf = (post: UgcPost) => navigateTo(CIRCLE_PAGE, { title: post.belongToCircleName, id: post.belongToCircleCode })

export const openTopicOf = (post: UgcPost) =>
  navigateTo(CIRCLE_PAGE, { title: post.belongToTopicName, id: post.belongToTopicCode, type: 'circle_topic' })
