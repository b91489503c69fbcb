/*
 * Shows the person the campaign's tasks and carries a tapped one forward: its reward is collected,
 * or the person is taken to where the task is done. The code of the followed task is kept both
 * here and in the store, and links opened from here carry it. A reward is sent together with the
 * three standings it can change: the list, the account and the team. Without an access token,
 * asking for the whole list leads to the sign-in instead.
 */
import { computed, ref } from 'vue'
import { postTopicReceiveTaskRewardApi, postVisitTaskListApi, queryactivitytaskcompleteAPI, type VisitTask } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { accepted } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { signInThroughApp } from '@/shell/holder'
import { usePage } from '@/shell/page'
import { useStore } from '@/store'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { homeServicePage, openAppPage, partnerHome, shopEventPage } from '@/utils/campaign/links'
import { type Partner, partners } from '@/utils/links/partners'
import { useSending } from '@/utils/requests/busy'
import { report } from '@/utils/requests/sent'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import type { Team } from './use-team'

/**
 * These codes are the keys of `actions`. A code that has no entry there, such as 4 or 8, is still
 * stored as the one under way when tapped, and the sheet closes, but nothing opens.
 */
export const task = {
  visit: 1, openDoor: 2, fillTeam: 3, house: 5, avatar: 6, nickname: 7, promotion: 9, grab: 10,
  shop: 11, travel: 12, cleaning: 13, homeService: 14, paradise: 15, seckill: 16,
}

/**
 * The order of the checks matters: a task that isn't complete reads 去完成 whatever the other flags
 * say. Complete with its requirements met and not yet received, it reads 去领取.
 */
export function getItemStatusText({ isComplete, isReceiveRequirements, isReceive }: VisitTask) {
  if (!isComplete) return '去完成'
  if (!isReceiveRequirements) return '待完成'
  return isReceive ? '已完成' : '去领取'
}

const events = settings.campaigns.doubleElevenEvents
const cleaningPage = homeServicePage('/packapp/plat/pages/shopmall_third/searchresult?searchcontent=家电清洗&cat_first=78')

const success = { code: 200 }

/** The tasks that earn 禾豆 for the `account`. Most are done elsewhere: the app keeps the code of the one under way, and reports it. */
export function useTasks(frame: CampaignFrame, account: Standing, { team, inviteFriends }: Team) {
  const store = useStore()
  const { pageScrollTo } = usePage()
  const sheetShow = ref(false)
  let underWay: number | '' = ''

  const list = useStanding(async () =>
    accepted(await postVisitTaskListApi({ dictCode: 'double_eleven_activity_config', userId: userPhone() }), success).data ?? [])
  const { content, load } = list
  const { busy, send } = useSending([list, account, team]) // the team's score counts its members' 禾豆

  const complete = (taskCode: number) => report(() => queryactivitytaskcompleteAPI({ userId: userPhone(), taskCode }))

  const openLink = (kind: unknown, link?: string) => frame.getWebviewUrlByConfigCode(kind, link, { taskCode: underWay })
  const browse = (partner: Partner, link = partnerHome[partner]) => openLink(String(partners[partner].codes.config), link)

  function openSeckill() {
    void browse('shop', shopEventPage('activity/seckill/index', `id=${events.seckill}`))
    frame.reportClick('secKillBannerClick')
  }

  const actions: Record<number, ((code: number) => unknown) | undefined> = {
    [task.visit]: complete,
    [task.openDoor]: code => openAppPage(`/pages/vaziv/open_door?taskCode=${code}`, code),
    [task.fillTeam]: inviteFriends,
    [task.house]: code => openAppPage('/page_house/my_house', code),
    [task.avatar]: code => openAppPage('/pages/base_info/person_info', code),
    [task.nickname]: code => openAppPage('/pages/base_info/person_info', code),
    [task.promotion]: () => browse('shop', shopEventPage('activity/config', `id=${events.promotion}`)),
    [task.grab]: () => pageScrollTo(0),
    [task.shop]: () => browse('shop'),
    [task.travel]: () => browse('travel'),
    [task.cleaning]: () => browse('homeService', cleaningPage),
    [task.homeService]: () => browse('homeService'),
    // The array only runs both calls in one expression. The report goes out first, and the page
    // opens without waiting for it.
    [task.paradise]: code => [complete(code), openAppPage('/page_integration/integral_paradise', code)],
    [task.seckill]: code => [complete(code), openSeckill()],
  }

  async function collect({ id }: VisitTask) {
    if (await send(() => postTopicReceiveTaskRewardApi({ userId: userPhone(), id }), { success })) toast('领取成功')
  }

  // A received reward makes the tap do nothing, and one ready to be received is collected with the
  // sheet left open. The flags are compared with true, so a missing one leads on to the task
  // itself.
  function followTask(tapped: VisitTask) {
    if (tapped.isReceive === true) return
    if (tapped.isReceiveRequirements === true) return void collect(tapped)
    // Must be set before the action runs, because `browse` takes no code and `openLink` reads it
    // from here: a tap on task 11 opens the shop with taskCode 11.
    underWay = Number(tapped.taskCode)
    store.setTaskCode(underWay)
    actions[underWay]?.(underWay)
    sheetShow.value = false
  }

  function showAll() {
    if (!store.accessToken) return signInThroughApp()
    // Not awaited, so the sheet opens at once while the list is still being asked for.
    void load()
    sheetShow.value = true
  }

  const tasks = computed(() => content.value ?? [])
  return { tasks, tasksArrival: frame.arrivalOf(list), sheetShow, busy, load, report: complete, followTask, showAll, openLink, openSeckill }
}
