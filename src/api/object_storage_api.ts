import { sentName } from '@/config/request'
import { RequestFailure } from '@/config/verdict'
import type { CosUpload } from './common_api'

const STALLED_MS = 60_000

/** Resolves with the reply's status, 0 without one. It ends where nothing moves for a minute. */
function send(url: string, body: FormData, signal: AbortSignal) {
  return new Promise<number>(resolve => {
    const xhr = new XMLHttpRequest()
    let stalled: ReturnType<typeof setTimeout> | undefined
    const move = () => {
      clearTimeout(stalled)
      stalled = setTimeout(() => xhr.abort(), STALLED_MS)
    }
    xhr.upload.onprogress = move
    xhr.onloadend = () => {
      clearTimeout(stalled)
      resolve(xhr.status)
    }
    signal.addEventListener('abort', () => xhr.abort())
    xhr.open('POST', url)
    xhr.send(body)
    move()
  })
}

/**
 * Sends a file straight to the object storage, with the signature that our server has issued, and resolves with its
 * address. The storage is a stranger, so the request carries none of our headers.
 */
export async function uploadToStorage(file: File, signed: CosUpload, signal: AbortSignal) {
  const { url, key, policy, signAlgorithm, ak, signTime, keyTime, signature, acl, cosPrefix = '' } = signed
  if (!url || !key) throw new RequestFailure('The signature names no place')
  const fields = {
    key, policy, success_action_status: '200', 'q-sign-algorithm': signAlgorithm, 'q-ak': ak, 'q-sign-time': signTime,
    'q-key-time': keyTime, 'q-signature': signature, acl,
  }
  const body = new FormData()
  for (const [name, value = ''] of Object.entries(fields)) body.append(name, value)
  body.append('file', file, sentName(file)) // the storage reads nothing after it

  signal.throwIfAborted()
  // The native shell's own requests would hold a whole video in memory, as text. The web view's may not read this reply: whether the video is
  // there, its frames tell.
  const status = window.CapacitorWebFetch
    ? await window.CapacitorWebFetch(url, { method: 'POST', mode: 'no-cors', body, signal }).then(() => 200)
    : await send(url, body, signal)
  if (status !== 200 && status !== 204) throw new RequestFailure(`HTTP ${status}`, status)
  return cosPrefix + key
}
