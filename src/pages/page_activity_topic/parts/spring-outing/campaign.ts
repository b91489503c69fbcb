/*
 * Holds the spring outing's constants: its server calls, its picture paths, the route of the
 * points page and the campaign record. The share picture's setting is resolved against
 * `settings.imgUrl`, so a relative path is enough there.
 */
import { datedCampaign } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240325)

/**
 * Names come without an extension: `picture('taskImg1')` gives `springOuting/taskImg1.png`.
 */
export const picture = (name: string) => campaignPicture(`springOuting/${name}.png`)

export const POINTS_PARADISE = '/page_integration/integral_paradise'

export const springOuting = {
  page: 'springOuting',
  code: 'TQ_QLJ_TOPIC240325',
  share: {
    landing: 'springOuting',
    activityTitle: '踏青节',
    title: '来帮我助力一下吧~',
    summary: '点亮景点，最高赢5000元超大面额出行红包',
    imageUrl: new URL(settings.campaigns.outingSharePicture, settings.imgUrl).href,
    askCode: server.shareCodeForLink,
    withoutCode: { title: '一起参与踏春游活动吧~' },
  },
  invitation: { send: server.userSharing },
  operations: { record: server.recordUserOperation, sharing: '240325_sharing' },
} as const satisfies Campaign
