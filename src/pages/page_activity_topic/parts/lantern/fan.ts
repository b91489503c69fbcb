/** By a card's distance from the centre: its size, and how far its middle stands aside, in rpx. */
const ranks = [{ scale: 0.9, aside: 0 }, { scale: 0.7, aside: 140 }, { scale: 0.5, aside: 250 }]
const outOfView = { scale: 0.3, aside: 330 }

/** Where a card stands in a loop of `count` cards. Those before the centre have a negative distance. */
export function placeInFan(card: number, centre: number, count: number) {
  const half = Math.floor(count / 2)
  const distance = (card - centre + count + half) % count - half
  const rank = Math.abs(distance)
  const { scale, aside } = ranks[rank] ?? outOfView
  return { rank, scale, shift: Math.sign(distance) * aside, shown: rank < ranks.length }
}
