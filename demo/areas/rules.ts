/*
 * Looks up a rule by its type; the nulls come before the spread, so both content keys are sent
 * even when a rule sets just one.
 */
import { ok, refuse, type Handlers } from '../core/index.ts'
import { rules } from '../state/rules.ts'

export default {
  'POST /riru-dare/mobile/crmebRuleConfig/info'({ text }) {
    const found = rules.get(text('ruleType'))
    return found ? ok({ ruleContent: null, ruleImage: null, ...found }) : refuse('规则不存在')
  },
} satisfies Handlers
