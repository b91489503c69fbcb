/** From the globe's left and top in percent, and the turn in degrees. */
type Place = [left: number, top: number, turn: number]

const between = (least: number, most: number) => least + Math.floor(Math.random() * (most - least + 1))

const picture = (egg: number) => `static/images/integration/egg/egg_${String(egg + 1).padStart(3, '0')}.svg`

/** Where each egg rests (its top is drawn from a range), and the closed path on which it tumbles. */
const eggs: { left: number, top: [number, number], path: Place[] }[] = [
  { left: 8, top: [74, 74], path: [[12.7, 57.9, -30], [41.2, 8.9, 60], [52.2, 21.8, 110], [72, 38, 56]] },
  { left: 30, top: [74, 74], path: [[30, 72, 0], [70, 16, 90], [36, 4, 170], [4, 40, 80]] },
  { left: 52, top: [74, 74], path: [[52, 72, 20], [10, 22, -70], [48, 3, -150], [78, 44, -60]] },
  { left: 75, top: [74, 74], path: [[72, 66, 40], [28, 6, -40], [6, 34, -120], [34, 68, -30]] },
  { left: 12, top: [50, 52], path: [[12, 50, 10], [60, 70, 100], [76, 28, 190], [30, 8, 90]] },
  { left: 28, top: [50, 50], path: [[28, 50, -20], [58, 5, 50], [78, 52, 140], [46, 73, 60]] },
  { left: 48, top: [50, 50], path: [[48, 50, 30], [14, 14, -60], [6, 56, -140], [40, 72, -50]] },
  { left: 64, top: [50, 52], path: [[64, 50, 0], [20, 70, -90], [8, 26, -180], [56, 6, -80]] },
  { left: 48, top: [23, 25], path: [[48, 24, -10], [74, 60, 80], [38, 73, 160], [12, 36, 70]] },
  { left: 36, top: [23, 25], path: [[36, 24, 15], [8, 62, -75], [54, 70, -160], [68, 14, -65]] },
]

const transform = ([left, top, turn]: Place) => `translate(${left}cqw, ${top}cqh) rotate(${turn}deg)`

/** A globe's eggs, each with the style that lays it down and holds its path. No two globes lie alike. */
export const layEggs = () => eggs.map(({ left, top, path }, egg) => ({
  picture: picture(egg),
  style: {
    transform: transform([left, between(...top), 15 * between(8, 20)]),
    ...Object.fromEntries(path.map((place, at) => [`--place-${at}`, transform(place)])),
  },
}))

export const anyEgg = () => picture(between(0, eggs.length - 1))
