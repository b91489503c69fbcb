import type { Handlers } from '../core'

const growthOfTask = 10

export default {
  'POST /web-cust/mobile/queryIntegrationAndGrowthValue'({ person, list }) {
    const tasks = list<{ task_code: string }>('task_events').filter(task => task.task_code.startsWith('CZZ'))
    person.growth += growthOfTask * tasks.length
    return { result: { comment: tasks.length ? `成长值 +${growthOfTask * tasks.length}` : '' } }
  },
} satisfies Handlers
