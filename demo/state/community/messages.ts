import type { Call, Resident, World } from '../../core/index.ts'
import { comments, posts, reactions, type Comment, type Reaction } from './index.ts'

// Messages are not kept apart: each is a comment or a reaction, seen by the person whom it concerns.

export const commentOf = (world: World, id?: number) => comments(world).find(one => one.id === id)

const authorOf = (world: World, kind: Reaction['kind'], id?: number) =>
  (kind === 'comment' ? commentOf(world, id) : posts(world).find(one => kind === 'post' && one.id === id))?.phone

/** What others did to the person, the newest first. */
const addressedTo = <Row extends Comment | Reaction>({ contact }: Resident, rows: Row[], addressee: (row: Row) => string | undefined) => rows
  .filter(row => row.phone !== contact && addressee(row) === contact)
  .sort((one, other) => other.created.localeCompare(one.created) || other.id - one.id)

export const reactionMessages = (world: World, person: Resident) =>
  addressedTo(person, reactions(world), ({ kind, targetId }) => authorOf(world, kind, targetId))

export const commentMessages = (world: World, person: Resident) =>
  addressedTo(person, comments(world), ({ kind, contentId, answeredId }) =>
    (answeredId ? authorOf(world, 'comment', answeredId) : authorOf(world, kind, contentId)))

/** A request that comes from a message makes it read: `viewSource` 0 names a like or a favourite, 1 a comment. */
export function readMessage({ world, guest, text, number }: Call) {
  if (!guest) return
  const named = {
    0: () => reactionMessages(world, guest).filter(one => one.id === number('operateId')),
    1: () => commentMessages(world, guest).filter(one => one.id === number('commentId')),
  }[text('viewSource')]
  for (const message of named?.() ?? []) message.unread = false
}
