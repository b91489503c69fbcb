import { uploadImgOldApi } from '@/api/common_api'
import { succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'

/** Resolves with the stored picture's `path`, or else with the server's `words`, if it had any. It never rejects. */
export async function storePicture(file: File): Promise<{ path?: string, words?: string }> {
  const reply = await uploadImgOldApi(file, 'ugc').catch(() => undefined)
  return succeeded(reply, { code: 1000 }) ? { path: reply.result?.filePath } : { words: wordsOf(reply) }
}

export const tellNotStored = ({ words }: { words?: string }) => toast(words ? `上传图片失败：${words}` : '上传图片失败')

/** The same for a picture that somebody has picked: a failure is told. */
export async function uploadPicture(file: File) {
  const stored = await storePicture(file)
  if (!stored.path) tellNotStored(stored)
  return stored.path
}
