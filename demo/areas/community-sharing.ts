/*
 * Takes reports about content and makes pictures for sharing that bear a text. A marked picture is
 * built as an SVG around the original, kept in the world under a new id, and later served from the
 * address that the first answer gave. Reports are only collected here.
 */
import { Answer, drawing, ok, okData, plain, refuse, slice, type Fields, type Handlers, type World } from '../core/index.ts'
import { serveFile } from '../core/files.ts'
import { picture } from '../core/pictures.ts'

drawing('/images/ugc/ugc_share/ugc_share_2.png', { motif: ['house', 'speech-balloon'], palette: 'blue', size: [200, 200] })

/**
 * The ids run from 31 to 35 in the order of the texts, so inserting a reason shifts the ids after
 * it.
 */
const reasons = ['广告营销', '不实信息', '人身攻击', '违法违规', '其他'].map((settingContentValue, at) => ({ id: 31 + at, settingContentValue }))

const reports = slice<Fields[]>('community reports', () => [])

/** The copies that bear a name, by their ids. */
const copies = slice('watermarked pictures', () => new Map<number, string>())

/** One of this server's pictures with a text drawn into its corner. */
function watermarked(world: World, address: string, text: string) {
  // Cuts off scheme and host, so a full address and a bare path lead to the same picture.
  const path = address.replace(/^https?:\/\/[^/]+/, '')
  // Drawn pictures come first, then stored files. If neither has the path, the result is undefined
  // and the caller refuses.
  const original = picture(path) ?? serveFile(world, path)
  if (!original) return undefined
  // The original is embedded as data because browsers don't load outside files for an SVG that is
  // shown as an image.
  const content = Buffer.from(original.body as string | Buffer).toString('base64')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="750">
    <image width="750" height="750" href="data:${plain(original.options.headers!['content-type'])};base64,${content}"/>
    <text x="724" y="720" text-anchor="end" font-size="32" font-family="sans-serif" fill="#fff" stroke="#0007" stroke-width="4"
      paint-order="stroke">@${plain(text)}</text></svg>`
}

export default {
  'POST /riru-dare/ugcArticle/settingList': ({ text }) => ok(text('contentConfigCode') === 'report_type' ? reasons : []),

  'POST /riru-dare/ugcArticle/addReportInfo'({ world, person, fields, text }) {
    if (!text('reportDescribe')) return refuse('请输入举报描述')
    // The phone comes after the spread, so a phone sent in the request cannot replace the
    // reporter's own.
    reports(world).push({ ...fields, phone: person.contact })
    return ok()
  },

  'POST /riru-dare/ugc/socialContentConfig/append'({ world, list, origin }) {
    // Handles the first entry of the list and ignores further ones.
    const [asked] = list('businesses')
    const copy = watermarked(world, String(asked?.imageUrl), String(asked?.content ?? ''))
    if (!copy) return refuse('图片不存在', 500)
    const id = world.newId()
    copies(world).set(id, copy)
    // The other fields of the entry go back unchanged; only the address is replaced by that of the
    // copy.
    return okData([{ ...asked, imageUrl: `${origin}/watermarked/${id}` }])
  },

  'GET /watermarked/:id'({ world, number }) {
    const copy = copies(world).get(number('id'))
    return copy ? new Answer(copy, { headers: { 'content-type': 'image/svg+xml' } }) : new Answer('', { status: 404 })
  },
} satisfies Handlers
