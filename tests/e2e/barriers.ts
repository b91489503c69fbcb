/*
 * Runs axe-core inside the page under test and returns its violations as lines of text, without
 * the contrast findings that `lowContrast` accepts.
 */
import type { Page } from '@playwright/test'
import axe from 'axe-core'

/** Places whose contrast stays low, by the reason. */
const lowContrast = {
  'the operator has fixed the colours of states and warnings': [
    '.state-tag', '.vote-state', '.staff-card :is(.state, .status)', '.record .status', '.record-card .head', '.time-line .newest',
    '.notice-card .reason', '.set.warning', '.activity-facts .amber', '.mz-block .detail[style]', '.heat',
  ],
  'and the grey of hints, and of the count of what may still be typed': [
    '.mz-cell-value .empty', '.cell-title .empty', '.cell-area footer',
  ],
  'campaign pictures keep their colours': ['.lottery-ring'],
  'white on a picture or on a page\'s own colour': ['.top-bar', '.nav-bar-title[style*=color]'],
}

/** What axe-core finds on the page on show, by WCAG 2.2 A and AA. It doesn't look into frames. */
export async function findBarriers(page: Page) {
  // Defines `window.axe` in the browser, so it has to come before the next call, whose function
  // runs there and sees nothing of this module but its argument.
  await page.evaluate(axe.source)
  return page.evaluate(async excepted => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run({
      iframes: false,
      elementRef: true,
      resultTypes: ['violations'],
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
      rules: { 'label-content-name-mismatch': { enabled: true }, 'target-size': { enabled: true } },
    })
    // The exceptions cover contrast alone: any other rule still reports these places. `closest`
    // also spares what lies inside them, and needs the elements that `elementRef` asks for.
    return violations.flatMap(({ id, nodes }) => nodes
      .filter(({ element }) => id !== 'color-contrast' || !element!.closest(excepted))
      .map(({ target, failureSummary }) => `${id}: ${target.join(' ')}: ${failureSummary}`))
  }, Object.values(lowContrast).flat().join())
}
