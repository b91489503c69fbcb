/*
 * Looks up notes by house name and saves or deletes them. Both changes go through one `send`, so
 * they share its notice and the `changes` handed to `useSending`. Each adds the staff fields when
 * it is called, and gives false without a request if the draft is incomplete or the deletion isn't
 * confirmed.
 */
import { postDeleteServiceNote, postSaveServiceNote } from '@/api/assumed_api'
import { postMemoListApi, type ServiceNote } from '@/api/service_note_api'
import { rowsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useSending } from '@/utils/requests/busy'
import { confirm } from '@/utils/screen/dialog'
import { staffFields } from '@/utils/staff/staff-context'

export const PAGE_SIZE = 20

/**
 * A missing flag becomes NaN and counts as not flagged; "1" and 1 both count.
 */
export const isFlagged = (note: ServiceNote) => Number(note.is_flag) === 1

export const isComplete = (note: ServiceNote) => Boolean(note.serv_name && note.finish_time)

/** The notes whose house has this in its name. */
export async function findNotes(serv_name: string, page: number) {
  // `token` takes just the part before "#", while `tokenObj` still goes along whole.
  const fields = staffFields()
  return rowsOf(await postMemoListApi({
    ...fields, token: fields.tokenObj.split('#')[0], reqType: 'querymemoList', serv_name, startNum: (page - 1) * PAGE_SIZE, pageSize: PAGE_SIZE,
  }))
}

/** `save` and `remove` resolve with whether the server has taken the change. */
export function useNoteChanges(...changes: Parameters<typeof useSending>[0]) {
  const { send } = useSending(changes, { notice: '提交中...' })

  /** Only a new note can be there twice: it is `once`. */
  const change = async (request: () => ReturnType<typeof postSaveServiceNote>, once?: object) =>
    Boolean(await send(request, { success: { status: 's' }, once }))

  async function save(draft: ServiceNote) {
    if (!isComplete(draft)) {
      toast(draft.serv_name ? '请选择完成时间' : '请选择关联房产')
      return false
    }
    const { memo_id, serv_name, finish_time, note = '' } = draft
    // Built once, before sending, so that the request and `once` get the same object. The flag
    // goes out as 0 or 1, whatever form the draft had it in.
    const fields = { ...staffFields(), memo_id, serv_name, finish_time, note, is_flag: Number(isFlagged(draft)) }
    return change(() => postSaveServiceNote(fields), memo_id ? undefined : fields)
  }

  async function remove({ memo_id }: ServiceNote) {
    // Any answer other than "confirm" leaves the note alone.
    if (await confirm({ title: '提示', content: '确定要删除此标签吗' }) !== 'confirm') return false
    return change(() => postDeleteServiceNote({ ...staffFields(), memo_id }))
  }

  return { save, remove }
}
