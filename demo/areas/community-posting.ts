/*
 * Takes in new posts and the videos that go with them. A video passes through three requests that
 * share its key: the signature request registers the key, the object storage accepts a file under
 * it, and the image query gives out frames some time later. Muting is stored by phone with its
 * reason, and adding a post checks it first.
 */
import { Answer, control, dateTime, day, keepFile, ok, okData, photo, refuse, slice, type Handlers } from '../core/index.ts'
import { serveFile } from '../core/files.ts'
import { muted, posts, switches } from '../state/community/index.ts'
import { circleOf, topicOf } from '../state/community/circles.ts'

/** By their keys: the videos that the object storage may take, or has taken. */
const videos = slice('videos', () => new Map<string, { path?: string, questions: number }>())

/** Nobody decodes a video here: all have these frames. */
const frames = [
  photo('sea', ['crab', 'spiral-shell']), photo('sea', 'sailboat'), photo('park', ['kite', 'dog']),
  photo('estate', ['bicycle', 'tulip']), photo('night', ['tent', 'fire']),
]

const tips = {
  contentConfigCode: 'post_tips',
  settingContentTitle: '发布须知',
  settingContentValue: '1. 友善交流，不攻击、不骚扰他人。\n2. 不发布广告和不实信息。\n3. 请勿公开邻居的门牌、电话等隐私。',
}

control('community/mute', { title: '禁言', fields: { phone: '手机号', reason: '原因（留空则解除）' } }, ({ world, text }) => {
  // An empty reason lifts the mute, so a stored reason is never empty and can be tested for truth.
  if (text('reason')) muted(world).set(text('phone'), text('reason'))
  else muted(world).delete(text('phone'))
  return ok()
})

export default {
  'POST /riru-dare/ugc/content/setting/list': () => okData([tips]),

  'GET /riru-dare/ugc/post/checkPostLimit'({ world, person, now }) {
    const limit = switches(world).find(one => one.code === 'ugc_user_post_limit_count')!
    // Works because the created text is expected to begin with the day as day(now) writes it.
    const today = posts(world).filter(post => post.phone === person.contact && post.created.startsWith(day(now))).length
    // With the switch off the answer is null instead of a sentence.
    return okData(limit.status ? `每天可发布${limit.dataValue}条动态，今天已发布${today}条` : null)
  },

  'POST /riru-dare/ugc/post/add'({ world, person, text, number, now }) {
    const reason = muted(world).get(person.contact)
    if (reason) return refuse(reason, 9940)
    if (!text('postContent')) return refuse('请填写动态内容', 500)
    const postTypeCode = text('postTypeCode')
    // Goes to the front of the list. A scope other than '2' becomes '0'. Splitting an empty
    // linkUrl gives one empty string, which the filter removes, so media is then an empty list.
    // Only type '3' gets a cover, by default the first frame. An unknown circle becomes 0, an
    // unknown topic undefined.
    posts(world).unshift({
      id: world.newId(), phone: person.contact, serviceId: number('serviceId'), scope: text('scope') === '2' ? '2' : '0',
      postTypeCode, postContent: text('postContent'), media: text('linkUrl').split(',').filter(Boolean),
      coverPicture: postTypeCode === '3' ? text('coverPicture') || frames[0] : undefined,
      circleId: circleOf(text('belongToCircleCode'))?.circleId ?? 0, topicId: topicOf(text('belongToTopicCode'))?.topicId,
      statusCode: '2', place: text('belongingPlaceName'), created: dateTime(now), views: 0, shares: 0,
    })
    return okData()
  },

  'POST /riru-dare/cosUpload/getUploadSignature'({ world, person, text, origin }) {
    // Keeps the extension of the file name, if it has one: cust_id 8, new id 57 and 'trip.mp4'
    // give '8-57.mp4'.
    const key = `${person.cust_id}-${world.newId()}${/\.\w+$/.exec(text('fileName'))?.[0] ?? ''}`
    // Must happen before the upload, since the storage takes files for registered keys only.
    videos(world).set(key, { questions: 0 })
    return ok({
      url: `${origin}/object-storage`, cosPrefix: `${origin}/object-storage/`, key, policy: 'demo-policy', signAlgorithm: 'sha1', ak: 'demo',
      signTime: '0;600', keyTime: '0;900', signature: 'demo-signature', acl: 'public-read',
    })
  },

  // The object storage is a stranger: it must never get a sign-in.
  'POST /object-storage'({ world, text, files: [file], headers }) {
    const video = videos(world).get(text('key'))
    if (!video || !file || headers.token) return new Answer('', { status: 403 })
    // The path marks the video as uploaded; until it is set, the image query below refuses.
    video.path = keepFile(world, file)
    return new Answer('', { status: 204 })
  },

  'GET /object-storage/:key': ({ world, text }) => serveFile(world, videos(world).get(text('key'))?.path ?? '') ?? new Answer('', { status: 404 }),

  'POST /riru-dare/cosUpload/queryTruncatedImageUrl'({ world, text, origin }) {
    const video = videos(world).get(text('objectKey'))
    // The question is counted only once the file is there. The first two questions after the
    // upload are refused and the third gets the frames, so a caller has to ask repeatedly.
    return video?.path && ++video.questions >= 3 ? ok(frames.map(path => origin + path)) : refuse('视频处理中')
  },
} satisfies Handlers
