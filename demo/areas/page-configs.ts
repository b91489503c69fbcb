/*
 * Supplies what opens behind the help marks in the app. A `config_code` picks an entry of
 * `configs`, whose function builds either a link or a title with text; the linked help page on
 * bills is served here too.
 */
import { drawing, htmlPage, type Call, type Handlers } from '../core/index.ts'
import { ruleText } from '../state/rules.ts'

drawing('/images/common/nav_tip.png', {
  size: [48, 48],
  svg: `<g fill="none" stroke="#333" stroke-width="3" stroke-linecap="round">
    <circle cx="24" cy="24" r="20"/><path d="M18 19a6 6 0 1 1 9 5.2c-2 1.2-3 2.3-3 4.3m0 6v.1"/></g>`,
})

/**
 * Returns a function that ignores the call, so that fixed texts and links that need the origin can
 * be called in the same way.
 */
const text = (config_title: string, sections: Record<string, string[]>) => () => ({ config_title, content: ruleText(sections) })

/** What stands behind the help marks, by `config_code`: a link, or a title and a text. */
const configs: Record<string, ((call: Call) => object) | undefined> = {
  // Codes are case-sensitive: `WDDZFP` and `wddzfp` are two entries with different texts.
  WYJF: ({ origin }) => ({ url: `${origin}/help/bills` }),
  WDDZFP: text('我的电子发票', { 哪些费用可以开票: ['已缴清的物业费都在“未开发票”中。', '每笔费用只能开具一次。'], 发票在哪里: ['开好的发票在“已开发票”中查看。'] }),
  wddzfp: text('开票说明', { 填写抬头: ['个人发票填写姓名即可。', '单位发票还需填写税号。'], 接收发票: ['发票会发送到您填写的邮箱。'] }),
  cpfk: text('反馈须知', { 怎样写反馈: ['选择最接近的问题类型。', '写明在哪个页面、做了什么、看到了什么。'], 何时回复: ['三个工作日内，可在“我的反馈”中查看。'] }),
}

export default {
  'POST /web-bus/mobile/manualConentConfig/queryConfigs'(call) {
    // An unknown code is a normal case, answered with `isConfiged: 0` and nothing else.
    const config = configs[call.text('config_code')]
    return config ? { isConfiged: 1, ...config(call) } : { isConfiged: 0 }
  },

  'GET /help/bills': () => htmlPage('缴费说明', `
    <h2>可以只缴一部分吗？</h2><p>可以。账单按月结清，请从最早的月份缴起。</p>
    <h2>预存的钱怎么用？</h2><p>预存金额先抵扣欠费，其余计入账户余额。</p>
    <h2>怎样拿到收据和发票？</h2><p>收据在“缴费记录”中查看；发票请到“我的 - 电子发票”申请。</p>`),
} satisfies Handlers
