import type { Handlers } from '../core/index.ts'

// The map service, which is nobody's of the operator. It knows one street.
export default {
  'GET /map/v3/geocode/regeo': () => ({
    status: '1',
    regeocode: {
      formatted_address: '浙江省杭州市余杭区云杉街道云杉路18号中心花园东侧',
      addressComponent: {
        province: '浙江省', city: '杭州市', citycode: '0571', district: '余杭区', township: '云杉街道',
        streetNumber: { street: '云杉路', number: '18号' },
      },
    },
  }),
} satisfies Handlers
