/*
 * Answers a live-stream area from seeded rooms: a page of rooms, the address of a room's clip, and
 * a viewer count that goes up and down. Requests about one room pass through inRoom, which finds
 * it in the world's slice. The address handed out is the origin plus the clip path, which
 * serveClip answers under the same path.
 */
import { readFile } from 'node:fs/promises'
import { Answer, okData, photo, refuse, residentOf, slice, type Call, type Handlers } from '../core/index.ts'
import { clips } from '../state/clips.ts'

const seeds = [
  { roomName: '海边看日出', anchor: 20014, feedsImg: photo('sea', ['tent', 'sun'], [540, 720]), clip: clips.upright },
  { roomName: '消防安全公开课：灭火器怎么用', anchor: 20012, feedsImg: photo('estate', 'fire-extinguisher', [540, 720]), clip: clips.wide },
  { roomName: '周末去赶海', anchor: 20013, feedsImg: photo('sea', ['crab', 'spiral-shell'], [540, 720]), clip: clips.upright },
]

/**
 * Ids follow seed order from 1, so the first seed is room 1. The spread copies the seed, so
 * counting viewers leaves seeds unchanged.
 */
const rooms = slice('live rooms', () => seeds.map((room, at) => ({ ...room, id: at + 1, viewers: 11 })))

type Room = ReturnType<typeof rooms>[number]

/**
 * A missing id reads as 0, which matches no room and is refused.
 */
const inRoom = (step: (room: Room, call: Call) => unknown) => (call: Call) => {
  const room = rooms(call.world).find(one => one.id === call.number('id'))
  return room ? okData(step(room, call)) : refuse('直播间不存在', 500)
}

const serveClip = (path: string) => async () =>
  new Answer(await readFile(new URL(`..${path}`, import.meta.url)), { headers: { 'content-type': 'video/webm' } })

export default {
  ...Object.fromEntries(Object.values(clips).map(path => [`GET ${path}`, serveClip(path)])),

  'POST /riru-dare/crmeb/visit/liveRoomPage': ({ world }) => okData({
    list: rooms(world).map(({ id, roomName, anchor, feedsImg, viewers }) =>
      ({ id, groupId: `live-${id}`, roomName, anchorImg: residentOf(world, anchor)!.head_portrait, feedsImg, viewers })),
  }),
  'POST /riru-dare/crmeb/visit/saveLiveRoomUser': ({ person }) => okData({ userSig: `demo-signature-${person.cust_id}` }),
  'POST /riru-dare/crmeb/visit/getLiveRoomPullUrl': inRoom(({ clip }, { origin }) => ({ pullUrl: origin + clip })),
  'POST /riru-dare/crmeb/visit/liveRoomAddNum': inRoom(room => ++room.viewers),
  'POST /riru-dare/crmeb/visit/liveRoomReduceNum': inRoom(room => --room.viewers),
} satisfies Handlers
