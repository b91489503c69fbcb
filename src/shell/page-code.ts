import type { Component } from 'vue'

export type ImportPage = (route: string) => Promise<{ default: Component }>

let importPage: ImportPage
const ready = new Map<string, Component>()

export function usePageCode(source: ImportPage) {
  importPage = source
}

type Hold = (route: string) => Promise<unknown> | undefined

/** What a page waits for beside its code before it opens. */
export let pageHold: Hold = () => undefined

/** For what pages read as they open, such as who is signed in. */
export function holdPages(hold: Hold) {
  pageHold = hold
}

export const readyCode = (route: string) => ready.get(route)

export async function loadCode(route: string) {
  const component = (await importPage(route)).default
  ready.set(route, component)
  return component
}
