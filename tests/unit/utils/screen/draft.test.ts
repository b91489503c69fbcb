/*
 * Opens a form with a draft, ends its sign-in or page, and opens it again to see what comes back.
 * A draft belongs to a person, told by phone and not by token, and is handed out once. Sending
 * settles it: a form that was taken drops its draft, while a lost reply keeps it.
 */
import { beforeEach, expect, it } from 'vitest'
import { ref } from 'vue'
import type { StatusReply } from '@/api/replies'
import { post } from '@/config/request'
import { events } from '@/shell/events'
import { useStore } from '@/store'
import { useSending } from '@/utils/requests/busy'
import { useDraft } from '@/utils/screen/draft'
import { onPage } from '#unit/in-page.ts'
import { newNetwork, reply } from '#unit/network.ts'

beforeEach(() => {
  newNetwork()
  sessionStorage.clear()
  signIn('first')
})

const signIn = (accessToken: string, phone = '1') => useStore().$patch({ accessToken, userInfo: { phone } })

/** A form whose note says what is stored. */
const openForm = (stored = '') => onPage(() => {
  const [note, remark] = [ref(stored), ref('')]
  useDraft({ note, remark })
  return { note, remark, ...useSending([]) }
})
const request = () => post<StatusReply>('/x')

it('brings what was changed back to the same person, once, over what is stored by now', () => {
  // Only remark is changed. The note still equals what was stored, so later the stored new wins
  // over old.
  openForm('old').remark.value = 'half a sentence'
  events.emit('signOut')
  signIn('other', '2')
  // The other person gets nothing, and looking must not use up the draft either.
  expect(openForm().remark.value).toBe('')
  signIn('second')
  const { note, remark } = openForm('new')
  expect([note.value, remark.value]).toEqual(['new', 'half a sentence'])
  expect(openForm().remark.value).toBe('')
})

// Only a send with once stands for the form itself; any other success on the page leaves the
// unsent text alone.
it.each([
  ['gone', 'the form itself was taken', { once: 'x' }, ''],
  ['kept', 'something else on the page was taken', {}, 'half a sentence'],
])('is %s once %s', async (_, __, form, left) => {
  const { remark, send } = openForm()
  remark.value = 'half a sentence'
  reply({ status: 's' })
  await send(request, { success: { status: 's' }, ...form })
  events.emit('signOut')
  expect(openForm().remark.value).toBe(left)
})

it('waits, as it was left, for whoever looks elsewhere what came of a lost reply, unless the next one has come', async () => {
  async function loseReply() {
    const form = openForm()
    const submit = () => form.send(request, { success: { status: 's' } })
    form.remark.value = 'half a sentence'
    // The reply is lost, so the text may or may not have arrived.
    reply({}, 500)
    await submit()
    return { ...form, submit }
  }
  const { remark, page } = await loseReply()
  // Edited after the lost send: the draft has to hold the text as it was when the page ended, not
  // as it was sent.
  remark.value = 'a sentence'
  page.end()
  expect(openForm().remark.value).toBe('a sentence')

  const again = await loseReply()
  reply({ status: 's' })
  // The second send from the same form is taken, which settles the lost one, so ending the page
  // leaves no draft.
  await again.submit()
  again.page.end()
  expect(openForm().remark.value).toBe('')
})
