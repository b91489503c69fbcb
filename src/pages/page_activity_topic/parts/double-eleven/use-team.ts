/*
 * Keeps the person's team as the server answers it, and lets them rename it or invite friends to
 * it. The members, the rename and the invitation all work on the same standing, so an invitation
 * goes out only once the team's id has arrived. `invited` is called after the app has been given
 * the card.
 */
import { computed, type Ref } from 'vue'
import { postCustomerTeamInfoApi, postUpdateTeamNameApi } from '@/api/activity_topic_api'
import { toast } from '@/shell/feedback'
import { tellApp } from '@/shell/holder'
import { useStore } from '@/store'
import type { ServiceId } from '@/utils/campaign/entry'
import { campaignPicture } from '@/utils/campaign/record'
import { resultOf } from '@/utils/campaign/replies'
import { webLink } from '@/utils/links/web-page'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'

export type Team = ReturnType<typeof useTeam>

/** The person's team. Asking for it with the id of an invitation joins that one. */
export function useTeam(serviceId: Ref<ServiceId>, invited: () => unknown) {
  const store = useStore()
  const team = useStanding(async () =>
    resultOf(await postCustomerTeamInfoApi({ teamId: store.teamId || undefined, serviceId: serviceId.value })) ?? {})
  const { content: info } = team
  const { send } = useSending([team])
  const members = computed(() => info.value?.teamDetails ?? [])

  /** Resolves with a reply if the name is taken. */
  async function rename(teamName: string) {
    const reply = await send(() => postUpdateTeamNameApi({ teamName, serviceId: serviceId.value }), {
      success: { code: 1000 },
      refusal: () => '修改失败',
      // Puts the new name into the info already held, so the id and the members stay as they are.
      tells: () => (info.value = { ...info.value, teamName }),
    })
    if (reply) toast('修改成功')
    return reply
  }

  function inviteFriends() {
    const teamId = info.value?.teamId
    // Without an id the link couldn't name a team, so nothing is shared and `invited` isn't
    // called.
    if (!teamId) return
    tellApp({
      type: 'TeamSharing',
      title: '11.11狂欢来啦！',
      summary: '全年禾惠价，福利享不停快来加入我的队伍吧~',
      imageUrl: campaignPicture('invite/TeamSharinglgo.png'),
      href: webLink('/page_invite/invite_TeamUpdownload', { teamId }),
      teamId,
    })
    invited()
  }

  return { team, info, members, rename, inviteFriends }
}
