import type { UgcArticle } from '@/api/ugc_api'
import { withoutTags } from '@/components/content/typed-markup'
import { emojiDecode } from '../content'
import type { Content } from '../detail/use-detail'

/** A formatted text on one line, without its markup. In what people type "<" may be a plain sign. */
export function flatten(html: string | number = '', isTyped = false) {
  const text = String(html).replace(/\n/g, ' ')
  return emojiDecode(isTyped ? withoutTags(text) : text.replace(/<[^>]*>/g, ' '))
}

/** A video article in the shape of a post. It has no author to reward or to mark, and shows no count of views. */
export function asVideo(article: UgcArticle): Content {
  const { title = '', content = '', belongToName } = article
  const postContent = `${title}<br> ${content}`
  return {
    ...article, postContent, quoted: flatten(postContent), belongToTopicName: belongToName,
    createUserId: undefined, statusCode: undefined, browseNumber: 0,
  }
}
