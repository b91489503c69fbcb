import { computed, type Ref, ref, watch } from 'vue'
import { postActivityThematicConfigApi, postCommodityWaterfallAreaApi, type ThematicConfig } from '@/api/activity_topic_api'
import type { ResultReply } from '@/api/replies'
import { accepted, answered } from '@/config/verdict'
import { navigateTo } from '@/shell/navigation'
import type { Query } from '@/shell/query'
import { useStore } from '@/store'
import { pushUserClickApi, pushUserUVPVApi } from '@/utils/common'
import { NETWORK_FAILURE, useEnded } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { useEntry, userPhone } from './entry'
import { askToSignIn, campaignLinks } from './links'
import { screening, waterfallTabs } from './products'
import type { Campaign } from './record'
import { resultOf, resultOrNothing } from './replies'
import { useSharing } from './sharing'

/** What a page adds to the frame's steps. */
interface Steps {
  /** Whether the content loads without a sign-in too. */
  guests?: boolean
  /** The page's own loads, once the configuration is there. */
  load?(config: ThematicConfig): unknown
  /** The page's loads that don't wait for the configuration. */
  beside?(): unknown
  /** What only a signed-in person's visit starts, beside the configuration. */
  signedIn?(query: Query): unknown
  /** The person has come by a friend's link, and the help has counted. */
  invited?(reply: ResultReply): unknown
  /** The link with the person's code has gone to the app. */
  shared?(): unknown
}

/** Why a list isn't on show, where it isn't simply empty. */
export interface Arrival {
  waiting: boolean
  failed: boolean
  /** It is on its way or didn't come, and nothing from before is on show. */
  unknown: boolean
  /** Nobody has asked for it: the person is a guest. */
  unasked: boolean
  retry(): unknown
}

/** As much of `useLoaded` as tells how its question stands. */
interface Asked {
  content: Ref<unknown>
  loading: Ref<boolean>
  failed: Ref<boolean>
  load(): unknown
}

function arrival(waiting: boolean, failed: boolean, { content, load }: Asked, retry: () => unknown = load): Arrival {
  const asked = waiting || failed
  const missing = content.value === undefined
  return { waiting, failed, unknown: asked && missing, unasked: !asked && missing, retry }
}

/** For a list that waits for nothing but its own reply. */
export const ownArrival = (asked: Asked) => computed(() => arrival(asked.loading.value, asked.failed.value, asked))

export type CampaignFrame = ReturnType<typeof useCampaign>

/**
 * What every campaign page does around its own content: it takes the sign-in over, registers the invitation that brought
 * the person, loads the operator's configuration with its products, and reports the visit.
 */
export function useCampaign(campaign: Campaign, steps: Steps = {}) {
  const { code, pageCode, pageView = {}, says = {} } = campaign
  const store = useStore()
  const ended = useEnded()
  const { serviceId, entering, stranded, profile, enterAgain } = useEntry(enter)
  const links = campaignLinks(serviceId)
  const { invitationFriend, ...sharing } = useSharing(campaign, serviceId, steps.shared)

  const reporter = (push: typeof pushUserClickApi) => (type: string, version = pageCode) =>
    push({ type, timeValue: 0, userName: userPhone() }, version)
  const reportView = reporter(pushUserUVPVApi)
  const reportClick = reporter(pushUserClickApi)

  const configuration = useLoaded(async () => {
    const reply = await postActivityThematicConfigApi({ activitySubjectConfigCode: code })
    return (says.refusedConfig ? accepted(reply, { code: 1000 }).result : resultOf(reply)) ?? {}
  }, says.failedConfig)
  const { content: config, load: getQueryActivityThematicConfig } = configuration
  const activitySubjectConfigId = computed(() => config.value?.activitySubjectConfigId)

  const areas = useLoaded(async () => resultOrNothing(answered(await postCommodityWaterfallAreaApi({
    subjectConfigId: activitySubjectConfigId.value, activitySubjectConfigType: 4, activitySubjectConfigCode: code,
  }))) ?? [], says.failedWaterfall ?? NETWORK_FAILURE)
  const { content: modules, load: getQueryCommodityWaterfallArea } = areas

  // Not after the request: one that has failed is asked again by itself once the network is back.
  watch(config, loaded => {
    if (campaign.waterfall) void getQueryCommodityWaterfallArea()
    steps.load?.(loaded!)
  })

  function loadContent() {
    steps.beside?.()
    return getQueryActivityThematicConfig()
  }

  function enter(signedIn: boolean, query: Query) {
    if (signedIn) {
      if (query.activityShareCode) void invitationFriend(query.activityShareCode).then(reply => reply && !ended() && steps.invited?.(reply))
      sharing.recordUserOperation(query.operationCode)
      steps.signedIn?.(query)
    }
    const content = signedIn || steps.guests ? loadContent() : undefined
    if (pageCode && (signedIn || pageView.guests !== false)) reportView(pageView.type ?? 'event')
    return content
  }

  /** For a list that is asked for only after the profile and the configuration: a retry begins with the step that failed. */
  const arrivalOf = (asked: Asked) => computed(() => arrival(
    entering.value || configuration.loading.value || asked.loading.value,
    stranded.value || configuration.failed.value || asked.failed.value,
    asked,
    stranded.value ? enterAgain : configuration.failed.value ? loadContent : undefined,
  ))
  const productsArrival = arrivalOf(areas)

  /** The waterfall's tab. */
  const current = ref(0)
  const getIndex = (tab: number) => (current.value = tab)
  const textClick = () => links.openPartnerHome(waterfallTabs[current.value].partner)

  /** All that the waterfall needs: `<PuBuLiu v-bind="waterfall" />`. */
  const waterfall = computed(() => ({
    ...screening(modules.value ?? []),
    arrival: productsArrival.value,
    accessToken: store.accessToken,
    serviceId: serviceId.value,
    current: current.value,
    activitySubjectConfigId: activitySubjectConfigId.value,
    onGetIndex: getIndex,
    onTextClick: textClick,
  }))

  /** For what only a signed-in person may do: a guest is sent to the login page, and comes back here. */
  function requireSignIn() {
    if (!store.accessToken) askToSignIn(campaign.page, activitySubjectConfigId.value)
    return Boolean(store.accessToken)
  }

  const gotoRule = () => navigateTo('/page_activity_topic/activityTopicRule', { ruleType: campaign.ruleType ?? code })

  return {
    serviceId, entering, profile, config, modules, productsArrival, arrivalOf, waterfall, getIndex, requireSignIn, gotoRule, reportView, reportClick,
    ...links, ...sharing, share: async () => requireSignIn() && sharing.share(),
  }
}
