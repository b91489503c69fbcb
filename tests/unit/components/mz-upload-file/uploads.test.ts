import { createApp, defineComponent, h, nextTick, ref, type RenderFunction } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import DayPicker from '@/components/forms/day-picker.vue'
import MzPopupList from '@/components/mz-popup-list/mz-popup-list.vue'
import PvUploadFile from '@/components/mz-upload-file/pv-upload-file.vue'
import PvUpload from '@/components/mz-upload-file/pv-upload.vue'
import { type FileRecord, useUploads } from '@/components/mz-upload-file/uploads'
import { Refusal } from '@/config/verdict'
import { device } from '@/shell/device'
import { asked, feedback } from '@/shell/feedback'
import { LivePage } from '@/shell/live-page'
import { native } from '@/shell/native'
import { pageKey } from '@/shell/page'
import { storage } from '@/shell/storage'
import { chooseMedia } from '@/utils/phone/choose-media'
import { newNetwork, reply } from '#unit/network.ts'

function mount(setup: () => RenderFunction) {
  document.body.innerHTML = '<div id="app"></div>'
  createApp(defineComponent(setup)).provide(pageKey, new LivePage('area/form', {}, { title: '' })).mount('#app')
}

/** Steps that a test finishes by name, in whatever order. */
function handwork<Result>() {
  const open = new Map<string, { done: (result: Result) => void, fail: (error: Error) => void }>()
  return {
    names: () => [...open.keys()].join(''),
    start: ({ name }: File) => new Promise<Result>((done, fail) => open.set(name, { done, fail })),
    async end(name: string, result: Result | Error) {
      const { done, fail } = open.get(name)!
      open.delete(name)
      if (result instanceof Error) fail(result)
      else done(result)
      for (let turn = 0; turn < 8; turn++) await nextTick()
    },
  }
}

const files = (names: string) => [...names].map(name => new File([name], name))

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  feedback.toast = ''
})

test('pictures keep their order, whatever arrives first, fails, or can\'t be made smaller', async () => {
  const list = ref<FileRecord[]>([{ filePath: 'a' }])
  const packing = handwork<File>()
  const sending = handwork<FileRecord>()
  let uploader!: ReturnType<typeof useUploads>
  mount(() => {
    uploader = useUploads(list, { name: '图片', pack: packing.start, send: sending.start })
    return () => ''
  })
  const paths = () => list.value.map(record => record.filePath).join('')

  uploader.add(files('bcd'))
  expect(packing.names()).toBe('bc')
  await packing.end('b', new Error('HEIC'))
  await packing.end('c', new File([''], 'c'))
  await packing.end('d', new File([''], 'd'))
  expect(sending.names()).toBe('bcd')
  await sending.end('d', { filePath: 'd' })
  await sending.end('c', new Refusal())
  expect([paths(), feedback.toast, uploader.ready(), feedback.toast]).toEqual(['ad', '上传失败', false, '图片上传中，请稍等'])
  await sending.end('b', { filePath: 'b' })
  expect([paths(), uploader.ready(), feedback.toast]).toEqual(['abd', false, '有图片上传失败，请重试或删除'])

  void uploader.retry(uploader.uploads.value[2])
  await sending.end('c', { filePath: 'c' })
  expect([paths(), uploader.ready()]).toEqual(['abcd', true])
  uploader.remove(uploader.uploads.value[0])
  await nextTick()
  expect(paths()).toBe('bcd')

  list.value = []
  await nextTick()
  expect(uploader.uploads.value).toEqual([])
})

test('the document list takes every record of a reply, and leaves the photos\' list in storage alone', async () => {
  newNetwork()
  const documents = ref<FileRecord[]>([{ fileName: '旧.pdf', filePath: 'old' }])
  const photos = ref<FileRecord[]>([])
  mount(() => () => [
    h(PvUpload, { modelValue: photos.value }),
    h(PvUploadFile, { modelValue: documents.value, 'onUpdate:modelValue': list => (documents.value = list) }),
  ])
  const tap = async (label: string) => {
    document.querySelector<HTMLElement>(`[aria-label=${label}]`)!.click()
    await nextTick()
  }
  expect(document.querySelector('article')!.textContent).toBe('旧.pdf')
  photos.value.push({ filePath: 'a.png' })
  await tap('删除附件')

  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: files('xyz') })
    this.dispatchEvent(new Event('change'))
  })
  reply({ status: 200, result: { fileInfoList: [{ filePath: '1' }, { filePath: '2' }] } })
  await tap('添加附件')
  await vi.waitFor(() => expect(documents.value).toEqual(['1', '2'].map(filePath => ({ filePath, fileName: 'x', fileSize: 1 }))))
  expect([storage.get('uploadSuccess'), feedback.toast]).toEqual([[{ filePath: 'a.png' }], '最多还能添加1个，其余2个未添加'])
})

test('the choice is offered again where the permission question has outlasted the tap', async () => {
  const userActivation = { isActive: true }
  vi.stubGlobal('navigator', { userActivation })
  device.platform = 'android'
  vi.spyOn(native, 'requestPermission').mockImplementation(async () => {
    userActivation.isActive = false
    return { result: 1 }
  })
  const picker = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {}).mockClear()

  void chooseMedia({ sourceType: ['album'], explain: true })
  await vi.waitFor(() => expect(asked.value).toMatchObject({ items: ['从相册中选择'] }))
  expect(picker).not.toHaveBeenCalled()
  userActivation.isActive = true
  asked.value!.answer(0 as never)
  await vi.waitFor(() => expect(picker).toHaveBeenCalledOnce())
  vi.unstubAllGlobals()
})

test('a popup list reports on confirmation only, and leaves the page\'s selection alone', async () => {
  const list = ['水', '电'].map(name => ({ name, value: [{ name: `${name}一` }, { name: `${name}二` }] }))
  const selectIndex = [0, 1]
  const show = ref(false)
  const sure = vi.fn()
  mount(() => () => h(MzPopupList, { list, selectIndex, levelsNum: 2, show: show.value, 'onUpdate:show': open => (show.value = open), onSure: sure }))
  async function tap(...texts: string[]) {
    for (const text of texts) {
      [...document.querySelectorAll<HTMLElement>('button, li')].find(one => one.textContent === text)!.click()
      await nextTick()
      await nextTick()
    }
  }
  const open = async () => {
    show.value = true
    await nextTick()
    await nextTick()
  }

  await open()
  await tap('电', '取消')
  expect([show.value, sure.mock.calls, selectIndex]).toEqual([false, [], [0, 1]])
  await open()
  await tap('确认')
  await open()
  await tap('电', '电一', '确认')
  expect(sure.mock.calls).toEqual([[[0, 1]], [[1, 0]]])
  expect([show.value, selectIndex]).toEqual([false, [0, 1]])
})

test.each([
  ['2026-03-05', '2026-03-05'],
  ['2025-12-31', '2026-01-02'],
])('a day picker that is to open at %s confirms %s', async (start, confirmed) => {
  vi.useFakeTimers({ now: new Date(2026, 0, 2), toFake: ['Date'] })
  const show = ref(false)
  const confirm = vi.fn()
  mount(() => () => h(DayPicker, { title: '日期', start, earliest: new Date(2026, 0, 1), show: show.value, onConfirm: confirm }))
  show.value = true
  for (let turn = 0; turn < 4; turn++) await nextTick()
  document.querySelector<HTMLElement>('.van-picker__confirm')!.click()
  await nextTick()
  expect(confirm).toHaveBeenCalledWith(confirmed)
  vi.useRealTimers()
})
