const WIDE = 21
const NARROW = 10.5

/** The lines of a text in type of size 21, none wider than `most`. A run of letters and digits moves to the next line as a whole. */
export const breakLines = (text: string, most: number) =>
  text.split(/\n|\\n/).flatMap((paragraph, at, all) => (paragraph || at < all.length - 1 ? wrap([...paragraph], most) : []))

function wrap(signs: string[], most: number) {
  const starts = [0]
  let width = 0
  /** Letters and digits whose width isn't counted yet. */
  let held = 0

  function breakBefore(at: number, widthAfter: number) {
    starts.push(at)
    width = widthAfter
    held = 0
  }

  signs.forEach((sign, at) => {
    if (/[a-z\d]/i.test(sign)) {
      if (width + ++held * NARROW <= most) return
      const run = at + 1 - held > starts.at(-1)! ? held : 1 // one that fills a line by itself is cut
      return breakBefore(at + 1 - run, run * NARROW)
    }
    const own = /[\u4e00-\u9fa5\ufe30-\uffa0]/.test(sign) ? WIDE : NARROW
    width += held * NARROW + own
    held = 0
    if (width > most) breakBefore(at, own)
  })
  return starts.map((start, line) => signs.slice(start, starts[line + 1]).join(''))
}
