import { events } from '@/shell/events'

const ANSWER_MS = 10_000

/** Rejects where another app owes its answer although ours has been on show for ten seconds: nobody waits for it then. */
export function answerInTime<Answer>(asked: Promise<Answer>) {
  return new Promise<Answer>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout>
    const pause = () => clearTimeout(timer)
    const wait = () => {
      pause()
      timer = setTimeout(() => reject(new Error('No answer')), ANSWER_MS)
    }
    const stops = [events.on('appHide', pause), events.on('appShow', wait), pause]
    wait()
    asked.then(resolve, reject).finally(() => stops.forEach(stop => stop()))
  })
}
