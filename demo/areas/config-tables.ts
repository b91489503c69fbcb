import type { Call, Handlers } from '../core/index.ts'
import { type ConfigValue, configValues } from '../state/config-tables.ts'

const keys = ['table_name', 'column_name', 'code_type', 'code_val1', 'code_val2'] as const satisfies (keyof ConfigValue)[]

function find({ text }: Call) {
  // The rules of conduct are asked for by `name`.
  const wanted = (key: (typeof keys)[number]) => text(key) || (key === 'column_name' ? text('name') : '')
  return { dataList: configValues.filter(one => keys.every(key => !wanted(key) || wanted(key) === one[key])) }
}

// One look-up, reached by residents, by staff and from the enterprise chat client.
export default {
  'POST /web-common/common/sysConfigQueryRest': find,
  'POST /web-common/mobile/common/sysConfigQueryRest': find,
  'POST /web-cust/mobile/steward/common/sysConfigQueryRest': find,
} satisfies Handlers
