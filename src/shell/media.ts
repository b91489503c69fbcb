import { toast } from './feedback'

/** The system's picker. Resolves an empty list when nothing was chosen. It can't be told how many files fit: more are left out. */
export function chooseFiles({ accept, count = 1, camera }: { accept: string, count?: number, camera?: 'user' | 'environment' }) {
  return new Promise<File[]>(resolve => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = count > 1
    if (camera) input.capture = camera
    input.onchange = () => {
      const files = [...input.files ?? []]
      if (files.length > count) toast(`最多还能添加${count}个，其余${files.length - count}个未添加`, 3000)
      resolve(files.slice(0, count))
    }
    input.oncancel = () => resolve([])
    input.click()
  })
}

export const chooseImage = ({ count = 1, source = 'album' }: { count?: number, source?: 'album' | 'camera' }) =>
  source === 'camera' ? chooseFiles({ accept: 'image/*', camera: 'environment' }) : chooseFiles({ accept: 'image/*', count })

const MOST_PIXELS = 2048 * 1536

/** Encodes a photo anew as JPEG; `quality` is 0 to 100. Rejects what is no picture. */
export async function compressImage(file: File, quality: number): Promise<File> {
  const picture = await createImageBitmap(file)
  const scale = Math.min(1, Math.sqrt(MOST_PIXELS / (picture.width * picture.height))) // by its longest side, a long screenshot would be a strip
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff' // JPEG has no transparency
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  const blob = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', quality / 100))
  if (!blob) throw new Error('The picture could not be encoded')
  // A small drawing may grow; the original then serves better.
  return blob.size < file.size ? new File([blob], file.name.replace(/\.\w+$/, '') + '.jpg', { type: 'image/jpeg' }) : file
}
