/*
 * Provides the cities, estates, buildings and houses that a user picks from step by step. Cities
 * are made from a fixed list, further estates are added to the world by `joined` when a search
 * first needs them, and `build` adds buildings and houses once an estate's buildings are asked
 * for. The order of calls therefore matters: the house routes only read what is there, so for an
 * added estate they find nothing until `buildingsOf` has run. A control adds thousands of cities
 * and estates for long lists.
 */
import {
  buildings, control, estateOf, estates, houses, ok, refuse, slice, type Building, type Estate, type Handlers, type House, type World,
} from '../core/index.ts'

interface City {
  id: number
  name: string
  initial: string
}

/**
 * Works before `lettered` appears in the text because function declarations are hoisted; written
 * as a `const` arrow function it would throw on loading.
 */
const cityNames = lettered(`
  A鞍山市 安庆市 B北京市 保定市 包头市 蚌埠市 C成都市 重庆市 长沙市 长春市 常州市 沧州市 D大连市 东莞市 大理市 德阳市 E鄂尔多斯市 恩施市
  F福州市 佛山市 抚顺市 G广州市 贵阳市 桂林市 赣州市 H杭州市 合肥市 哈尔滨市 海口市 湖州市 惠州市 呼和浩特市 J济南市 嘉兴市 金华市 九江市 江门市
  K昆明市 开封市 L兰州市 洛阳市 拉萨市 连云港市 柳州市 M绵阳市 马鞍山市 梅州市 N南京市 宁波市 南昌市 南宁市 南通市 P莆田市 平顶山市
  Q青岛市 泉州市 秦皇岛市 清远市 R日照市 S上海市 深圳市 苏州市 沈阳市 石家庄市 绍兴市 三亚市 汕头市 T天津市 太原市 台州市 唐山市
  W武汉市 无锡市 温州市 芜湖市 潍坊市 威海市 X西安市 厦门市 徐州市 西宁市 湘潭市 襄阳市 Y扬州市 烟台市 银川市 宜昌市 岳阳市 盐城市
  Z郑州市 珠海市 中山市 镇江市 株洲市 漳州市 遵义市`)
/**
 * These names and `servedNames` must also stand in `cityNames`, since `cityOf` looks them up
 * there.
 */
const hotNames = ['北京市', '深圳市', '上海市', '广州市', '杭州市', '重庆市', '成都市', '南京市']
/** Where the operator works; in the last city it has no estate yet. */
const servedNames = ['杭州市', '成都市', '武汉市', '广州市', '深圳市', '上海市', '南京市', '苏州市', '长沙市', '重庆市', '宁波市', '拉萨市']
/**
 * Fixed ids for these cities, used in place of the number derived from the position in the list.
 */
const seededIds: Record<string, number> = { 杭州市: 330100, 成都市: 510100, 武汉市: 420100 }

const estateNames = lettered(`
  A安澜 B白鹭 C翠屏 D东篱 F枫林 H花屿 惠风 J锦澜 金桂 K葵园 L兰亭 麓鸣 M茗川 N南塘 P萍洲 Q清荷 晴川 R榕荫 S松涧 T藤屋 W望江 X星河 Y玉泉 Z竹径`)
const estateKinds = ['花园', '雅苑', '府', '里', '公馆', '家园', '湾', '小筑']
/**
 * From the first two characters of an estate's name to its letter, so each start in `estateNames`
 * has to be two characters long.
 */
const estateLetters = new Map(estateNames)

/** "A安澜 安阳 B白鹭": each name with its letter. */
function lettered(text: string): [name: string, letter: string][] {
  // Holds the last letter seen. A word without a letter of its own inherits it, as 惠风 gets the H
  // of 花屿.
  let letter = ''
  return text.trim().split(/\s+/).map(word => {
    if (/^[A-Z]/.test(word)) letter = word[0]
    return [word.replace(/^[A-Z]/, ''), letter]
  })
}

/**
 * Unless seeded, the id comes from the position: the first city gets 700100, the second 700200.
 * Inserting a name in the middle changes the ids after it.
 */
const cities = slice('cities', () => cityNames.map(([name, initial], at): City => ({ id: seededIds[name] ?? 700_100 + at * 100, name, initial })))
/**
 * The `!` is a promise by the caller that the name exists; nothing checks it at run time.
 */
const cityOf = (world: World, name: string) => cities(world).find(city => city.name === name)!

/**
 * Fills in a whole estate from id, name and city. For 7001 the house number is 7001 % 200 + 1,
 * that is 2. Zero coordinates mean that the place is not known, which `distanceTo` checks for.
 */
