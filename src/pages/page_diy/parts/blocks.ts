import type { Component } from 'vue'
import BlankPage from './blank-page.vue'
import GoodList from './good-list.vue'
import Guide from './guide-line.vue'
import HomeCoupon from './home-coupon.vue'
import HomeTab from './home-tab.vue'
import HomeTitle from './home-title.vue'
import Menus from './icon-menus.vue'
import News from './news-line.vue'
import PageFooter from './page-footer.vue'
import PictureCube from './picture-cube.vue'
import type { BlockName } from './records'
import RichTextEditor from './rich-text-editor.vue'
import SwiperBg from './swiper-bg.vue'

/** Each takes its record as `dataConfig`, and emits `detail` with a link. A new kind also declares its keys in `records.ts`. */
export const blocks: Record<BlockName, Component> = {
  news: News,
  menus: Menus,
  swiperBg: SwiperBg,
  pictureCube: PictureCube,
  homeTab: HomeTab,
  goodList: GoodList,
  homeCoupon: HomeCoupon,
  guide: Guide,
  richTextEditor: RichTextEditor,
  blankPage: BlankPage,
  titles: HomeTitle,
  footer: PageFooter,
}
