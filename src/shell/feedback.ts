import { shallowReactive, shallowRef } from 'vue'

export interface ModalOptions {
  title?: string
  content?: string
  /** For a content of several paragraphs or numbered steps, which reads badly when centred. */
  alignLeft?: boolean
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
}

export interface SheetOptions {
  title?: string
  /** Its choices delete something, and are red. */
  danger?: boolean
  /** A tap beside it leaves it open. */
  firm?: boolean
}

type Asked =
  | { kind: 'modal', options: ModalOptions, answer: (confirmed: boolean) => void }
  | { kind: 'sheet', items: string[], options: SheetOptions, answer: (index: number) => void }
  | { kind: 'preview', images: string[], index: number, save?: (index: number) => unknown, answer: () => void }

/** What lies over all pages. It belongs to the app: a page that ends takes none of it along. */
export const feedback = shallowReactive({ toast: '', loading: '' })
export const asked = shallowRef<Asked>()

let toastTimer: ReturnType<typeof setTimeout> | undefined

export function hideToast() {
  feedback.toast = ''
}

/** A short message. An empty text shows nothing. */
export function toast(text: string | undefined | null, ms = 2000) {
  if (!text) return
  clearTimeout(toastTimer)
  feedback.toast = text
  toastTimer = setTimeout(() => (feedback.toast = ''), ms)
}

let signs: { text: string }[] = []

function setSigns(shown: typeof signs) {
  signs = shown
  feedback.loading = signs.at(-1)?.text ?? ''
}

/** Covers the app until the returned function is called, and every other caller has called its own. */
export function showLoading(text = '加载中...') {
  const sign = { text }
  setSigns([...signs, sign])
  return () => setSigns(signs.filter(other => other !== sign))
}

/** For when all pages end at once. */
export const hideAllLoading = () => setSigns([])

/**
 * What had the focus when the last question came: the page below it is out of use, and loses the focus, before the dialog is there.
 * A question in place of another one keeps it.
 */
export let opener: Element | null = null

function ask<Value>(dismissed: Value, question: (answer: (value: Value) => void) => Asked) {
  if (!dismissAsked()) opener = document.activeElement
  return new Promise<Value>(resolve => {
    const current = question(value => {
      if (asked.value === current) asked.value = undefined
      resolve(value)
    })
    dismiss = () => current.answer(dismissed as never)
    asked.value = current
  })
}

let dismiss = () => {}

/** Closes what is asked, as the back key does. Returns whether there was anything. */
export function dismissAsked() {
  if (!asked.value) return false
  dismiss()
  return true
}

/** A question over the app; resolves true when it was confirmed. */
export function showModal(options: ModalOptions) {
  hideToast() // an older message would lie on the question
  return ask(false, answer => ({ kind: 'modal', options, answer }))
}

/** Choices from the bottom; resolves the chosen position, or -1. */
export const showActionSheet = (items: string[], options: SheetOptions = {}) => ask(-1, answer => ({ kind: 'sheet', items, options, answer }))

/** Pictures over the whole screen. With `save` a long press offers to save the one on show. */
export function previewImage(images: string[], index = 0, save?: (index: number) => unknown) {
  if (images.length) void ask(undefined, answer => ({ kind: 'preview', images, index, save, answer: () => answer(undefined) }))
}
