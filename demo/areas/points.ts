import { day, okData, refuse, slice, type Handlers, type Resident, type World } from '../core'
import { earnPoints } from '../state/points'

/** What a task gives, once a day. */
const tasks = Object.entries({
  QD00001: 1, QD00003: 5, QD00004: 5, QD00011: 5, QD00013: 5, QD00014: 1, QD00015: 5, QD00016: 5, QD00017: 5, QD00018: 10,
}).map(([taskCode, taskValue], at) => ({ id: at + 1, taskCode, taskValue }))

const steps = slice('steps of tasks', () => new Set<string>())

/** Returns false where the person has gone this step of a task today already. */
function go(world: World, person: Resident, step: 'complete' | 'collect', taskCode: string) {
  const key = [day(world.now), person.cust_id, step, taskCode].join()
  const isNew = !steps(world).has(key)
  steps(world).add(key)
  return isNew
}

export default {
  'POST /riru-dare/crmeb/visit/searchPoints': ({ person }) => okData({ total: person.points }),

  'POST /riru-dare/crmeb/visit/addPoints'({ world, person, text }) {
    const task = tasks.find(one => one.taskCode === text('taskCode'))
    if (!task || !go(world, person, 'complete', task.taskCode)) return okData(-1)
    earnPoints(world, person, task.taskValue, '完成禾豆任务')
    return okData(task.taskValue)
  },

  // A task of the task list: done first, collected then.
  'POST /riru-dare/crmeb/visit/taskComplete': ({ world, person, text }) =>
    (go(world, person, 'complete', text('taskCode')) ? okData() : refuse('任务已完成')),

  'POST /riru-dare/crmeb/visit/taskReceiveTaskReward'({ world, person, number }) {
    const task = tasks.find(one => one.id === number('id'))
    if (!task || !go(world, person, 'collect', task.taskCode)) return refuse('奖励已领取')
    earnPoints(world, person, task.taskValue, '完成禾豆任务')
    return okData()
  },
} satisfies Handlers
