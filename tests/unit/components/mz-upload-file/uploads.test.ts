/*
 * Tests the upload helper with hand-driven steps, then the document list through its component and
 * a mocked reply. A file is packed, then sent, and its record joins the list at the place where
 * the file was added, whatever finishes first. Records already in the list count as uploads too.
 */
import { h, nextTick, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import PvUploadFile from '@/components/mz-upload-file/pv-upload-file.vue'
import PvUpload from '@/components/mz-upload-file/pv-upload.vue'
import { type FileRecord, useUploads } from '@/components/mz-upload-file/uploads'
import { Refusal } from '@/config/verdict'
import { feedback } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import { mount } from '#unit/in-page.ts'
import { newNetwork, reply } from '#unit/network.ts'

/** Steps that a test finishes by name, in whatever order. */
function handwork<Result>() {
  const open = new Map<string, { done: (result: Result) => void, fail: (error: Error) => void }>()
  return {
    names: () => [...open.keys()].join(''),
    start: ({ name }: File) => new Promise<Result>((done, fail) => open.set(name, { done, fail })),
    async end(name: string, result: Result | Error) {
      const { done, fail } = open.get(name)!
      // Taken out before it settles, so names() lists only the steps that are still open.
      open.delete(name)
      if (result instanceof Error) fail(result)
      else done(result)
      // Settling passes through several promises and a render before the list changes, hence
      // several turns.
      for (let turn = 0; turn < 8; turn++) await nextTick()
    },
  }
}

/**
 * One file for each letter, with the letter as its content, so its size is 1.
 */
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
  // Two files are packed at a time; d waits until one of them is done.
  expect(packing.names()).toBe('bc')
  // A picture that can't be packed is sent all the same, as b among the names below shows.
  await packing.end('b', new Error('HEIC'))
  await packing.end('c', new File([''], 'c'))
  await packing.end('d', new File([''], 'd'))
  expect(sending.names()).toBe('bcd')
  await sending.end('d', { filePath: 'd' })
  await sending.end('c', new Refusal())
  // The entries are evaluated from left to right: the first toast is the one from c's failure, the
  // second the one that ready() puts up because b is still on its way.
  expect([paths(), feedback.toast, uploader.ready(), feedback.toast]).toEqual(['ad', '上传失败', false, '图片上传中，请稍等'])
  await sending.end('b', { filePath: 'b' })
  expect([paths(), uploader.ready(), feedback.toast]).toEqual(['abd', false, '有图片上传失败，请重试或删除'])

  // Entry 2 is c, after a and b. Its record then goes between b and d, not to the end.
  void uploader.retry(uploader.uploads.value[2])
  await sending.end('c', { filePath: 'c' })
  expect([paths(), uploader.ready()]).toEqual(['abcd', true])
  uploader.remove(uploader.uploads.value[0])
  await nextTick()
  expect(paths()).toBe('bcd')

  // A list emptied from outside empties the uploads as well.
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
  // The list is changed in place and not replaced, and the photo must still reach storage.
  photos.value.push({ filePath: 'a.png' })
  await tap('删除附件')

  // Takes the place of the system's file chooser: a click on the input yields three files at once.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: files('xyz') })
    this.dispatchEvent(new Event('change'))
  })
  reply({ status: 200, result: { fileInfoList: [{ filePath: '1' }, { filePath: '2' }] } })
  await tap('添加附件')
  // One file is sent and two records come back. Both are kept, and both take the name x and the
  // size 1 from that file.
  await vi.waitFor(() => expect(documents.value).toEqual(['1', '2'].map(filePath => ({ filePath, fileName: 'x', fileSize: 1 }))))
  expect([storage.get('uploadSuccess'), feedback.toast]).toEqual([[{ filePath: 'a.png' }], '最多还能添加1个，其余2个未添加'])
})
