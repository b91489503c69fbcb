import type { UgcArticle } from '@/api/ugc_api'
import { TAG } from '@/components/content/typed-markup'
import { emojiDecode } from '../content'
import type { Content } from '../detail/use-detail'

/** A formatted text on one line, without its markup. */
export const flatten = (html: string | number = '') => emojiDecode(String(html).replace(/\n/g, ' ').replace(TAG, ' '))

/** A video article in the shape of a post. It has no author to reward or to mark, and shows no count of views. */
export function asVideo(article: UgcArticle): Content {
  const { title = '', content = '', belongToName } = article
  const postContent = `${title}<br> ${content}`
  return {
    ...article, postContent, quoted: flatten(postContent), belongToTopicName: belongToName,
    createUserId: undefined, statusCode: undefined, browseNumber: 0,
  }
}
