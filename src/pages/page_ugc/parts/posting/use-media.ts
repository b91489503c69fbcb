import { computed, reactive, ref, shallowReactive } from 'vue'
import { postCosUploadSignatureApi, postTruncatedImageUrlApi } from '@/api/common_api'
import { uploadToStorage } from '@/api/object_storage_api'
import { inTurn } from '@/components/mz-upload-file/uploads'
import { settings } from '@/config/settings'
import { succeeded } from '@/config/verdict'
import { showActionSheet, toast } from '@/shell/feedback'
import { compressImage } from '@/shell/media'
import { navigateTo } from '@/shell/navigation'
import { onUnload } from '@/shell/page'
import { chooseMedia } from '@/utils/phone/choose-media'
import { useDraft } from '@/utils/screen/draft'
import { usePause } from '@/utils/screen/pause'
import { postTypes } from '../content'
import { type Cover, SQUARE } from './crop'
import { storePicture, tellNotStored } from './upload-picture'

export const UPLOADING = '正在上传中...'

const MOST_PICTURES = 9
const MOST_MB = 500
const FRAME_QUESTIONS = 31

interface Video {
  path: string
  /** Its name in the object storage. */
  key: string
  firstFrame?: string
  /** The one that its author has cut. */
  cover?: Cover
}

interface Upload {
  kind: 'picture' | 'video'
  control: AbortController
}

const pick = (mediaType: 'image' | 'video', count = 1) =>
  chooseMedia({ mediaType, count, explain: true, words: { title: '上传图片/视频', album: '从相册选择' } })

/** A photo at full size: several of them outlast the minute that an upload may take. A drawing or an animation stays as it is. */
const packed = (file: File) => (file.type === 'image/jpeg' ? inTurn(() => compressImage(file, 80)).catch(() => file) : file)

const mayDelete = async (title: string) => await showActionSheet(['删除'], { title, danger: true }) === 0

/** What a new post shows besides its text: pictures or one video, never both. */
export function useMedia() {
  const pause = usePause()
  /** In the order in which they have reached the server. */
  const pictures = ref<string[]>([])
  const video = ref<Video>()
  useDraft({ pictures, video })
  const underWay = shallowReactive(new Set<Upload>())
  const uploading = (kind: Upload['kind']) => [...underWay].filter(one => one.kind === kind).length

  const room = computed(() => MOST_PICTURES - pictures.value.length - uploading('picture'))
  const takesPictures = computed(() => !video.value && !uploading('video'))
  const takesVideo = computed(() => takesPictures.value && room.value === MOST_PICTURES)

  function cancel(one: Upload) {
    underWay.delete(one)
    one.control.abort()
  }
  onUnload(() => underWay.forEach(cancel))

  /** `work` resolves with what is to be done once it has ended, unless it was cancelled. */
  async function upload(kind: Upload['kind'], work: (signal: AbortSignal) => Promise<() => unknown>) {
    const one = { kind, control: new AbortController() }
    underWay.add(one)
    const finish = await work(one.control.signal)
    if (underWay.delete(one)) finish()
  }

  async function addPictures() {
    if (room.value <= 0) return toast('图片数量已超出')
    for (const file of await pick('image', room.value)) {
      void upload('picture', async () => {
        const stored = await storePicture(await packed(file))
        return () => (stored.path ? pictures.value.push(stored.path) : tellNotStored(stored))
      })
    }
  }

  async function store(file: File, signal: AbortSignal) {
    const signed = (await postCosUploadSignatureApi({ fileName: file.name, serviceId: settings.posting.videoServiceId }))?.result
    return signed?.key ? { key: signed.key, path: await uploadToStorage(file, signed, signal) } : undefined
  }

  /** The server cuts frames out of a stored video, and says yes once it has. */
  async function awaitFrames(objectKey: string, signal: AbortSignal) {
    for (let asked = 0; asked < FRAME_QUESTIONS && !signal.aborted; asked++) {
      await pause(1000)
      const reply = await postTruncatedImageUrlApi({ objectKey })
      if (succeeded(reply, { code: 1000 })) return reply.result ?? []
    }
  }

  async function addVideo() {
    const [file] = await pick('video')
    if (!file) return
    if (file.size > MOST_MB * 1024 * 1024) return toast(`视频最大上传${MOST_MB}MB`)
    await upload('video', async signal => {
      const stored = await store(file, signal).catch(() => undefined)
      const frames = stored && await awaitFrames(stored.key, signal).catch(() => undefined)
      if (frames) return () => (video.value = { ...stored, firstFrame: frames[0] })
      return () => toast(stored ? '上传视频失败,请重新上传' : '上传视频失败')
    })
  }

  return reactive({
    pictures, video, takesPictures, takesVideo, addPictures, addVideo,
    underWay,
    cancel,
    hasTallCover: computed(() => (video.value?.cover?.cropperHeight ?? SQUARE.height) !== SQUARE.height),

    /** As the server takes them with a post. */
    fields: computed(() => ({
      postTypeCode: Number(video.value ? postTypes.video : pictures.value.length ? postTypes.pictures : postTypes.text),
      linkUrl: video.value?.path ?? pictures.value.join(),
      coverPicture: video.value?.cover?.path ?? '',
    })),

    async removePicture(at: number) {
      if (await mayDelete('要删除这张照片吗？')) pictures.value.splice(at, 1)
    },

    async removeVideo() {
      if (await mayDelete('要删除这个视频吗？')) video.value = undefined
    },

    chooseCover() {
      const shown = video.value!
      navigateTo('/page_ugc/coverSelection', { key: shown.key }, { callBack: (cover: Cover) => (shown.cover = cover) })
    },
  })
}

export type Media = ReturnType<typeof useMedia>