const estate = (service_id: number, service_name: string, city: City): Estate => ({
  service_id, service_name, service_initials: estateLetters.get(service_name.slice(0, 2)) ?? '',
  org_id: 40, area_id: city.id, area_name: city.name,
  address: `${service_name.slice(0, 2)}路 ${service_id % 200 + 1} 号`, longitude: 0, latitude: 0, phone: '400-555-0180',
})

/**
 * More estates than the seeded people live in. They join the world's own when somebody first looks for one, so that
 * whatever is picked exists for every other area.
 */
const joined = slice('joined estates', world => {
  // `slice(0, -1)` leaves out the last city, which is to stay without estates.
  for (const [nth, name] of servedNames.slice(0, -1).entries()) {
    // Takes every third of the 24 names, starting elsewhere for the next city, so each city gets
    // eight and neighbours in the list differ.
    const here = estateNames.filter((_, at) => (at + nth) % 3 === 0)
    // Cities are 50 ids apart: the first has 7001 to 7008, the second 7051 to 7058. The very first
    // estate is 安澜花园, the next one 东篱雅苑.
    estates(world).push(...here.map(([start], at) =>
      estate(7001 + nth * 50 + at, start + estateKinds[(at + nth) % estateKinds.length], cityOf(world, name))))
  }
  // The value itself carries nothing; the result is what was pushed. The builder must run once for
  // a world, as a second run would add the same ids again.
  return true
})

function estatesOf(world: World, area_id: number) {
  // Has to come before the list is read, or the added estates would be missing from the first
  // answer.
  joined(world)
  // `filter` makes a new array, so the sorting below leaves the order of the world's own list
  // alone.
  return estates(world)
    .filter(one => one.area_id === area_id)
    .map(({ service_id, service_name, service_initials }) => ({ service_id, service_name, service_initials }))
    .sort((one, other) => one.service_initials.localeCompare(other.service_initials))
}

/** Such an estate is built when somebody first asks for its buildings; nobody owns its houses yet. */
function build(world: World, { service_id, service_name }: Estate) {
  // Twelve buildings with 18 houses each. The first building of estate 7001 has the id 700101, and
  // its houses have `serv_id` 70010101 to 70010118.
  for (let number = 1; number <= 12; number++) {
    const building: Building = { build_id: service_id * 100 + number, build_name: `${number}幢`, service_id }
    buildings(world).push(building)
    houses(world).push(...Array.from({ length: 18 }, (_, at): House => {
      // Two rooms to a floor: 0 gives 101, 1 gives 102, and 17 gives 902.
      const room = (Math.floor(at / 2) + 1) * 100 + at % 2 + 1
      const hourse_name = `1单元${room}`
      // `cust_id` 0 stands for no owner, and the payment route further down tests for it.
      return {
        serv_id: building.build_id * 100 + at + 1, serv_name: service_name + building.build_name + hourse_name,
        service_id, build_id: building.build_id, hourse_id: building.build_id * 1000 + room, hourse_name,
        area: room % 2 ? 89.5 : 118.2, cust_id: 0, cust_name: '', contact: '',
      }
    }))
  }
}

function buildingsOf(world: World, service_id: number) {
  // A function and not a list, because `build` may add buildings between the two times it is
  // asked.
  const known = () => buildings(world).filter(one => one.service_id === service_id)
  const asked = estateOf(world, service_id)
  // Builds only when the estate has no buildings at all, which keeps existing ones and prevents a
  // second set. For an unknown estate the answer is an empty list.
  if (asked && !known().length) build(world, asked)
  return known()
}

/** In kilometres. An estate without a place of its own lies somewhere in its city, and always as far away. */
function distanceTo({ service_id, latitude, longitude }: Estate, from: { latitude: number, longitude: number }) {
  // With a known place, the differences in degrees are multiplied by 111 and 96 and taken as the
  // sides of a right triangle. Otherwise the id decides: 7001 * 47 % 360 is 7, which gives 1.5 +
  // 0.7 = 2.2. The results lie between 1.5 and 37.4.
  const far = latitude ? Math.hypot((latitude - from.latitude) * 111, (longitude - from.longitude) * 96) : 1.5 + service_id * 47 % 360 / 10
  return Math.round(far * 10) / 10
}

