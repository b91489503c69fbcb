import type { Component } from 'vue'

type Load = () => Promise<{ default: Component }>

let sources: (route: string) => Load | undefined = () => undefined
let unbuilt: Load
const ready = new Map<string, Component>()

export function usePageCode(find: typeof sources, placeholder: Load) {
  sources = find
  unbuilt = placeholder
}

export const readyCode = (route: string) => ready.get(route)

export async function loadCode(route: string) {
  const component = (await (sources(route) ?? unbuilt)()).default
  ready.set(route, component)
  return component
}
