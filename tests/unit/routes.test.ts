import { expect, test } from 'vitest'
import { entryRoute, routes } from '@/routes'

const having = (option: string) => [...routes].filter(([, page]) => option in page).map(([route]) => route)

test('only tab pages and the first page of the start let "back" quit the app', () => {
  expect(having('quit')).toEqual([entryRoute])
  expect(new Set(having('tab'))).toEqual(new Set([
    'pages/vaziv/commerce', 'pages/vaziv/property', 'pages/vaziv/travel', 'pages/vaziv/mine',
    'pages/manager/home', 'pages/manager/message', 'pages/manager/mine', 'page_diy/index/index',
  ]))
})

test('white status-bar text reaches a directory, not others whose names begin alike', () => {
  expect(routes.get('page_decoration/decorate_notice')).toHaveProperty('light')
  expect(routes.get('page_decoration_notice/decoration_notice')).not.toHaveProperty('light')
  expect(routes.get('page_workplan/plan_list')).toEqual({ title: '工作计划', light: true })
})
