/*
 * Reads the long texts that the server keeps: the knowledge base with its pages, tabs and search,
 * the decoration process for residents, and the cautions and agreements for staff. A failure often
 * comes first, to show that the reader can ask again. The tests then compare the recorded requests
 * with the common fields from ./staff-forms, and check that the text and its pictures arrive
 * whole.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, expect, fail, open, people, queryOf, received, tab, tap, test, toast, top } from './app'
import { firstPage, staff } from './staff-forms'

/**
 * The part that the list's queries share; a test adds the type, the start or the title searched
 * for.
 */
const asked = { ...firstPage, reqType: 'knowledgeList', event_type: '1' }
const rows = (page: Page) => top(page).locator('.knowledge-cell')

/** The widths of the text's pictures, as parts of its own. */
const pictureWidths = (page: Page) => top(page).locator('.rich-text')
  .evaluate(text => [...text.querySelectorAll('img')].map(picture => picture.offsetWidth / text.clientWidth))

test('the knowledge base is paged by type, outlasts a failure, and shows an article safely', async ({ page }) => {
  await open(page, '/page_knowledge/knowledge_list', people.steward)
  await expect(rows(page)).toHaveCount(10)
  await fail(page, '/queryKnowledge')
  await rows(page).last().scrollIntoViewIfNeeded()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // Reaching the end is what loads more, so the reader has to leave it and come back to ask again.
  // The check below makes sure that the last row was really out of sight.
  await rows(page).first().scrollIntoViewIfNeeded()
  await expect(rows(page).last()).not.toBeInViewport()
  await rows(page).last().scrollIntoViewIfNeeded()
  // Ten rows from the first page and three from the second.
  await expect(rows(page)).toHaveCount(13)
  await tab(page, '客户服务').click() // the open tab: the reader keeps the place
  await expect(rows(page).nth(9)).toBeInViewport()
  // startNum is the number of rows already there.
  expect(await queryOf(page, '/queryKnowledge')).toEqual({ ...asked, startNum: '10', base_type: '10' })

  await tab(page, '安全应急').click()
  await button(page, '电梯困人').click()
  // The s flag lets the pattern run across line breaks. The percent sign must come through as it
  // is.
  await expect(top(page).getByRole('article')).toContainText(/电梯困人应急处置\s*安全应急\s*\d{4}-.*100% 按约定/s)
  // Polled because a picture has its width after loading; 1 means as wide as the text.
  await expect.poll(() => pictureWidths(page)).toEqual([1])
  await expect(top(page).locator('script')).toHaveCount(0)
})

test('without types there are no tabs, and titles can still be searched; a server that is away is asked again', async ({ page }) => {
  // Each entry fits in one half, the first by its table and the second by its column, and neither
  // may become a tab.
  const foreign = [{ table_name: 'cust_knowledge_base', column_name: 'status_cd' }, { table_name: 'work_10', column_name: 'base_type' }]
  await fail(page, '/common/sysConfigQueryRest')
  await answer(page, '/common/sysConfigQueryRest', { dataList: foreign.map(entry => ({ ...entry, code_val: '1', code_name: '其他' })) })
  await open(page, '/page_knowledge/knowledge_list', people.steward)
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await button(page, '点击重试').click()
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await tap(page, '搜索')
  await top(page).getByRole('searchbox').fill('巡')
  await expect(rows(page)).toHaveText([/空置房/, /公共照明/])
  // This code with this message means an empty result, so the page shows no data and no error.
  await answer(page, '/queryKnowledge', { result_code: '9999', result_msg: '未查询到数据' })
  await top(page).getByRole('searchbox').fill('某某')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await tap(page, '取消')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  // Two searches make exactly two queries: without a type, the page asks for no rows by itself.
  expect((await received(page, '/queryKnowledge')).map(one => one.query)).toEqual([{ ...asked, title_name: '巡' }, { ...asked, title_name: '某某' }])
})

test('a resident reads the decoration process with its plus signs and pictures, after a failure too', async ({ page }) => {
  await fail(page, '/renovationDetail')
  await open(page, '/page_decoration_notice/decoration_notice', people.owner)
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await button(page, '点击重试').click()
  await expect(top(page).getByText('身份证 + 房产证明')).toBeVisible()
  await expect.poll(() => pictureWidths(page)).toEqual([1, 1])
  // The last body is the one of the retry.
  expect((await bodies(page, '/renovationDetail')).at(-1)).toEqual(staff)
})

test('staff read the cautions and an agreement; a text that is no valid encoding shows as it came', async ({ page }) => {
  await open(page, '/page_decoration/decorate_notice?btnName=2', people.steward)
  await expect(top(page).getByText('厨房 + 卫生间')).toBeVisible()
  // Here the staff fields travel in the query and the body is empty, unlike in the resident's
  // request above.
  expect(await received(page, '/renovationDetail')).toEqual([{ query: staff, body: {} }])
  await tab(page, '装修协议').click()
  // A percent sign without two hex digits makes decodeURIComponent throw, and the text has to be
  // shown undecoded then.
  await answer(page, '/agreementDetail', { result_code: '1000', content: '<p>押金100%退还</p>' })
  await tap(page, '装修消防安全责任书')
  await expect(top(page).getByRole('heading', { name: '装修消防安全责任书' })).toBeVisible()
  await expect(top(page).getByText('押金100%退还')).toBeVisible()
  expect(await bodies(page, '/agreementDetail')).toEqual([{ agreement_id: '2', tokenObj: staff.tokenObj }])
})
