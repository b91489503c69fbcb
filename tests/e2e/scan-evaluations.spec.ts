/*
 * Follows the evaluation of a scanned code from the form to the resident's history and the
 * progress of its work orders. The form is tested both in the app's webview and opened directly as
 * a web page, where missing input, slow photos, lost replies and text entry are tried. Submissions
 * are compared as whole bodies built on `plainRecord`, so a field that changes unasked fails the
 * test. The history tests then read the records through search, paging and detail.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, bodies, button, control, expect, fail, hold, inside, onTop, open, openAbove, openWeb, people, pretend, queryOf, received, sent, tap, tapIsRefused, test, toast, top,
} from './app'
import { addPhotos, anId, uploadsEnded } from './staff-forms'

const submit = '/addScanEvaluateInster'
const history = '/page_myEvaluate/evaluateHistory'
/**
 * `more` is appended as it is, so it has to bring its own leading `&`.
 */
const code = (id: number, more = '') => `/page_evaluate/evaluate?two_dimensional_code_id=${id}&service_id=561${more}`
const records = (page: Page) => top(page).locator('.record')
/**
 * The body of a submission with nothing filled in. Tests spread it and name just what differs, so
 * the remaining fields must still be sent with these values.
 */
const plainRecord = {
  two_dimensional_code_id: '1', service_id: '561', evaluate_label_note: '', upload_img_url: '', is_callback: '0', cust_name: '', phone_number: '',
  status_cd: 10, status_name: '未处理', oper_channels: '',
}

test('a resident scans a code, evaluates, and follows the work orders that come of it', async ({ page }) => {
  await open(page, '/pages/vaziv/commerce', people.owner)
  // The link comes from the running server and is handed over as the result of the next scan, so
  // the tap below follows a code that is really posted.
  const [{ link }] = await (await page.request.get('/posted-codes')).json()
  await pretend(page, { nextScan: link })
  await tap(page, '扫一扫')
  await onTop(page, 'pages/common/pv_webview')
  const web = inside(page)
  await expect(web.getByRole('heading')).toHaveText('大堂保洁服务')
  await expect(web.getByRole('row', { name: '监督人' })).toContainText(/何嘉宁:1\d{10}/)
  await web.getByRole('textbox').fill('电梯镜面有手印')
  await web.getByRole('checkbox', { name: '需要反馈' }).click()
  await web.getByPlaceholder('请输入姓名').fill('周雨禾')
  await web.getByLabel('手机号').fill(people.owner)
  await web.getByRole('button', { name: '提交评价' }).click()
  await expect(web.getByText('感谢您的评价')).toBeVisible()
  expect(await bodies(page, submit)).toEqual([{
    ...plainRecord, evaluate_label_note: '电梯镜面有手印', is_callback: '1', cust_name: '周雨禾', phone_number: people.owner,
    oper_channels: '2', create_user: '20001',
  }])
  await tap(page, '关闭')

  await page.getByText('我的', { exact: true }).last().click()
  await button(page, '扫码评价').click()
  await expect(records(page).first()).toHaveText(/大堂保洁服务.*未处理/)
  async function search(word: string) {
    await top(page).getByRole('searchbox').fill(word)
    await tap(page, '搜索')
  }
  await search('泳池')
  await expect(top(page)).toContainText('暂无数据～')
  // Splitting the record into work orders happens between two searches, since the list shows the
  // change only when it is asked for again: 未处理 becomes 处理进度>.
  const { evaluate_inst_id } = await control(page, 'evaluate/split')
  await search('手印')
  await expect(records(page)).toHaveText([/大堂保洁服务.*处理进度>/])
  expect(await queryOf(page, '/initMyScanEvaluate')).toEqual({ service_id: '561', cust_id: '20001', startNum: '0', pageSize: '10', particiPation: '手印' })

  await fail(page, '/initEvaluate')
  await records(page).click()
  await expect(button(page, '点击重试')).toBeVisible()
  for (const offline of [true, false]) await page.context().setOffline(offline) // its return asks again
  await expect(top(page).getByRole('heading', { level: 1 })).toHaveText('进度追踪')
  await expect(top(page)).toContainText(`是否需要反馈:是(周雨禾 ${people.owner})`)
  // One section for each of two work orders. Date and time run together in the text, so 03-05 and
  // 14:20:07 read as 03-0514:20:07.
  await expect(top(page).locator('.progress-section')).toHaveText(Array(2).fill(/^工单内容：大堂保洁服务.{4}：电梯镜面有手印\d\d-\d{4}:\d\d:\d\d已派单/))
  expect(await queryOf(page, '/initEvaluate')).toEqual({ service_id: '561', evaluate_inst_id: String(evaluate_inst_id) })
  expect(await queryOf(page, '/chaiWork')).toEqual({ service_id: '561', event_id: anId })
})

