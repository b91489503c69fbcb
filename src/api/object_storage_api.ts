import { RequestFailure } from '@/config/verdict'
import type { CosUpload } from './common_api'

/**
 * Sends a file straight to the object storage, with the signature that our server has issued, and resolves with its
 * address. The storage is a stranger, so the request carries none of our headers.
 */
export async function uploadToStorage(file: File, signed: CosUpload, signal?: AbortSignal) {
  const { url, key, policy, signAlgorithm, ak, signTime, keyTime, signature, acl, cosPrefix = '' } = signed
  if (!url || !key) throw new RequestFailure('The signature names no place')
  const fields = {
    key, policy, success_action_status: '200', 'q-sign-algorithm': signAlgorithm, 'q-ak': ak, 'q-sign-time': signTime,
    'q-key-time': keyTime, 'q-signature': signature, acl,
  }
  const body = new FormData()
  for (const [name, value = ''] of Object.entries(fields)) body.append(name, value)
  body.append('file', file) // the storage reads nothing after it

  const { status } = await fetch(url, { method: 'POST', body, signal })
  if (status !== 200 && status !== 204) throw new RequestFailure(`HTTP ${status}`, status)
  return cosPrefix + key
}
