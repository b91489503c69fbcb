/*
 * Serves the page of a stored question, found by the `id` in its address, and passes a posted
 * answer on to `answerYes`; an unknown id gets a page saying that the link has expired.
 */
import { htmlPage, type Handlers } from '../core/index.ts'
import { agreeButtons, answerYes, outsidePage, questions } from '../state/outside-page.ts'

export default {
  'GET /outside/question'({ world, text }) {
    const question = questions(world).get(text('id'))
    return question ? outsidePage(question.title, question.headline, question.facts, agreeButtons(question.verb)) : htmlPage('链接已失效', '')
  },

  'POST /outside/question': ({ world, text }) => answerYes(world, text('id')),
} satisfies Handlers
