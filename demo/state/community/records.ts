// What the community keeps. People are named by their phones; `created` is the server's date text.

/** A post and an article may have the same id. */
export type Kind = 'post' | 'article'

export interface Vote {
  title: string
  introduction: string
  /** 0 one choice, 1 several. */
  votingType: 0 | 1
  /** 0 everybody, 1 visitors, 2 all but visitors. */
  takePartUserType: 0 | 1 | 2
  options: { id: number, optionContent: string, votesNumber: number }[]
  /** The options that each person chose. */
  ballots: Record<string, number[] | undefined>
}

export interface Post {
  id: number
  phone: string
  serviceId: number
  /** "2" stays within the estate. */
  scope: '0' | '2'
  /** "1" text, "2" pictures, "3" video, "4" vote. */
  postTypeCode: string
  postContent: string
  /** Pictures, or the one video. */
  media: string[]
  coverPicture?: string
  circleId: number
  topicId?: number
  /** "1" in review, "2" public, "3" taken down, "4" against the rules, "6" a closed vote. */
  statusCode: string
  isTop?: boolean
  place: string
  created: string
  views: number
  shares: number
  vote?: Vote
}

export interface Article {
  id: number
  /** Without one it is for all estates. */
  serviceId?: number
  categoryId: number
  title: string
  resume: string
  content: string
  covers: string[]
  /** With it the article is a video, and its first cover the video's. */
  video?: { linkUrl: string }
  isTop?: boolean
  created: string
  views: number
  shares: number
  /** Likes of readers who have no account in the demo. */
  strangersLikes: number
}

export interface Comment {
  id: number
  kind: Kind
  contentId: number
  phone: string
  text: string
  /** Of an answer: the comment at the head of its thread, and the one that it answers. */
  rootId?: number
  answeredId?: number
  isTop?: boolean
  created: string
  /** Whom it is addressed to hasn't seen its message yet. */
  unread?: boolean
}

export interface Reaction {
  id: number
  kind: Kind | 'comment'
  targetId: number
  phone: string
  type: 'like' | 'favourite'
  created: string
  unread?: boolean
}