control('places/many', { title: '5000 个城市，杭州市 10000 个小区' }, ({ world }) => {
  const signs = [...'云川江河林泉松柏梅兰竹菊荷桂枫桐杉榆柳樱棠橘桃杏梨石玉金银锦绣春夏秋冬晨暮晴雨霜雪星月日光海湖溪谷']
  // Only letters that occur in `cityNames` are used, so the added cities fall under headings that
  // already exist.
  const initials = [...new Set(cityNames.map(([, letter]) => letter))]
  const home = cityOf(world, '杭州市')
  for (let at = 0; at < 5000; at++) {
    // Two signs make a name, the first changing fastest. When the pairs are used up they start
    // again with 县 in place of 市.
    const name = signs[at % signs.length] + signs[Math.floor(at / signs.length) % signs.length] + (at < signs.length ** 2 ? '市' : '县')
    cities(world).push({ id: 1_000_000 + at, name, initial: initials[at % initials.length] })
  }
  for (let at = 0; at < 10_000; at++) {
    // The number in the name goes up after each round of the 24 starts: index 0 is 安澜花园1期 and
    // index 24 is 安澜花园2期.
    const [start] = estateNames[at % estateNames.length]
    estates(world).push(estate(1_000_000 + at, `${start}${estateKinds[at % estateKinds.length]}${Math.floor(at / estateNames.length) + 1}期`, home))
  }
  // Counts through `estatesOf`, so the city's other estates are included in the number.
  return { cities: cities(world).length, estates: estatesOf(world, home.id).length }
})

export default {
  'POST /web-extend/getHotCitys': ({ world }) => ({ data: hotNames.map(name => cityOf(world, name)) }),

  'POST /web-extend/getAllCitys': ({ world, text }) => ({ data: cities(world).filter(city => city.name.includes(text('keyword'))) }),

  'POST /web-common/common/areaList': ({ world, text }) => ({
    dataList: cities(world)
      .filter(({ name }) => servedNames.includes(name) && name.includes(text('area_name')))
      .map(({ id, name, initial }) => ({ area_id: id, area_name: name, area_initial: initial })),
  }),

  'POST /web-common/mobile/common/queryListService': ({ world, number, text, page }) =>
    ({ body: page(estatesOf(world, number('area_id')).filter(one => one.service_name.includes(text('service_name')))) }),

  'POST /web-extend/getServicesByAreaName'({ world, text, number }) {
    // This route reads `estates` directly, without `estatesOf`, and so has to call `joined`
    // itself.
    joined(world)
    // The city may be given without its ending, as 杭州 for 杭州市. An empty name matches any city.
    const here = estates(world).filter(one => one.area_name.startsWith(text('area_name')) && one.service_name.includes(text('service_name')))
    const row = ({ service_id, service_name }: Estate) => ({ service_id, name: service_name })
    if (text('nearByFlag') !== '1') return { services: here.map(row), servicesNearBy: null }
    const from = { latitude: number('latitude'), longitude: number('longitude') }
    // Nearest first, while `services` keeps the order of the world's list.
    const nearby = here.map(one => ({ ...row(one), distance: distanceTo(one, from) })).sort((one, other) => one.distance - other.distance)
    // The nearby estates go out as a JSON string inside the answer, not as an array.
    return { services: here.map(row), servicesNearBy: JSON.stringify(nearby) }
  },

  // What a payer is asked who has scanned an estate's payment code.
  'POST /web-sys/mobile/serviceInfo/queryServiceInfoAndBuildInfo'({ world, number }) {
    const asked = estateOf(world, number('serviceId'))
    if (!asked) return refuse('小区不存在')
    // Asking for the buildings also creates the houses where needed, so the next route can find
    // them by `buildId`.
    const buildInfo = buildingsOf(world, asked.service_id).map(one => ({ buildId: one.build_id, buildName: one.build_name }))
    return ok({ serviceName: asked.service_name, buildInfo })
  },

  'POST /web-sys/mobile/serviceInfo/queryHourseInfoByBuildId': ({ world, number }) => ok({
    hourseInfoList: houses(world)
      .filter(one => one.build_id === number('buildId'))
      .map(one => ({ hourseId: one.hourse_id, hourseName: one.hourse_name })),
  }),

  'POST /web-sys/mobile/serviceInfo/queryServInfoByHourseId'({ world, number }) {
    const house = houses(world).find(one => one.hourse_id === number('hourseId'))
    // A house without an owner is answered like an unknown one, with null.
    return ok({ servInfoList: house?.cust_id ? { cust_id: house.cust_id, serv_id: house.serv_id } : null })
  },

  'POST /riru-dare/o2o/paymentQrCodeAccessRecord/addAccessRecord': ({ world }) => ({ ...ok(world.newId()), state: true }),

  'POST /web-common/common/buildList': ({ world, number }) => ({ data: { dataList: buildingsOf(world, number('service_id')) } }),

  'POST /web-common/common/hourseList': ({ world, number }) =>
    ({ data: { dataList: houses(world).filter(one => one.build_id === number('build_id')) } }),
} satisfies Handlers
