import { htmlPage, plain, type Handlers } from '../core'
import { answerYes, outsidePage, questions } from '../state/outside-page'

// No form and no link: a step inside a frame would take the app's back key. Whoever shows the page hears "close".
const buttons = (verb: string) => `
  <div id="answer" role="status"><button id="yes">${plain(verb)}</button><button id="no">取消</button></div>
  <script>
    function end(words, agreed) {
      document.getElementById('answer').textContent = words
      parent.postMessage({ data: { type: 'close', agreed } }, location.origin)
    }
    document.getElementById('no').onclick = () => end('已取消', false)
    document.getElementById('yes').onclick = async () => {
      const { agreed, words } = await (await fetch(location.href, { method: 'POST' })).json()
      if (agreed) end(words, true)
      else Object.assign(document.getElementById('yes'), { textContent: words, disabled: true })
    }
  </script>`

export default {
  'GET /outside/question'({ world, text }) {
    const question = questions(world).get(text('id'))
    return question ? outsidePage(question.title, question.headline, question.facts, buttons(question.verb)) : htmlPage('链接已失效', '')
  },

  'POST /outside/question': ({ world, text }) => answerYes(world, text('id')),
} satisfies Handlers
