/*
 * Holds the route table against two outside facts: which pages may quit the app, and which pages
 * the campaigns link to.
 */
import { expect, test } from 'vitest'
import { entryRoute, routes } from '@/routes'
import type { Campaign } from '@/utils/campaign/record'

/**
 * `in` asks whether the option is there at all, whatever its value.
 */
const having = (option: string) => [...routes].filter(([, page]) => option in page).map(([route]) => route)

test('only tab pages and the first page of the start let "back" quit the app', () => {
  expect(having('quit')).toEqual([entryRoute])
  expect(new Set(having('tab'))).toEqual(new Set([
    'pages/vaziv/commerce', 'pages/vaziv/property', 'pages/vaziv/travel', 'pages/vaziv/mine',
    'pages/manager/home', 'pages/manager/message', 'pages/manager/mine', 'page_diy/index/index',
  ]))
})

test('a link opens every campaign, and the page where a friend lands', () => {
  // `eager` loads the modules at once, so a new campaign file that fits the pattern is checked
  // without being listed here.
  const files = import.meta.glob<Record<string, Partial<Campaign>>>('/src/pages/page_activity_topic/parts/*/campaign*.ts', { eager: true })
  const campaigns = Object.values(files).flatMap(file => Object.values(file)).filter(({ page }) => page)
  const linked = campaigns.flatMap(({ page, share }) => [`page_activity_topic/${page}`, ...(share ? [`page_invite/invite_${share.landing}`] : [])])
  // A route missing from the table also fails `!== true`, and the list names each offender.
  expect(linked.filter(route => routes.get(route)?.web !== true)).toEqual([])
})
