import { vi } from 'vitest'
import { feedback } from '@/shell/feedback'

/** The server's side of a unit test. A request that no `reply` waits for is answered with an empty record. */
export const network = vi.fn<typeof fetch>()

/** Answers the next request. */
export const reply = (body: unknown, status = 200) =>
  network.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

export const GATEWAY_PAGE = '<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Transitional//EN">'

/** Holds the next request back; the returned function answers it. */
export function slowReply() {
  let answer!: (response: Response) => void
  network.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  return (body: unknown) => answer(new Response(JSON.stringify(body)))
}

/** For `beforeEach`: a server without a memory, a phone that nobody has used, and no log. */
export function newNetwork() {
  network.mockReset().mockImplementation(async () => new Response('{}'))
  vi.stubGlobal('fetch', network)
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  localStorage.clear()
  feedback.toast = ''
}
