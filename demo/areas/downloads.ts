import { Answer, dateTime, listing, ok, slice, type Handlers } from '../core/index.ts'
import { outsidePage } from '../state/outside-page.ts'

// Where people without the app get it, and the operator's log of that.

const operations: Record<string, string> = { 2: '页面曝光', 3: '普通下载', 4: 'iOS 下载', 5: '华为应用市场' }
const stores: Record<string, string> = { apple: 'App Store', xiaomi: '小米应用商店', baidu: '百度手机助手', vivo: 'vivo 应用商店' }

const log = slice<string[][]>('operation log', () => [])
listing('操作日志', ['时间', '入口', '操作'], log)

/** A package is a zip archive; this one is empty. */
const apk = Buffer.concat([Buffer.from('PK\x05\x06'), Buffer.alloc(18)])

export default {
  'POST /riru-dare/o2o/customerOperation/insertCustomerOperationLog'({ world, text, now }) {
    log(world).unshift([dateTime(now), text('moduleId'), `${text('operationId')} ${operations[text('operationId')] ?? ''}`])
    return ok()
  },

  'GET /downloads/heling.apk': () => new Answer(apk, {
    headers: { 'content-type': 'application/vnd.android.package-archive', 'content-disposition': 'attachment; filename="heling.apk"' },
  }),

  'GET /stores/:store': ({ text }) => outsidePage(stores[text('store')] ?? '应用商店', '禾邻管家', { 类别: '生活服务', 说明: '演示页面，不会安装应用' }),
} satisfies Handlers
