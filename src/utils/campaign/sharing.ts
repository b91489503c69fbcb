import type { Ref } from 'vue'
import { postTopicShareCodeApi } from '@/api/activity_topic_api'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { tellApp } from '@/shell/holder'
import { webLink } from '@/utils/links/web-page'
import { sendStep, useBusy } from '@/utils/requests/busy'
import type { ServiceId } from './entry'
import type { Campaign, ShareCard } from './record'

/** The server counts a friend once, however often the link is opened. */
export const HELP_LOST = '没有收到助力结果，请重新打开链接'

/** Both ends of an invitation: the link that somebody shares, and the friend who has followed it. */
export function useSharing(campaign: Campaign, serviceId: Ref<ServiceId>, shared?: () => unknown) {
  const { page, code, invitation, operations } = campaign
  const { run } = useBusy('加载中')
  /** What nearly every request of a campaign's own family carries. */
  const fields = () => ({ TopicPageCode: code, serviceId: serviceId.value })

  function recordUserOperation(operationCode?: string) {
    operations?.record({ operationCode }).catch(() => {})
  }

  /** For a page that has the code already. */
  function postShare(activityShareCode: string, card?: Partial<ShareCard>) {
    const { title, summary, imageUrl, landing, activityTitle } = { ...campaign.share!, ...card }
    const href = webLink(`/page_invite/invite_${landing}`, { activityShareCode, activityPath: page, activityTitle })
    tellApp({ type: 'TeamSharing', title, summary, imageUrl, href })
  }

  /** Shares a link that helps nobody. */
  function topShareCLick() {
    recordUserOperation(operations?.sharing)
    postShare('', campaign.share?.withoutCode)
  }

  /** Shares a link with the person's own code. */
  async function share() {
    const askCode = campaign.share?.askCode
    // The first family's code belongs to the person alone; later ones have one for each campaign.
    const request = () => (askCode ? askCode(fields()) : postTopicShareCodeApi({ serviceId: serviceId.value }))
    const reply = await run(() => sendStep(request, { success: { code: 1000 } }))
    if (!reply) return
    postShare(reply.result ?? '')
    shared?.()
  }

  /** Resolves with the reply where the help has counted. */
  const invitationFriend = async (shareCode: string) =>
    invitation && sendStep(() => invitation.send({ ...fields(), shareCode, taskCode: invitation.taskCode }), {
      success: { code: 1000 },
      failure: HELP_LOST,
      onRefused: reply => wordsOf(reply) !== invitation.unsaid && toast(wordsOf(reply)),
    })

  return { fields, share, topShareCLick, postShare, invitationFriend, recordUserOperation }
}
