/*
 * Runs the whole shell with a small route table and follows it through one shared log. Each page
 * made by `page` writes its lifecycle steps there, and `opened` keeps its handle, so tests can act
 * as that page later. Navigation calls change the stack at once, while new pages load and render
 * over the following ticks. That is why many checks come in two parts, before and after `settled`.
 * Every test starts from a relaunched home page and an empty log.
 */
import { type Component, defineComponent, h, nextTick, ref } from 'vue'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { startShell } from '@/shell'
import { navigateBack, navigateTo, pages, pressBack, redirectTo, reLaunch, switchTab, turnApp } from '@/shell/navigation'
import { onBackPress, onHide, onLoad, onReady, onShow, onUnload, type LivePage, usePage } from '@/shell/page'
import { parseAddress } from '@/shell/query'
import { readRoutes } from '@/shell/routes'

let log: string[] = []
/** The page that was opened last under each route. */
const opened: Record<string, LivePage> = {}
const backPress = vi.fn()

const page = (name: string) => defineComponent(() => {
  const self = usePage()
  // A second page of the same route replaces the first here; the first lives on in the stack.
  opened[name] = self
  onReady(() => log.push(`${name} ready`))
  onShow(() => log.push(`${name} show`))
  onLoad(async query => {
    log.push(`${name} load ${JSON.stringify(query)}`)
    await new Promise(() => {}) // a load that waits holds nothing up
  })
  onHide(() => log.push(`${name} hide`))
  onUnload(() => log.push(`${name} unload`))
  // Only the form listens to the back key, so the other pages show the plain behaviour.
  if (name === 'form') onBackPress(backPress)
  return () => {
    log.push(`${name} render`)
    return h('p', name)
  }
})

/** Shows itself only to let in a component that polls, or leads on at once. */
const polls = ref(true)
let leadsOn = false
const Poll = defineComponent(() => {
  onShow(() => log.push('poll starts'))
  onHide(() => log.push('poll stops'))
  return () => 'poll'
})
const Gate = defineComponent(() => {
  // Registered before the logging hook, so the tests can see whether later hooks still run once
  // this one has led on.
  onShow(() => leadsOn && navigateTo('/area/list'))
  onShow(() => log.push('gate show'))
  return () => polls.value && h(Poll)
})

let breaks = true
/**
 * While `breaks` is true, reading an item of undefined throws in the middle of rendering.
 */
const Broken = { render: () => breaks ? (undefined as never as string[])[0] : 'whole again' }

const special: Record<string, Component> = { 'area/gate': Gate, 'area/broken': Broken }

/**
 * Types only: it lets the navigation functions accept the made-up routes below.
 */
declare module '@/shell/navigation' {
  interface KnownRoutes extends Record<`area/${string}`, true> {}
}

const routes = readRoutes({
  area: {
    home: { title: '', tab: true }, mine: { title: '', tab: true }, dialog: { title: '', overlay: true }, list: '', form: '', gate: '', broken: '',
  },
})

async function settled() {
  // Page code arrives through a promise and rendering takes further ticks, so one tick is not
  // enough.
  for (let turn = 0; turn < 4; turn++) await nextTick()
}

beforeAll(() => {
  document.body.innerHTML = '<div id="app"></div>'
  const code = async (route: string) => ({ default: special[route] ?? page(route.replace('area/', '')) })
  // The title bar renders nothing, so a frame's text is that of its page alone.
  startShell({ routes, pageCode: code, titleBar: { render: () => null }, noPage: { render: () => null } }).mount('#app')
})

// The shell is mounted once for all tests, so timers, foreground and stack are put back here. The
// log is emptied last, because the relaunch writes to it too.
beforeEach(async () => {
  vi.useRealTimers()
  turnApp(true)
  reLaunch('/area/home')
  await settled()
  backPress.mockReset()
  log = []
})

test('a page loads, shows, renders and is ready, in this order; the page below hides before the call returns', async () => {
  navigateTo('/area/list', { id: 7 })
  // Checked without waiting: the page below has already hidden although the new one has not
  // loaded.
  expect(log).toEqual(['home hide'])
  await settled()
  expect(log).toEqual(['home hide', 'list load {"id":"7"}', 'list show', 'list render', 'list ready'])
  log = []
  navigateBack()
  expect(log).toEqual(['list unload', 'home show'])
})

test('a query arrives unchanged, whatever it holds', async () => {
  // Each value arrives as text: 0 as '0', the list as JSON. Null and undefined leave no key, while
  // the empty text keeps its own.
  const values = { text: '100% & "a+b"=c？#/你好', list: [1, { a: '&' }], zero: 0, off: false, empty: '', none: null, missing: undefined }
  navigateTo('/area/list', values)
  await settled()
  const { query, address } = opened.list
  expect(query).toEqual({ text: values.text, list: JSON.stringify(values.list), zero: '0', off: 'false', empty: '' })
  expect(parseAddress(address)).toEqual({ route: 'area/list', query })
})

