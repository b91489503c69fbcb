/*
 * Writes a PDF by hand as one ASCII string, in which character counts can serve as the byte
 * offsets that the format asks for.
 */
import { Answer } from '../core/index.ts'

/**
 * Big-endian UTF-16, as the font's `UniGB-UCS2-H` encoding reads it: "中" gives 4e2d. Hex also
 * keeps the file ASCII and spares escaping brackets.
 */
const hex = (text: string) => Buffer.from(text, 'utf16le').swap16().toString('hex')

/** A PDF of one page: a title and some short lines. Its font is the Chinese one that viewers bring along. */
export function pdf(title: string, lines: string[]) {
  // The title stands at height 750 and the first line two steps of 28 below it, at 694. Nothing
  // wraps or starts a new page, so about 25 lines fit.
  const text = `BT /F 20 Tf 72 750 Td <${hex(title)}> Tj /F 12 Tf 28 TL T* ${lines.map(line => `T* <${hex(line)}> Tj`).join(' ')} ET`
  // An object's number is its place here plus one, and references such as `4 0 R` rely on that
  // order.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>',
    '<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /FontDescriptor 7 0 R'
    + ' /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> >>',
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [0 -200 1000 900] /ItalicAngle 0 /Ascent 880 /Descent -120'
    + ' /CapHeight 880 /StemV 90 >>',
  ]
  let file = '%PDF-1.4\n'
  let places = '0000000000 65535 f \n'
  for (const [at, object] of objects.entries()) {
    // Noted before the object is appended, so it is where the object starts: 9 for the first,
    // right after the header. An entry must be exactly 20 bytes long, hence the space before the
    // line break.
    places += `${String(file.length).padStart(10, '0')} 00000 n \n`
    file += `${at + 1} 0 obj\n${object}\nendobj\n`
  }
  // Counts the free entry 0 as well: 8 for seven objects.
  const size = objects.length + 1
  // `file.length` is read before the append, so it points at `xref`.
  file += `xref\n0 ${size}\n${places}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
  return new Answer(Buffer.from(file), { headers: { 'content-type': 'application/pdf' } })
}
