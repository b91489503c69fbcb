import { settings } from '@/config/settings'

/** The receiver is none of the operator's services, so the request carries none of our headers. What it answers is its own affair. */
export async function uploadSignature(picture: string) {
  const bytes = Uint8Array.from(atob(picture.split(',')[1]), sign => sign.charCodeAt(0))
  const body = new FormData()
  body.set('file_signature', new File([bytes], 'signature.png', { type: 'image/png' }))
  body.set('user', 'test')
  const reply = await fetch(settings.tools.signatureUrl, { method: 'POST', body, signal: AbortSignal.timeout(60_000) })
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
}
