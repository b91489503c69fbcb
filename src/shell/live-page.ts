import { type Component, type ShallowRef, shallowRef } from 'vue'
import { reportFault } from './faults'
import { formatAddress, type Query } from './query'
import type { RouteOptions } from './routes'

export type BackFrom = 'backbutton' | 'swipe' | 'navigateBack'

export interface PageHooks {
  load: (query: Query) => unknown
  show: () => unknown
  ready: () => unknown
  hide: () => unknown
  unload: () => unknown
  pageScroll: (place: { scrollTop: number }) => unknown
  reachBottom: () => unknown
  pullDownRefresh: () => unknown
  backPress: (press: { from: BackFrom }) => boolean | void
  escape: () => unknown
}
export type HookName = keyof PageHooks

// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Answers = Record<string, (...values: any[]) => unknown>

/** The hooks of one component of a page. It has its own `shown`, so that show and hide always come in pairs. */
export class Member {
  shown = false
  private hooks: { [Name in HookName]?: PageHooks[Name][] } = {}

  add<Name extends HookName>(name: Name, hook: PageHooks[Name]) {
    const list: PageHooks[Name][] = (this.hooks[name] ??= [])
    list.push(hook)
  }

  /** Returns whether one of the hooks answered `true`. */
  run<Name extends HookName>(name: Name, ...values: Parameters<PageHooks[Name]>) {
    return (this.hooks[name] ?? []).reduce((held, hook) => this.call(hook, values) || held, false)
  }

  /** A hook that navigates turns the page back again: the ones after it must not start what nobody would stop. */
  turn(shown: boolean) {
    if (this.shown === shown) return
    this.shown = shown
    for (const hook of this.hooks[shown ? 'show' : 'hide'] ?? []) if (this.shown === shown) this.call(hook)
  }

  /** A hook's error is reported and stops no navigation. */
  private call(hook: PageHooks[HookName], values: unknown[] = []) {
    try {
      return (hook as (...all: unknown[]) => unknown)(...values) === true
    } catch (error) {
      reportFault(error)
      return false
    }
  }
}

let lastId = 0
let acting: LivePage | undefined

/** The page whose delayed step runs right now. */
export const actingPage = () => acting

function actAs(page: LivePage, step: () => unknown) {
  acting = page
  try {
    step()
  } finally {
    acting = undefined
  }
}

/** One opened page, from the navigation call that opens it to the one that ends it. */
export class LivePage {
  readonly id = ++lastId
  readonly address: string
  readonly title: ShallowRef<string>
  readonly code = shallowRef<Component>()
  /** Place in the stack; -1 while it is a tab page that isn't the current one. */
  readonly depth = shallowRef(0)
  readonly covered = shallowRef(false)
  /** False for a page below a transparent one too: it stays in sight, but nobody can use it. */
  readonly onTop = shallowRef(true)
  /** A class for the page's frame, by which a page takes other colours. */
  readonly look = shallowRef('')
  /** Set while its form is on its way: then the form takes no changes. */
  readonly sending = shallowRef(false)
  /** How many sendings its parts have: each has its number, also when the page is opened anew. */
  sendings = 0
  /** Set while a pull-down refresh runs. */
  readonly refreshing = shallowRef(false)
  private scroller: HTMLElement | undefined
  shown = false
  ended = false
  private members = new Set<Member>()
  private timers = new Set<ReturnType<typeof setTimeout>>()

  constructor(
    readonly route: string,
    readonly query: Query,
    readonly options: RouteOptions,
    readonly answers: Answers = {},
  ) {
    this.address = formatAddress(route, query)
    this.title = shallowRef(options.title)
  }

  /** The frame hands over its scroller once it stands in the document. */
  attach(scroller: HTMLElement) {
    this.scroller = scroller
  }

  join(member: Member) {
    if (this.ended) return // its setup has opened another page in its place
    this.members.add(member)
    member.run('load', this.query)
    if (this.shown) member.turn(true)
  }

  /** A component may end before its page does. */
  leave(member: Member) {
    this.members.delete(member)
    member.turn(false)
  }

  turn(shown: boolean) {
    if (this.shown === shown) return
    this.shown = shown
    for (const member of [...this.members]) member.turn(this.shown)
  }

  run<Name extends HookName>(name: Name, ...values: Parameters<PageHooks[Name]>) {
    return [...this.members].reduce((held, member) => member.run(name, ...values) || held, false)
  }

  end() {
    this.ended = true
    this.shown = false
    this.timers.forEach(clearTimeout)
    for (const member of this.members) member.shown = false
    this.run('unload')
  }

  /** The page's components are given up and may be made anew; its place in the stack stays. */
  abandon() {
    this.timers.forEach(clearTimeout)
    for (const member of this.members) member.turn(false)
    this.run('unload')
    this.members.clear()
    this.code.value = undefined
  }

  /** A delayed step. It is dropped when the page has ended; a step back also when another page is on top by then. */
  later = (ms: number, step: () => unknown) => {
    if (this.ended) return () => {}
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      actAs(this, step)
    }, ms)
    this.timers.add(timer)
    return () => {
      clearTimeout(timer)
      this.timers.delete(timer)
    }
  }

  /** Answers the page that opened this one, by the name that it listens to. */
  answer = (name: string, ...values: unknown[]) => {
    this.answers[name]?.(...values)
  }

  setTitle = (text: string) => {
    this.title.value = text
  }

  stopPullDownRefresh = () => {
    this.refreshing.value = false
  }

  /** Scrolls to an offset in px, or to an element of this page. */
  pageScrollTo = (target: number | Element, ms = 300) => {
    const { scroller } = this
    if (!scroller) return
    const top = typeof target === 'number'
      ? target
      : scroller.scrollTop + target.getBoundingClientRect().top - scroller.getBoundingClientRect().top
    scroller.scrollTo({ top, behavior: ms ? 'smooth' : 'instant' })
  }
}
