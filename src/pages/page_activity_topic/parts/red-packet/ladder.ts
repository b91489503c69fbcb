const CLOSED = 0
const FIRST = 3
const TOP = 30

interface Rung {
  mainButton: string
  /** What raises the packet from here. */
  task?: { name: string, button: string, browse?: boolean }
}

const inviting = (name: string): Rung => ({ mainButton: '做任务膨胀红包', task: { name, button: '去邀请' } })

/** By the packet's amount in yuan. When it rises is the server's decision. */
const ladder: Record<number, Rung | undefined> = {
  [CLOSED]: { mainButton: '领取红包' },
  [FIRST]: { mainButton: '做任务膨胀红包', task: { name: '浏览好物优选专区', button: '去看看', browse: true } },
  8: inviting('累计邀请2位好友参与活动'),
  10: inviting('累计邀请5位好友参与活动'),
  18: inviting('邀请1位好友任意下单体验'),
  [TOP]: { mainButton: '已膨胀至最高金额' },
}

export type PacketView = ReturnType<typeof packetView>

/** What banner, buttons and popup show. `isLook`: a claimed packet is only looked at again. */
export function packetView(level: number, claimed: boolean, isLook = false) {
  const { mainButton, task } = ladder[level] ?? inviting('')
  const growth = level === FIRST ? '领取成功' : '膨胀成功'
  return {
    level,
    claimed,
    task,
    opened: level !== CLOSED,
    grows: !claimed && level !== TOP,
    mainButton: claimed ? '红包已领取 无法膨胀' : mainButton,
    claimButton: claimed ? '查看我的红包' : '领取使用',
    popupTitle: claimed ? (isLook ? '' : '恭喜获得现金红包') : growth,
  }
}
