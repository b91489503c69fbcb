import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import { postThirdPageConfigApi } from '@/api/ad_api'
import { answered, succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { partnerOf } from './partners'
import type { WebPage } from './web-page'

export interface PlainLink {
  path: string
  title: string
  /** The partner's number, as `numbering` counts. */
  code: unknown
  numbering?: 'config' | 'mall'
  /** A campaign page knows its estate from its own link. */
  serviceId?: unknown
  /** What opens without the server's help, where `path` is only the partner's own route. */
  fallback?: string
  /** What opens in its place where the server doesn't answer at all. */
  unanswered?: WebPage
  /** Nothing may open where the server doesn't answer: the look-up rejects. */
  needsAnswer?: boolean
  /** The plain link is marked as the partner's page too. */
  alwaysPartner?: boolean
}

const lookUps = { config: postThirdPageConfigApi, mall: postThirdPageLoginByCrmebApi }

/** Has the server turn a partner's plain link into one that is signed in. Without its help the plain link opens. It may take long: see `opening`. */
export async function getWebviewUrl(link: PlainLink): Promise<WebPage> {
  const { path, title, code, numbering = 'config', serviceId, fallback = path, unanswered } = link
  const body = { path, thirdPathTypeCode: code, serviceId: serviceId ?? (useStore().project.service_id || '') }
  const reply = await lookUps[numbering](body).catch(() => undefined)
  if (!reply && unanswered) return unanswered
  if (link.needsAnswer) answered(reply)
  const webviewType = partnerOf(numbering, code)?.kind
  if (succeeded(reply, { code: 1000 }) && reply.result) return { title, url: reply.result, plain: fallback, webviewType }
  return link.alwaysPartner ? { title, url: fallback, webviewType } : { title, url: fallback }
}
