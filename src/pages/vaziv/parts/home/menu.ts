/*
 * Turns the estate's menu tree into one flat object for the home tab: names, titles, pictures and
 * icons. A missing entry ends in undefined, an empty value or false, so a reader need not walk the
 * tree.
 */
import type { MenuItem } from '@/store'

/**
 * Accepts undefined, so the children of an entry that was not found can be searched too.
 */
const named = (entries: MenuItem[] | undefined, code: string) => entries?.find(entry => entry.privilegeCode === code)

/** What the estate's menu says about the home tab. Panes belong to the tabs by position, whatever their codes. */
export function homeMenuOf(entries: MenuItem[]) {
  const button = (code: string) => named(named(entries, 'home_nav')?.children, code)?.privilegePicUrl
  const area = (code: string) => named(named(entries, 'home_recommended')?.children, code)
  return {
    tabs: entries.filter(entry => entry.privilegeCode !== 'home_nav').map(entry => entry.privilegeName),
    shopTitle: named(entries, 'home_purchase')?.privilegeName ?? '',
    travelTitle: named(entries, 'home_journey')?.privilegeName ?? '',
    pictures: { scan: button('home_scan'), message: button('home_message'), signIn: button('home_integral') },
    icons: area('home_kong')?.children ?? [],
    hasTiles: Boolean(area('home_discount')),
    hasGoods: Boolean(area('home_premium')),
  }
}

export type HomeMenu = ReturnType<typeof homeMenuOf>
