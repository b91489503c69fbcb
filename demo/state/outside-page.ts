import { htmlPage, plain, slice, type Call, type World } from '../core/index.ts'

// Pages of the payment provider and of the bank: each asks one question. `areas/outside-pages.ts` serves them.

export interface Question {
  title: string
  /** In large type: the amount, the card. */
  headline: string
  facts: Record<string, string>
  /** The button that agrees: "支付". */
  verb: string
  /** Does what was agreed to. Returns why it can't be done any more, or nothing. */
  agree(): string | void
}

export const questions = slice('outside questions', () => new Map<string, Question & { agreed?: true }>())

/** Returns the whole address of the page that asks it. */
export function askOutside({ world, origin }: Pick<Call, 'world' | 'origin'>, question: Question) {
  const id = String(world.newId())
  questions(world).set(id, question)
  return `${origin}/outside/question?id=${id}`
}

export function answerYes(world: World, id: string) {
  const question = questions(world).get(id)
  const fault = question ? !question.agreed && question.agree() : '链接已失效'
  if (fault) return { agreed: false, words: fault }
  question!.agreed = true
  return { agreed: true, words: `${question!.verb}成功` }
}

const style = `
  body { padding-bottom: 20px; text-align: center }
  h1 { margin: 0; color: #666; font-size: 15px; font-weight: 400 }
  .headline { margin: 4px 0 16px; font-size: 28px; font-weight: 600 }
  dl { display: grid; grid-template-columns: auto 1fr; gap: 8px 16px; margin: 0 0 20px; padding: 14px 16px; border-radius: 12px; background: #fff; font-size: 14px }
  dt { color: #666; text-align: left }
  dd { margin: 0; text-align: right }
  button { width: 100%; height: 44px; margin-bottom: 8px; border: 0; border-radius: 22px; background: none; color: #666; font: inherit; cursor: pointer }
  #yes { background: #00ba61; color: #fff }
`

/** A sheet of facts below a headline; `more` is markup. */
export const outsidePage = (title: string, headline: string, facts: Record<string, string>, more = '') => htmlPage(title, `
  <p class="headline">${plain(headline)}</p>
  <dl>${Object.entries(facts).map(([name, value]) => `<dt>${plain(name)}</dt><dd>${plain(value)}</dd>`).join('')}</dl>
  ${more}`, style)

// No form and no link: a step inside a frame would take the app's back key. Whoever shows the page hears "close".
export const agreeButtons = (verb: string) => `
  <div id="answer" role="status"><button id="yes">${plain(verb)}</button><button id="no">取消</button></div>
  <script>
    function end(words, agreed) {
      document.getElementById('answer').textContent = words
      parent.postMessage({ data: { type: 'close', agreed } }, location.origin)
    }
    document.getElementById('no').onclick = () => end('已取消', false)
    document.getElementById('yes').onclick = async ({ target: button }) => {
      button.textContent = '处理中…'
      const asked = fetch(location.href, { method: 'POST' }).then(reply => reply.json())
      const { agreed, words } = await asked.catch(() => ({ words: '没有收到回复' }))
      if (agreed) end(words, true)
      else Object.assign(button, { textContent: words, disabled: true })
    }
  </script>`
