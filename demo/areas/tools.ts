/*
 * Provides sample pictures, a PDF and an upload for a signature, for pages that try out the app's
 * tools. The pictures are registered as drawings when the module loads, and the handlers cover the
 * rest.
 */
import QRCode from 'qrcode'
import { type Drawing, drawing, type Handlers, keepFile, ok, refuse, stop } from '../core/index.ts'
import { pdf } from '../state/pdf.ts'

// The tool and test pages, which no menu of the app leads to.

const articles: Record<number, [setting: Drawing['setting'], motif: string, height: number]> = {
  1: ['park', 'tulip', 900],
  3: ['estate', 'dog', 620],
  4: ['park', 'tent', 750],
  5: ['room', 'potted-plant', 960],
  6: ['room', 'books', 560],
  8: ['night', 'running-shoe', 880],
  9: ['room', 'teapot', 640],
  10: ['sea', 'sailboat', 980],
  11: ['room', 'cat', 750],
  12: ['estate', 'bicycle', 560],
  13: ['night', 'red-paper-lantern', 920],
  14: ['park', 'tennis', 700],
}
// Each picture is 750 wide with its own height. Number 7 has no entry here; its path has a handler
// that answers 404.
for (const [number, [setting, motif, height]] of Object.entries(articles)) {
  drawing(`/images/samples/article_${number}.jpg`, { setting, motif, size: [750, height] })
}

function qrDrawing(text: string): Drawing {
  const { size, data } = QRCode.create(text).modules
  // The modules come as one flat run, row after row, so remainder and quotient by `size` give
  // column and row. With `size` 21, index 22 is column 1, row 1, and its square starts at 24, 24
  // after the margin of two.
  const squares = [...data].map((dark, at) => (dark ? `M${(at % size + 2) * 8} ${(Math.floor(at / size) + 2) * 8}h8v8h-8z` : ''))
  // The 4 is the light margin, two modules on each side: a code of 21 modules is (21 + 4) * 8 =
  // 200 wide.
  const side = (size + 4) * 8
  return { size: [side, side], svg: `<rect width="${side}" height="${side}" fill="#fff"/><path d="${squares.join('')}"/>` }
}

drawing('/images/samples/goods.png', { motif: 'teapot', palette: 'orange', size: [750, 750] })
drawing('/images/samples/goods_code.png', qrDrawing('https://shop.example.com/goods/1'))

export default {
  'GET /public/app/images/samples/article_7.jpg': () => stop(refuse('这张图片已不存在', 404), 404),

  'GET /samples/guide.pdf': () => pdf('禾邻管家使用指南', ['缴费、报修、开门和邀请访客，都在首页。', '这是演示服务器的示例文件。']),

  'POST /samples/signature'({ world, files }) {
    const file = files.find(one => one.field === 'file_signature')
    // The file must come in the field `file_signature`; one sent under another name counts as
    // missing.
    return file ? ok({ filePath: keepFile(world, file) }) : stop(refuse('没有收到文件'), 400)
  },
} satisfies Handlers
