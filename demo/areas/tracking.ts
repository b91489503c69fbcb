import { ok, type Handlers } from '../core/index.ts'

// The control page shows what arrives, and a test finds it at /__demo/received?path=clickNum.
const received = () => ok()

export default {
  'POST /riru-dare/crmeb/subjectBurialPoint/clickNum': received,
  'POST /riru-dare/crmeb/subjectBurialPoint/timeNum': received,
  'POST /riru-dare/crmeb/subjectBurialPoint/UVPV': received,
  'POST /riru-dare/custAdLogExposureClickLog/o2o/mobile/add': received,
} satisfies Handlers
