/*
 * Reports a resident's balance and ledger and pays out points for tasks. Changes to a balance go
 * through earnPoints and spendPoints with a reason as text, and task progress is kept by go and
 * hasGone as separate marks for completing and collecting.
 */
import { control, ok, okData, refuse, residentOf, stop, type Handlers } from '../core/index.ts'
import { earnPoints, ledgerOf, spendPoints } from '../state/points.ts'
import { campaignTasks, completeTask, go, hasGone, pointsTasks } from '../state/points-tasks.ts'
import { rule, ruleText } from '../state/rules.ts'
import { SIGN_IN_POINTS } from '../state/sign-ins.ts'

control('points/set', { title: '设定禾豆余额', fields: { who: '手机号', points: '禾豆' } }, ({ world, text, number }) => {
  const person = residentOf(world, text('who'))
  if (!person) return stop(refuse('没有这个用户'), 400)
  // The balance is reached by booking the difference: from 50 to 80 earns 30, from 50 to 20 spends
  // 30.
  const change = number('points') - person.points
  if (change > 0) earnPoints(world, person, change, '余额调整')
  else spendPoints(world, person, -change, '余额调整')
  return ok()
})

rule('my_integral', `<p>禾豆是禾邻管家送给住户的积分。</p>${ruleText({
  如何获得: [`每日签到可得 ${SIGN_IN_POINTS} 禾豆。`, '完成禾豆任务，每项任务每天奖励一次。'],
  如何使用: ['在积分乐园兑换券包，或参加扭蛋抽奖。', '在社区里打赏喜欢的内容。', '禾豆不能转让，也不能兑换现金。'],
})}`)

export default {
  'POST /riru-dare/crmeb/visit/searchPoints': ({ person }) => okData({ total: person.points }),
  'POST /riru-dare/crmeb/visit/pointsDetail': ({ world, person }) => okData(ledgerOf(world, person)),

  'POST /riru-dare/crmeb/visit/addPoints': ({ world, person, text }) => okData(completeTask(world, person, text('taskCode'))),

  // A task of the task list: done first, collected then.
  'POST /riru-dare/crmeb/visit/taskComplete': ({ world, person, text }) =>
    (go(world, person, 'complete', text('taskCode')) ? okData() : refuse('任务已完成')),

  'POST /riru-dare/crmeb/visit/taskReceiveTaskReward'({ world, person, number }) {
    // A campaign task can be found for collection only after its 'complete' mark was set.
    const done = campaignTasks.filter(one => hasGone(world, person, 'complete', one.taskCode))
    const task = [...pointsTasks, ...done].find(one => one.id === number('id'))
    // go sets the 'collect' mark and fails if that is not possible, so it has to come before
    // earnPoints: a repeated request stops here and is not paid twice. An unknown id gets the same
    // answer.
    if (!task || !go(world, person, 'collect', task.taskCode)) return refuse('奖励已领取')
    earnPoints(world, person, task.taskValue, task.taskName)
    return okData()
  },
} satisfies Handlers
