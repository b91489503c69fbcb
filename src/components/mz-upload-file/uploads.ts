import { onBeforeUnmount, type Ref, ref, toRaw, watch } from 'vue'
import { Refusal } from '@/config/verdict'
import { toast } from '@/shell/feedback'

/** A stored file as the server returns it. `filePath` is what forms submit, `file` what is shown. */
export interface FileRecord {
  file?: string
  filePath?: string
  fileName?: string
  fileSize?: number
  /** The ending, without its dot. */
  fileType?: string
  [field: string]: unknown
}

/** A place in the list: a stored file, or one that is on its way there. */
export interface Upload {
  id: number
  state: 'packing' | 'sending' | 'failed' | 'done'
  record?: FileRecord
  source?: File
  packed?: File
  /** The file on the phone, so that nobody downloads what was just sent. */
  local?: string
}

/** Pictures take much memory while they are re-encoded: no more than this many at a time, in the whole app. */
let turns = 2
const waiting: (() => void)[] = []

export async function inTurn<Result>(step: () => Promise<Result>) {
  if (turns > 0) turns--
  else await new Promise<void>(start => waiting.push(start))
  try {
    return await step()
  } finally {
    const next = waiting.shift()
    if (next) next()
    else turns++
  }
}

interface Road {
  /** What the files are called in messages. */
  name: string
  /** Makes a file smaller before it leaves; what can't be made smaller goes as it is. */
  pack?: (file: File) => Promise<File>
  /** Resolves the stored file, or the several that the server has made of it, or throws a `Refusal`. */
  send: (file: File) => Promise<FileRecord | FileRecord[]>
}

/**
 * Uploads for a list of records. The list holds what the server has, always in the order of choosing; `uploads` also has
 * what is under way or has failed.
 */
export function useUploads(list: Ref<FileRecord[]>, { name, pack, send }: Road) {
  let lastId = 0
  const stored = (record: FileRecord): Upload => ({ id: ++lastId, state: 'done', record })
  const uploads = ref(list.value.map(stored))
  const records = () => uploads.value.flatMap((upload): FileRecord[] => (upload.record ? [toRaw(upload.record)] : []))
  const locals: string[] = []
  let closed = false

  watch(() => [...list.value], now => {
    const shown = records()
    const same = now.length === shown.length && now.every((record, at) => toRaw(record) === shown[at])
    if (!same) uploads.value = [...now.map(stored), ...uploads.value.filter(one => one.state !== 'done')]
  })

  async function upload(one: Upload) {
    const source = one.source!
    try {
      one.state = one.packed ? 'sending' : 'packing'
      one.packed ??= pack ? await inTurn(() => pack(source)).catch(() => source) : source
      if (!one.local) locals.push(one.local = URL.createObjectURL(one.packed))
      one.state = 'sending'
      const [record, ...further] = [await send(one.packed)].flat()
      Object.assign(one, { record, state: 'done' })
      // One that was removed meanwhile is no longer among them.
      uploads.value = uploads.value.flatMap(other => (other === one ? [one, ...further.map(stored)] : other))
      list.value = records()
    } catch (error) {
      console.warn('upload', error)
      one.state = 'failed'
      if (!closed && uploads.value.includes(one)) toast((error instanceof Refusal && error.message) || '上传失败')
    }
  }

  function add(files: File[]) {
    for (const source of files) {
      uploads.value.push({ id: ++lastId, state: 'packing', source })
      void upload(uploads.value.at(-1)!)
    }
  }

  function remove(...gone: Upload[]) {
    uploads.value = uploads.value.filter(one => !gone.includes(one))
    list.value = records()
  }

  /** For a form about to be sent. Where a file is still missing it says so and returns false. */
  function ready(waiting = `${name}上传中，请稍等`) {
    const open = uploads.value.filter(one => one.state !== 'done')
    if (open.some(one => one.state !== 'failed')) toast(waiting)
    else if (open.length) toast(`有${name}上传失败，请重试或删除`)
    return !open.length
  }

  onBeforeUnmount(() => {
    closed = true
    locals.forEach(URL.revokeObjectURL)
  })

  return { uploads, add, retry: upload, remove, ready }
}
