import { control, day, daysLater, ok, okData, refuse, residentOf, slice, stop, type Handlers, type Resident, type World } from '../core'
import { earnPoints, ledgerOf, spendPoints } from '../state/points'
import { completeTask, go, pointsTasks } from '../state/points-tasks'
import { rule, ruleText } from '../state/rules'

const SIGN_IN_POINTS = 5

const signIns = slice('daily sign-ins', ({ now }) => [-2, -1].map(days => ({ cust_id: 20001, day: day(daysLater(now, days)) })))
const signedDays = (world: World, person: Resident) => signIns(world).filter(one => one.cust_id === person.cust_id).map(one => one.day)

control('points/set', { title: '设定禾豆余额', fields: { who: '手机号', points: '禾豆' } }, ({ world, text, number }) => {
  const person = residentOf(world, text('who'))
  if (!person) return stop(refuse('没有这个用户'), 400)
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

  'POST /riru-dare/crmeb/visit/searchDetail'({ world, person, now }) {
    const signed = signedDays(world, person)
    const dailySignVos = [-2, -1, 0, 1, 2, 3, 4].map(days => {
      const date = daysLater(now, days)
      const isSign = signed.includes(day(date))
      return { date: `${date.getMonth() + 1}-${date.getDate()}`, isSign, value: days < 0 && !isSign ? 0 : SIGN_IN_POINTS }
    })
    return okData({ value: person.points, days: signed.length, dailySignVos })
  },

  'POST /riru-dare/crmeb/visit/sign'({ world, person, now }) {
    if (signedDays(world, person).includes(day(now))) return refuse('今天已经签到了')
    signIns(world).push({ cust_id: person.cust_id, day: day(now) })
    earnPoints(world, person, SIGN_IN_POINTS, '每日签到')
    return okData()
  },

  // Like every campaign here, it ignores its dates.
  'POST /crmeb-admin/api/admin/userSign/detailByTime'({ world, text }) {
    const person = residentOf(world, text('userPhone'))
    return person ? okData({ days: signedDays(world, person).length }) : refuse('没有这个用户')
  },

  'POST /riru-dare/crmeb/visit/addPoints': ({ world, person, text }) => okData(completeTask(world, person, text('taskCode'))),

  // A task of the task list: done first, collected then.
  'POST /riru-dare/crmeb/visit/taskComplete': ({ world, person, text }) =>
    (go(world, person, 'complete', text('taskCode')) ? okData() : refuse('任务已完成')),

  'POST /riru-dare/crmeb/visit/taskReceiveTaskReward'({ world, person, number }) {
    const task = pointsTasks.find(one => one.id === number('id'))
    if (!task || !go(world, person, 'collect', task.taskCode)) return refuse('奖励已领取')
    earnPoints(world, person, task.taskValue, task.taskName)
    return okData()
  },
} satisfies Handlers
