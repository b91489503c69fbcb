import type { Page, Request } from '@playwright/test'
import { routes } from '../../src/routes.ts'
import { control, demoQuery, expect, onTop, saveData, test, withSignIn } from './app'
import { findBarriers } from './barriers'
import { addressOf, covers, type Visit, visitOf, visits } from './every-page'

type Meant = Pick<Visit, 'bare' | 'waits'>

/** Runs in the browser: what is wrong with the page on show, once two frames have been drawn. */
async function findFlaws({ bare, waits }: Meant) {
  await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))
  const scroller = [...document.querySelectorAll('.frame:not(.covered) > .scroller')].at(-1)
  if (!scroller) return ['no page']

  function inSight(element: Element) {
    const { width, height, top, left, right } = element.getBoundingClientRect()
    return width > 0 && height > 0 && top < innerHeight && left < innerWidth && right > 0 && element.checkVisibility({ visibilityProperty: true })
  }
  const shows = (element: Element) => element.matches('img, svg, canvas, video, iframe, input, textarea')
    || [...element.childNodes].some(node => node instanceof Text && node.data.trim())
    || getComputedStyle(element).backgroundImage.includes('url(')
  const isLoadingSign = (element: Element) =>
    element.matches('#app > .loading, .van-loading, [role=status].waiting, [aria-label=网页加载中]')

  const content = [...scroller.querySelectorAll(':not(.nav-bar, .nav-bar *)')]
  return [
    scroller.querySelector(':scope > .retry')?.textContent,
    /.{0,9}(\b(undefined|null|NaN)\b|\[object ).{0,9}/.exec((scroller as HTMLElement).innerText)?.[0],
    !bare && !content.some(one => inSight(one) && shows(one)) && 'nothing below the title bar',
    !waits && [...document.querySelectorAll('#app *')].some(one => isLoadingSign(one) && inSight(one)) && 'a loading sign is left',
    scroller.scrollWidth > scroller.clientWidth + 1 && `${scroller.scrollWidth} px wide`,
    ...[...scroller.querySelectorAll('img')]
      .filter(one => one.getAttribute('src') && one.complete && !one.naturalWidth && one.checkVisibility())
      .map(one => `broken picture: ${one.src}`),
  ].filter(Boolean)
}

/** Returns a function that names the flaws of the page on show. It judges only while no request is under way. */
function inspector(page: Page, meant: Meant) {
  const underWay = new Set<Request>()
  let started = 0
  page.on('request', request => {
    if (request.resourceType() === 'media') return // a video is never through
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) underWay.clear()
    underWay.add(request)
    started++
  })
  page.on('requestfinished', request => underWay.delete(request))
  page.on('requestfailed', request => underWay.delete(request))

  return async () => {
    if (underWay.size) return [...underWay].map(request => `waits for ${request.url()}`)
    const before = started
    const flaws = await page.evaluate(findFlaws, meant)
    return started === before ? flaws : ['keeps asking']
  }
}

/** A link opens the pages that are meant for it; the demo's start opens the others, with no tab below them. */
const urlOf = (start: Visit['start'], route: string, address: string, as: string) =>
  (start === 'web' && routes.get(route)!.web === true
    ? `/tq-vaziv/${demoQuery('', as)}#${address}`
    : `${start === 'web' ? '/tq-vaziv/' : '/'}${demoQuery(address, as)}&alone`)

for (const route of routes.keys()) {
  test(route, async ({ page }) => {
    const { start, as = '', signedLink, leadsOn, bare, waits } = visitOf(route)
    const plain = await addressOf(page, route)
    const address = signedLink && as ? await withSignIn(page, plain, as) : plain
    const flaws = inspector(page, { bare, waits })
    const isSound = (when: string) => expect.poll(flaws, { message: when, intervals: [50] }).toEqual([])

    await saveData(page) // on a busy machine a tab would go on fetching pages for longer than this test waits for quiet
    await page.goto(urlOf(start, route, address, signedLink ? '' : as))
    await isSound('as it is')
    if (!leadsOn) {
      await onTop(page, route)
      expect(await findBarriers(page), 'for whoever sees little, or uses a keyboard or a screen reader').toEqual([])
    }

    /** The app runs by now: to open the page in it once more takes a tenth of the first time. */
    async function staysSound(when: string, trouble: string, fields?: object) {
      await control(page, trouble, fields)
      await page.evaluate(asked => window.standins!.reLaunch(asked), address)
      await isSound(when)
    }
    await staysSound('with a null row in every list', 'damage', { kind: 'rows' })
    await staysSound('with every field null', 'damage', { kind: 'fields' })
    await staysSound('with numbers in place of texts', 'damage', { kind: 'numbers' })
    await staysSound('with every reply a maintenance page', 'maintenance')
  })
}

test('every line of the table names a page or a folder', () => {
  expect(Object.keys(visits).filter(key => ![...routes.keys()].some(route => covers(key, route)))).toEqual([])
})
