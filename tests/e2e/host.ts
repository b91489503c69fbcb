import type { Page } from '@playwright/test'
import { expect, onTop, test, top, view } from './app'

// A host app around our web pages. Its bridge is there before our code runs, and it opens every page in a window of its own.

interface HostWindow {
  asked: [method: string, values: object][]
}

/** Whoever has signed in to our web pages in the host's browser before. */
export const stranger = { token: 'token-of-a-stranger', service_id: 987_654 }

/** From now on a host app is around each page. It knows its person and an estate. Returns the person's token. */
export async function enterHost(page: Page, as: string, estate = '561') {
  const { token, user } = await view(page, `session?as=${as}`)
  const person = typeof user === 'string' ? { token, ...JSON.parse(user)[0] } : user
  const answers = {
    getToken: `${person.token}#11`, getService: estate, getServiceName: '云杉里', getUserType: '40',
    getSystem_user_id: String(person.system_user_id), getStaff_name: person.staff_name, getCust: JSON.stringify({ cust_id: person.cust_id }),
  }
  await page.context().addInitScript(([given, other]: readonly [Record<string, string | undefined>, typeof stranger]) => {
    if (location.protocol === 'about:') return
    const asked: HostWindow['asked'] = []
    const call = (method: string, values: string) => {
      asked.push([method, JSON.parse(values)])
      return given[method] ?? ''
    }
    Object.assign(window, { asked, _dsbridge: { call } })
    for (const app of ['manager', 'vaziv']) {
      localStorage[`web.${app}.accessToken`] = JSON.stringify(other.token)
      localStorage[`web.${app}.project`] = JSON.stringify({ service_id: other.service_id })
      localStorage[`web.${app}.userInfo`] = JSON.stringify({ project: { service_id: other.service_id } })
    }
  }, [answers, stranger] as const)
  return person.token as string
}

/** Opens an address as a host does: no page lies before it. `page` is still blank, or the new window would be half its own. */
export async function openInHost(page: Page, address: string, app = 'manager') {
  const [opened] = await Promise.all([
    page.waitForEvent('popup'),
    page.evaluate(url => void window.open(url), `${test.info().project.use.baseURL}/tq-vaziv/?app=${app}#${address}`),
  ])
  await onTop(opened, address)
  await expect(top(opened)).toHaveAttribute('aria-busy', 'false')
  return opened
}

/** With which values the host was asked for something, oldest first. */
export const heard = (page: Page, method: string) =>
  page.evaluate(wanted => (window as unknown as HostWindow).asked.filter(([name]) => name === wanted).map(([, values]) => values), method)