test('live pages of one route are apart, and each answers its own opener, also after it has gone', async () => {
  const answers: string[] = []
  for (const name of ['first', 'second']) {
    // Both listeners have the same name, so only the link between a page and its opener can tell
    // them apart.
    navigateTo('/area/list', { name }, { callBack: (choice: string) => answers.push(`${name}: ${choice}`) })
    await settled()
  }
  // The handle of the second page, which the step back below ends before it answers.
  const { list } = opened
  expect(pages().map(({ route }) => route)).toEqual(['area/home', 'area/list', 'area/list'])
  navigateBack()
  list.answer('callBack', 'late')
  list.answer('nobody listens')
  expect(answers).toEqual(['second: late'])
})

test('tab pages stay alive and end the pages above them; a relaunch ends every page', async () => {
  navigateTo('/area/list')
  switchTab('/area/mine')
  await settled()
  log = []
  switchTab('/area/home')
  await settled()
  // No load or render appears: home was kept alive under the other tab.
  expect(log).toEqual(['mine hide', 'home show'])
  log = []
  reLaunch('/area/form')
  // Sorted, as the order in which the tabs end is left open. The form has not logged yet, because
  // its code is still loading.
  expect(log.sort()).toEqual(['home unload', 'mine unload'])
  expect(pages()).toHaveLength(1)
})

test('what the table does not allow opens nothing', () => {
  // In turn: an unknown route, two ways to open a tab page without `switchTab`, `switchTab` to a
  // page that is no tab, and a step back from the only page.
  expect([navigateTo('/area/unknown'), navigateTo('/area/mine'), redirectTo('/area/mine'), switchTab('/area/list'), navigateBack()])
    .toEqual([false, false, false, false, false])
  expect(pages()).toHaveLength(1)
  expect(log).toEqual([])
})

test('a dialog page covers nothing', async () => {
  navigateTo('/area/dialog')
  await settled()
  navigateBack()
  expect(log.filter(line => line.startsWith('home'))).toEqual([])
})

test('a page can hold the back key back, and knows it from a step made by code', async () => {
  navigateTo('/area/form')
  await settled()
  // A truthy answer holds the step back. `pressBack` still returns true, as the key was dealt
  // with, while `navigateBack` comes with another `from` and passes.
  backPress.mockImplementation(({ from }) => from === 'backbutton')
  expect(pressBack()).toBe(true)
  expect(pages()).toHaveLength(2)
  expect(navigateBack()).toBe(true)
  expect(pages()).toHaveLength(1)
})

test('a delayed step ends with its page, and a delayed step back leaves another page alone', async () => {
  // Vue's ticks rest on promises, which the fake timers leave running, so `settled` still works.
  vi.useFakeTimers()
  const late = vi.fn()
  navigateTo('/area/list')
  await settled()
  opened.list.later(100, late)
  navigateBack()
  navigateTo('/area/form')
  await settled()
  // At 100 ms the form lies under a list, so its step back does nothing. At 150 ms its relaunch
  // goes through all the same. The two advances stop at 120 and 170 ms, one after each.
  opened.form.later(100, () => navigateBack())
  opened.form.later(150, () => reLaunch('/area/home'))
  navigateTo('/area/list')
  vi.advanceTimersByTime(120)
  expect(late).not.toHaveBeenCalled()
  expect(pages()).toHaveLength(3)
  vi.advanceTimersByTime(50)
  expect(pages()).toHaveLength(1)
})

test('hide and show run when the app goes to the background and returns, for the page on show only', async () => {
  navigateTo('/area/list')
  await settled()
  log = []
  turnApp(false)
  turnApp(true)
  expect(log).toEqual(['list hide', 'list show'])
})

test('a component that ends before its page hides, and a page that leads on at once starts nothing', async () => {
  navigateTo('/area/gate')
  await settled()
  // Takes the component away while its page is still on show; it must stop then, and not again
  // later.
  polls.value = false
  await settled()
  expect(log.filter(line => line.startsWith('poll'))).toEqual(['poll starts', 'poll stops'])
  // The gate is left and opened anew, so that it leads on during its very first show.
  polls.value = leadsOn = true
  navigateBack()
  await settled()
  log = []
  navigateTo('/area/gate')
  await settled()
  // Set back before the check, so a failure here would not lead later tests astray.
  leadsOn = false
  expect(log.filter(line => /poll|gate/.test(line))).toEqual([])
})

test('a page that breaks while it opens has a way back and can be tried again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  navigateTo('/area/broken')
  await settled()
  const frame = document.querySelector('[data-route="area/broken"]')!
  // Mended before the click, so that the retry renders the page whole.
  breaks = false
  frame.querySelector<HTMLElement>('.retry')!.click()
  await settled()
  expect(frame.textContent).toBe('whole again')
})
