const shifts = [7, 12, 17, 22, 5, 9, 14, 20, 4, 11, 16, 23, 6, 10, 15, 21]
const sines = Array.from({ length: 64 }, (_, at) => Math.floor(Math.abs(Math.sin(at + 1)) * 2 ** 32))

/** The text's bytes, a one bit, zeros, and the length in bits: whole blocks of sixteen words. */
function wordsOf(text: string) {
  const bytes = new TextEncoder().encode(text)
  const view = new DataView(new ArrayBuffer(((bytes.length + 8 >> 6) + 1) * 64))
  bytes.forEach((byte, at) => view.setUint8(at, byte))
  view.setUint8(bytes.length, 0x80)
  view.setUint32(view.byteLength - 8, bytes.length * 8, true)
  return Array.from({ length: view.byteLength / 4 }, (_, at) => view.getUint32(at * 4, true))
}

/**
 * 32 lower-case hexadecimal digits: the form in which the server expects a resident's password. Browsers have no MD5 of
 * their own, since it protects nothing by itself.
 */
export function md5(text: string) {
  const words = wordsOf(text)
  const sums = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476]
  for (let block = 0; block < words.length; block += 16) {
    let [a, b, c, d] = sums
    for (let step = 0; step < 64; step++) {
      const round = step >> 4
      const mixed = [(b & c) | (~b & d), (d & b) | (~d & c), b ^ c ^ d, c ^ (b | ~d)][round]
      const word = words[block + [step, 5 * step + 1, 3 * step + 5, 7 * step][round] % 16]
      const sum = (a + mixed + word + sines[step]) | 0
      const shift = shifts[round * 4 + step % 4];
      [a, b, c, d] = [d, b + (sum << shift | sum >>> 32 - shift) | 0, b, c]
    }
    [a, b, c, d].forEach((part, at) => (sums[at] = sums[at] + part | 0))
  }
  const result = new DataView(new ArrayBuffer(16))
  sums.forEach((sum, at) => result.setInt32(at * 4, sum, true))
  return Array.from({ length: 16 }, (_, at) => result.getUint8(at).toString(16).padStart(2, '0')).join('')
}
