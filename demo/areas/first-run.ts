/*
 * Sets up the launch and guide pictures as a side effect of being loaded, and exports an empty set
 * of routes. The full-height pictures share one size through screen.
 */
import { drawing, drawings, type Drawing, type Handlers } from '../core/index.ts'

// The pictures of the launch screen and of the guide.

const screen: Drawing = { size: [750, 1624] }

// Spreading screen first lets an entry add to it or override it. launch_top sets its own size,
// 1300 high instead of 1624.
drawings('/images/vaziv', 'blue', {
  'launch_top.png': { text: '美好生活\n从家门口开始', setting: 'estate', motif: ['house-with-garden', 'deciduous-tree'], size: [750, 1300] },
  'guide_1.png': { ...screen, text: '手机开门\n走到门口，轻轻一点', setting: 'estate', motif: ['door', 'mobile-phone', 'key'] },
  'guide_2.png': { ...screen, text: '在线缴费\n账单清楚，足不出户', setting: 'room', motif: ['receipt', 'credit-card'], palette: 'orange' },
  'guide_3.png': { ...screen, text: '一键报修\n进度随时看得见', setting: 'room', motif: ['toolbox', 'light-bulb'], palette: 'teal' },
  'guide_4.png': { ...screen, text: '邻里社区\n和邻居一起过日子', setting: 'park', motif: ['house-with-garden', 'dog', 'tulip'], palette: 'spring' },
})
drawing('/images/manager/launch.png', { ...screen, text: '禾邻管家\n用心服务每一户', setting: 'estate', motif: ['toolbox', 'clipboard'], palette: 'orange' })

export default {} satisfies Handlers
