import type { SpotTask } from '@/api/activity_topic_api'
import { picture } from './campaign'

const taskList = [
  ['海南三亚', '打卡签到', 'checkIn', 'points'],
  ['桂林漓江', '浏览好物', 'browse', 'coupon5'],
  ['大理古城', '浏览好物', 'browse', 'points'],
  ['杭州西湖', '邀请助力', 'invite', 'coupon10'],
  ['苏州园林', '邀请助力', 'invite', 'points'],
  ['重庆洪崖洞', '邀请助力', 'invite', 'card'],
  ['西安古城', '下单', 'order', 'points'],
  ['北京故宫', '下单', 'order', 'video'],
]

/** By task code. */
export const friendsNeeded: Record<number, number | undefined> = { 4: 1, 5: 3, 6: 5 }
/** In yuan, for the last task. */
export const ORDER_TARGET = 200

const isLit = (task?: SpotTask) => Number(task?.taskStatus) === 1

export type Spot = ReturnType<typeof spotsOf>[number]

/** Joins the server's tasks to the sights by position. A spot is open once the one before it is lit. */
export const spotsOf = (tasks: SpotTask[] = []) => tasks.slice(0, taskList.length).map((task, at) => {
  const [title, taskPopTitle, taskPicture, reward] = taskList[at]
  return {
    ...task,
    title,
    taskPopTitle,
    code: Number(task.taskCode),
    lit: isLit(task),
    open: at === 0 || isLit(tasks[at - 1]),
    claimed: Number(task.rewardReceiveStatus) !== 0,
    imageUrl: picture(`taskImg${at + 1}`),
    unlitImageUrl: picture(`disTaskImg${at + 1}`),
    taskPopImg: picture(taskPicture),
    icon: picture(reward),
  }
})
