import type { Component } from 'vue'

export type ImportPage = (route: string) => Promise<{ default: Component }>

let importPage: ImportPage
const ready = new Map<string, Component>()

export function usePageCode(source: ImportPage) {
  importPage = source
}

export const readyCode = (route: string) => ready.get(route)

export async function loadCode(route: string) {
  const component = (await importPage(route)).default
  ready.set(route, component)
  return component
}
