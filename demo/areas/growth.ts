/*
 * Adds 10 growth points per reported task whose code starts with CZZ, and answers with a comment
 * giving the sum.
 */
import type { Handlers } from '../core/index.ts'
import { addGrowth } from '../state/growth.ts'

const growthOfTask = 10

export default {
  'POST /web-cust/mobile/queryIntegrationAndGrowthValue'({ world, person, list }) {
    // Two matching tasks add 20 in one go; with none, nothing is added and the comment is empty.
    const tasks = list<{ task_code: string }>('task_events').filter(task => task.task_code.startsWith('CZZ'))
    if (tasks.length) addGrowth(world, person, growthOfTask * tasks.length, '完成成长任务')
    return { result: { comment: tasks.length ? `成长值 +${growthOfTask * tasks.length}` : '' } }
  },
} satisfies Handlers
