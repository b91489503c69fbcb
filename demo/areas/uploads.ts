import { endingOf, keepFile, ok, refuse, type Call, type Handlers } from '../core'

/** One record per stored file. `file` is shown, `filePath` is what a form submits. */
const stored = ({ world, files, origin }: Call) => files.map(file => {
  const address = origin + keepFile(world, file)
  return { file: address, filePath: address, fileName: file.name, fileSize: file.content.length, fileType: endingOf(file) }
})

function keepAll(call: Call) {
  const fileInfoList = stored(call)
  return fileInfoList.length ? { status: 200, message: 'success', result: { fileInfoList } } : { status: 400, message: '没有收到文件' }
}

export default {
  'POST /web-cust/huaweiyun/obs/mobile/pictureUpload': keepAll,
  'POST /web-cust/huaweiyun/obs/mobile/fileUpload': keepAll,
  'POST /web-cust/huaweiyun/obs/mobile/publicFileUpload'(call) {
    const [file] = stored(call)
    return file ? ok({ filePath: file.filePath }) : refuse('没有收到文件')
  },
} satisfies Handlers
