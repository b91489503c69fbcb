/*
 * Opens the circle page on a topic, with one leading "#" cut from its title.
 */
import type { UgcTopic } from '@/api/ugc_api'
import { navigateTo } from '@/shell/navigation'

export const openTopic = ({ title = '', topicId }: UgcTopic) =>
  navigateTo('/page_ugc/circle_details', { title: title.replace(/^#/, ''), id: topicId, type: 'circle_topic' })
