import type { Delivery, Help, Topic } from '@/api/activity_topic_api'
import type { Fields, Sent } from '@/api/calls'
import type { ResultReply } from '@/api/replies'
import type { PageIn } from '@/shell/navigation'
import { getImgUrl } from '@/utils/common'

type Ask<Result = unknown, Body = Fields> = (body: Body) => Promise<ResultReply<Result> | undefined>

/** What a chat shows of a shared link. */
export interface ShareCard {
  title: string
  summary: string
  imageUrl: string
}

/** What tells one campaign from the others. A step whose field is missing is left out. */
export interface Campaign {
  /** Its route below `page_activity_topic/`. */
  page: PageIn<'page_activity_topic/'>
  /** Names the campaign to the server. */
  code: string
  /** The `version` of its tracking reports. A page without one reports no view. */
  pageCode?: string
  /** By default a view has the type "event", and a guest's counts too. */
  pageView?: { type?: string, guests?: boolean }
  /** The campaign's code, unless its rules have a name of their own. */
  ruleType?: string
  /** Whether the page shows the operator's product areas. */
  waterfall?: boolean
  share?: ShareCard & {
    /** The link leads to `page_invite/invite_<landing>`. */
    landing: PageIn<'page_invite/invite_'>
    /** The title under which a friend's app opens the campaign. */
    activityTitle: string
    /** The dated family's own request for a share code, where it has one. */
    askCode?: Ask<string>
    /** Where the card without a code reads otherwise. */
    withoutCode?: Partial<ShareCard>
  }
  /** Tells the server whose link has brought the person. */
  invitation?: {
    send: Ask<unknown, Help>
    taskCode?: string
    /** A refusal that is none of the friend's business. */
    unsaid?: string
  }
  /** `sharing` is the operation that a share without a code records. */
  operations?: { record: Ask<unknown, Sent<'operationCode'>>, sharing: string }
  /** Saves the address for a won prize. `fields` are the campaign's code and the estate, `id` is the prize's record. */
  saveAddress?(address: Delivery, fields: Topic, id: string): ReturnType<Ask>
  /** By default the configuration says nothing, and the waterfall the usual sentence. */
  says?: { refusedConfig?: boolean, failedConfig?: string, failedWaterfall?: string }
}

/** A picture of the image server: `campaignPicture('activity2/icon.png')`. */
export const campaignPicture = (path: string) => `${getImgUrl()}/images/${path}`
