import { dateTime, daysLater, estateOf, okBus, type Handlers } from '../core/index.ts'

const titles = ['本周六上午清洗供水水箱，请提前储水', '地下车库照明改造完工通知', '邻里市集摊主招募开始啦']

export default {
  'POST /web-bus/mobile/noticeManage/mobileNoticeListQuery'({ world, number, now, page }) {
    const estate = estateOf(world, number('service_id'))
    const notices = estate
      ? titles.map((title, at) => ({
          proclamation_id: estate.service_id * 10 + at,
          service_id: estate.service_id,
          title_name: `【${estate.service_name}】${title}`,
          release_date: dateTime(daysLater(now, -1 - at * 3)),
        }))
      : []
    return okBus({ dataList: page(notices) })
  },
} satisfies Handlers
