/*
 * Opens each campaign game on a phone page, taps through to where things move and reports the
 * median frame. Across all games it also counts files of the app's start that are requested from
 * inside a frame, which should be none.
 */
import { people } from '../../tests/e2e/app.ts'
import { openCampaign, shown } from '../../tests/e2e/campaign.ts'
import { frameTimes, onPhone } from './phone.ts'
import { median, report } from './report.ts'

/** Each game's page, the buttons that start it, and how long it takes until things move. */
const games: [name: string, page: string, taps: (string | RegExp)[], lead: number][] = [
  ['red-packet rain', 'NewYearEve', [/^抢红包/, '开始游戏'], 4000],
  ['prize wheel', 'ThanksgivingDay', ['开始抽奖'], 200],
  ['claw machine', 'double_eleven', ['抓取'], 200],
  ['die and board', 'labourDay', ['掷色子'], 200],
]

export async function campaigns() {
  let appFiles = 0
  for (const [name, address, taps, lead] of games) {
    await onPhone({ slower: 1 }, async page => {
      page.on('request', request => {
        // The app around the campaign may load its start in the main frame, so only requests from
        // other frames count.
        if (request.frame() !== page.mainFrame() && /\/assets\/start-(app|home)-/.test(request.url())) appFiles++
      })
      await openCampaign(page, address, people.owner)
      await page.waitForTimeout(1500)
      // The order of the taps matters, as a later button may appear only after the one before.
      for (const tap of taps) await shown(page).getByRole('button', { name: tap, exact: true }).click()
      await page.waitForTimeout(lead)
      // Measures in the frame listed last, not in the page around it.
      const frames = await frameTimes(page.frames().at(-1)!, 90)
      report(`${name}: median frame`, { value: median(frames), unit: 'ms', budget: 17, note: `slowest ${Math.max(...frames).toFixed(0)}` })
    })
  }
  report('files of the app\'s start that campaigns load', { value: appFiles, unit: 'files', budget: 0 })
}
