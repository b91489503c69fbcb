import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'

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

/** A part whose code loads when it's first shown. A file that gets lost on the way is fetched until it comes. */
export const defineLatePart = <Part extends Component>(loader: AsyncComponentLoader<Part>) =>
  defineAsyncComponent({ loader, onError: (_, retry) => void setTimeout(retry, 3000) })
