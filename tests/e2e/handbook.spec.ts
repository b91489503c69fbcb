/*
 * Follows a steward through the customer handbook: the paged list of houses, the search by
 * customer, and the search that hands its choice back to the page that opened it. Each step on
 * screen is paired with the request behind it, so paging offsets and search fields are pinned down
 * exactly.
 */
import { answer, answers, bodies, button, expect, lastRequest, onTop, open, openAbove, people, scrollToEnd, sent, tap, test, top } from './app'

const HANDBOOK = '/steward/handbook'
const steward = { token: '***#21', service_id: '561' }

test('the handbook lists the houses page by page, and narrows to a customer’s', async ({ page }) => {
  await open(page, '/pages/manager/home', people.steward)
  await button(page, '客户手册').click()
  const houses = top(page).getByRole('article')
  await expect.poll(() => scrollToEnd(page).then(() => houses.count())).toBe(25)
  await expect(houses.last()).toContainText('暂无住户')
  // The 25 houses arrive as 10, 10 and 5. The short third page ends the list, so there must be no
  // request with startNum 30.
  expect(await bodies(page, HANDBOOK)).toEqual([0, 10, 20].map(startNum => ({ ...steward, method: 'queryCustHourseList', pageSize: 10, startNum })))

  await button(page, '云杉里2幢1单元302').click()
  await expect(top(page).getByRole('listitem').filter({ hasText: '林可' })).toHaveText(/租户.*2030-12-31/)
  await tap(page, '呼叫林可')
  await expect.poll(async () => JSON.stringify(await sent(page))).toContain(`tel:${people.tenant}`)

  await tap(page, '请输入搜索内容')
  await onTop(page, '/page_handbook/handbook_search')
  await tap(page, '房产名称')
  await top(page).getByRole('menuitemradio', { name: '客户名称' }).click()
  // This reply meets the first search only. Its code 9999 has to read as an empty result, not as
  // an error.
  await answer(page, HANDBOOK, { result_code: '9999', result_msg: '未查询到数据' })
  await top(page).getByRole('searchbox').fill('某某')
  await expect(top(page)).toContainText('暂无数据～')
  await top(page).getByRole('searchbox').fill('雨禾')
  await expect(top(page).getByRole('listitem')).toHaveText(['周雨禾'])
  expect((await lastRequest(page, HANDBOOK)).body).toEqual({ ...steward, method: 'stewardQueryList', type: 2, cust_name: '雨禾' })
  await tap(page, '周雨禾')
  await expect(houses).toContainText(['1幢1单元101', '2幢1单元302'])
  expect((await lastRequest(page, HANDBOOK)).body).toEqual({ ...steward, method: 'queryCustHourseList', pageSize: 10, startNum: 0, cust_id: '20001' })

  await tap(page, '清除')
  await expect(houses.nth(9)).toBeAttached()
  await tap(page, '返回')
  await onTop(page, '/pages/manager/home')
})

test('the search for fee reminders answers whoever opened it', async ({ page }) => {
  await open(page, '/pages/manager/home', people.steward)
  await openAbove(page, '/page_handbook/handbook_search?page=call')
  await tap(page, '云杉里1幢1单元101')
  await onTop(page, '/pages/manager/home')
  // Opened with page=call, the search closes itself on a tap and returns the house through
  // callBack instead of showing its details.
  expect(await answers(page)).toEqual([['callBack', {
    house_id: 5611101, house_code: 'H5611101', nc_cust_id: 'NC20001', service_code: 'S561',
    type: 'house', currentNameParams: '房产名称', searchText: '云杉里1幢1单元101',
  }]])
  expect(await bodies(page, '/queryBuildOrCustList')).toEqual([{
    tokenObj: '***#21', service_id: '561', startNum: '0', pageSize: '500', build_id: '-1', build_code: '-1', search_type: '1', serv_name: '',
  }])
})
