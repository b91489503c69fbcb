/*
 * Stores uploaded files and answers with their addresses, in the shape each endpoint's client
 * expects. Files pass through `stored`, which writes them and describes them; pictures may first
 * get a watermark, and then only the marked version is kept.
 */
import { dateTime, endingOf, keepFile, ok, plain, refuse, type Call, type Handlers, type Upload } from '../core/index.ts'

/** One record per stored file. `file` is shown, `filePath` is what a form submits. */
const stored = ({ world, origin }: Call, files: Upload[]) => files.map(file => {
  const address = origin + keepFile(world, file)
  return { file: address, filePath: address, fileName: file.name, fileSize: file.content.length, fileType: endingOf(file) }
})

/**
 * `files` can be replaced by a changed set, as the watermark does. With no file the failure is in
 * the body's `status`; nothing is thrown.
 */
function keepAll(call: Call, files = call.files) {
  const fileInfoList = stored(call, files)
  return fileInfoList.length ? { status: 200, message: 'success', result: { fileInfoList } } : { status: 400, message: '没有收到文件' }
}

/** The picture with these lines on a band at its foot. What can't be read as a picture stays as it is. */
async function watermarked(file: Upload, lines: string[]): Promise<Upload> {
  // Loaded on first use, so the server can start without it. It stands outside the `try`, so a
  // failed import is an error and not an unmarked picture.
  const { default: sharp } = await import('sharp')
  try {
    const picture = sharp(file.content).autoOrient()
    // The size after turning, since a phone photo is often stored sideways and the band must match
    // the width as seen.
    const { width, height } = (await picture.metadata()).autoOrient
    // Text scales with the shorter side: 1200 by 1600 gives a size of 50. Three lines then need a
    // band of 50 * (4.5 + 1) = 275, with baselines at 80, 155 and 230.
    const size = Math.min(width, height) / 24
    const band = Math.ceil(size * (1.5 * lines.length + 1))
    const mark = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${band}" font-family="sans-serif" font-size="${size}">
      <rect width="100%" height="100%" opacity=".45"/>
      ${lines.map((line, at) => `<text x="${size}" y="${size * 1.6 + size * 1.5 * at}" fill="#fff">${plain(line)}</text>`).join('')}
    </svg>`
    return { ...file, content: await picture.composite([{ input: Buffer.from(mark), gravity: 'south' }]).toBuffer() }
  } catch {
    return file
  }
}

export default {
  async 'POST /web-cust/huaweiyun/obs/mobile/pictureUpload'(call) {
    const { text, files, now } = call
    if (text('watermark') !== '1') return keepAll(call)
    // Empty project and address lines are dropped, so the band shrinks with them; the first line
    // always has the time.
    const lines = [`${text('user')} ${dateTime(now)}`, text('project'), text('address')].filter(Boolean)
    return keepAll(call, await Promise.all(files.map(file => watermarked(file, lines))))
  },
  'POST /web-cust/huaweiyun/obs/mobile/fileUpload': keepAll,
  'POST /web-cust/huaweiyun/obs/mobile/publicFileUpload'(call) {
    // Every file sent is stored, but only the first one's path is returned.
    const [file] = stored(call, call.files)
    return file ? ok({ filePath: file.filePath }) : refuse('没有收到文件')
  },
} satisfies Handlers