test('the form says what is missing, waits for its photos and keeps everything after a failure', async ({ page }) => {
  await openWeb(page, code(1))
  await expect(top(page).getByRole('button', { name: /返回|语音输入/ })).toHaveCount(0)
  await tapIsRefused(page, '提交评价', '请输入评价或上传照片')

  // The upload replies stay out until `uploaded()` is called, which gives the refusal below time
  // to be seen.
  const uploaded = await hold(page, '/fileupload')
  await addPhotos(page, 3)
  await tapIsRefused(page, '提交评价', '上传图片中，请稍等')
  uploaded()
  await uploadsEnded(page)
  expect(await bodies(page, '/fileupload')).toMatchObject(Array(3).fill({ d: 'A_1', n: 'A' }))
  await tap(page, '删除图片2')
  await tap(page, '确认')

  await top(page).getByRole('checkbox').click()
  await tapIsRefused(page, '提交评价', '请输入姓名')
  await top(page).getByPlaceholder('请输入姓名').fill('林')
  await tapIsRefused(page, '提交评价', '请输入手机号')
  // Without its hyphen this has ten digits, which is refused while feedback is wanted. Once the
  // box is unticked the number is no longer checked, but name and digits still go out with the
  // record.
  await top(page).getByLabel('手机号').fill('138-0000000')
  await tapIsRefused(page, '提交评价', '请输入正确的手机号')
  await top(page).getByRole('checkbox').click()

  // Three sendings follow: one without a reply, one refused with code 1001, one accepted. After
  // the lost reply each new try asks first, even after the refusal, and the double click adds no
  // fourth request.
  await fail(page, submit)
  await tapIsRefused(page, '提交评价', '没有收到回复，请先核对，以免重复')
  await answer(page, submit, { result_code: 1001, result_msg: '系统繁忙' })
  await tap(page, '提交评价')
  await answerDialog(page, '再次提交')
  await expect.poll(() => bodies(page, submit)).toHaveLength(2)
  await expect(button(page, '提交评价')).toBeEnabled()
  await expect(toast(page)).toHaveText('提交失败')
  await button(page, '提交评价').dblclick()
  await answerDialog(page, '再次提交')
  await expect(page).toHaveURL(/\/web-extend\/mobile\/html\/scanQr\/result\.html\?oper_channels=&service_id=561&cust_id=$/)
  // Three photos less the deleted one leave exactly two addresses, joined by a comma.
  expect(await bodies(page, submit)).toEqual(Array(3).fill({
    ...plainRecord, upload_img_url: expect.stringMatching(/^http[^,]+,http[^,]+$/), cust_name: '林', phone_number: '1380000000',
  }))
})

test('typed text loses what is not allowed, once its word is finished; spoken text comes as it is', async ({ page }) => {
  // With this channel the page offers the back and speech buttons that the plain address lacks.
  await openWeb(page, code(1, '&oper_channels=custApp'))
  const text = top(page).getByRole('textbox')
  // The hyphen and 、 are dropped and 。 stays, which leaves 4 characters and 146 of 150 to go.
  await text.pressSequentially('A-1、好。')
  await expect(text).toHaveValue('A1好。')
  await expect(top(page)).toContainText('还可输入146字')
  await text.press('ArrowLeft')
  // The caret must survive the removal of the hyphen, or the exclamation mark would land behind 。.
  await text.pressSequentially('-!')
  await expect(text).toHaveValue('A1好!。')

  const keyboard = await page.context().newCDPSession(page)
  // An unfinished composition keeps its apostrophe, as changing the text midway would disturb the
  // input method. The filter runs once the word is committed and then takes the 、 away.
  await keyboard.send('Input.imeSetComposition', { text: 'xi\'an', selectionStart: 5, selectionEnd: 5 })
  await expect(text).toHaveValue('A1好!xi\'an。')
  await keyboard.send('Input.insertText', { text: '西安、' })
  await expect(text).toHaveValue('A1好!西安。')

  // 148 characters and 3 spoken ones make 151, so the last is cut. The spoken 、 remains.
  await text.fill('好'.repeat(148))
  await pretend(page, { nextSpeech: '、很好' })
  await tap(page, '语音输入')
  await expect(text).toHaveValue(`${'好'.repeat(148)}、很`)
  await tap(page, '返回')
  expect(await sent(page, 'backToMain')).toEqual([{ kind: 'backToMain', msg: '返回' }])
})

test('a withdrawn code has nothing to submit; one that cannot be checked has', async ({ page }) => {
  await openWeb(page, code(4))
  // The whole text has to match, which also rules out a submit button.
  await expect(top(page)).toHaveText('该二维码已失效')
  await fail(page, '/getQrCodeStatus')
  await openWeb(page, code(1))
  await expect(top(page)).toContainText('大堂保洁服务')
  await expect(button(page, '提交评价')).toBeVisible()
})

test('the records come page by page, and one without work orders shows no progress', async ({ page }) => {
  await open(page, history, people.owner)
  // The tenth record is the last of the first page, so scrolling to it fetches the other two.
  await records(page).nth(9).scrollIntoViewIfNeeded()
  await expect(records(page)).toHaveCount(12)
  await records(page).filter({ hasText: '无需处理' }).first().click()
  await expect(top(page)).toContainText('希望能多种一些开花的植物。')
  // The anchored end proves that no progress follows the answer about feedback, and below no work
  // orders are even asked for.
  await expect(top(page)).toContainText(/^我的评价.*是否需要反馈:否$/)
  await expect(top(page).getByRole('radio')).toHaveCount(6)
  expect(await received(page, '/chaiWork')).toEqual([])

  await openAbove(page, '/page_myEvaluate/scan-evaluate-location')
  await expect(top(page)).toContainText('选择评价地点1幢一楼大堂南门门岗中心花园')
  expect(await queryOf(page, '/queryPasteLocation')).toEqual({ service_id: '561' })
})
