/*
 * Follows the patrol of a flat under decoration from the list of rooms through the form, the
 * drafts and the records to the review of a violation. The first half runs with a network and
 * checks what is demanded, saved and counted. The later tests cut the network or lose replies, and
 * look for what was written: it is kept for its own room until it has gone out or is given up. The
 * counters on the rooms page and the recorded requests tell whether a patrol was really submitted.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, cutReply, demoQuery, expect, fail, hold, lastRequest, onTop, open, people, received, tap, tapIsRefused, test,
  toast, top,
} from './app'
import { choosePictures } from './files'
import { pick } from './staff-forms'

const rooms = '/page_decoration/decorate_patrol'
const staff = { service_id: '561', tokenObj: '***#21' }
/**
 * The ids belong to the first room 101, which writePatrol opens. The expected requests are built
 * from them, so another first room would break these.
 */
const room = { serv_code: '561101', declare_id: '7561101' }
const photo = expect.stringMatching(/\/upload\/\w+\.png$/)
const HELD = '网络已断开，恢复后自动提交，请勿离开'

const choose = (page: Page, name: string) => top(page).getByRole('radio', { name }).click()
/**
 * The numbers and words run together in the text: 11未开始4装修中2待整改 means 11 not started, 4 in
 * progress and 2 to be put right.
 */
const counters = (page: Page) => top(page).locator('.counters')

/**
 * Waiting for the tile matters, because a form is refused while its picture is still being sent.
 * Tests that hold or refuse the upload pass the state they expect instead of done.
 */
async function addPhoto(page: Page, state = 'done') {
  await choosePictures(page, 1)
  await expect(top(page).locator(`.tile.${state}`)).toHaveCount(1)
}

/** Fills the form of the first room of the rooms on show. */
async function writePatrol(page: Page) {
  // Several units have a 101, three when all are unfolded, so the first has to be named. With 正常
  // the form needs neither a violation nor a demand, which makes this the shortest patrol that can
  // be submitted.
  await button(page, '101').first().click()
  await pick(page, '装修状态', '正在装修')
  await top(page).getByRole('checkbox', { name: '防水施工' }).click()
  await choose(page, '正常')
  await addPhoto(page)
}

test('a patrol is checked, kept as a draft and submitted, and its room shows it', async ({ page }) => {
  await page.goto(`/${demoQuery('', people.steward)}`)
  await tap(page, '装修巡查')
  await expect(counters(page)).toHaveText('11未开始4装修中2待整改')
  // Tapping a building folds it: of the three rooms named 101, the two in other places remain.
  await tap(page, '1幢')
  await expect(button(page, '101')).toHaveCount(2)
  await tap(page, '全部收起')
  await expect(button(page, '101')).toHaveCount(0)
  await tap(page, '全部展开')
  await expect(button(page, '101')).toHaveCount(3)

  await button(page, '101').first().click()
  await expect(button(page, '房号')).toContainText('1幢1单元101')
  // Each refusal names the first gap, so the fields are filled in the order in which the form
  // checks them. Filling one earlier would skip its message.
  await tapIsRefused(page, '提交', '请选择装修状态!')
  await pick(page, '装修状态', '正在装修')
  await tapIsRefused(page, '提交', '请勾选或填写装修内容!')
  await top(page).getByRole('checkbox', { name: '水电改造' }).click()
  await tap(page, '添加内容')
  await top(page).getByPlaceholder('请输入装修内容').fill('封阳台')
  await tapIsRefused(page, '提交', '请选择巡查情况!')
  await choose(page, '一般违规')
  await tapIsRefused(page, '提交', '请输入违规事项!')
  await top(page).getByPlaceholder('请输入违规事项').fill('占用楼道')
  await tapIsRefused(page, '提交', '请上传凭证!')
  await addPhoto(page)
  await tapIsRefused(page, '提交', '请输入整改内容!')
  await top(page).getByPlaceholder('请输入整改要求').fill('当日清运')

  // The draft is stored though its answer is lost. The next save must therefore carry its id, or
  // there would be two drafts.
  await cutReply(page, '/savePatrol')
  await tapIsRefused(page, '暂存草稿', '没有收到回复，请重新暂存')
  // Neither answer closes the form: after 取消 the draft is saved again, and after 确定 the test still
  // has to go back by itself.
  for (const closing of ['取消', '确定']) {
    await tap(page, '暂存草稿')
    await page.getByRole('alertdialog', { name: '保存成功!' }).getByRole('button', { name: closing }).click()
  }
  await tap(page, '返回')
  await tap(page, '草稿箱')
  await button(page, /1幢1单元101.*待提交/).click()
  await expect(top(page).getByPlaceholder('请输入违规事项')).toHaveValue('占用楼道')
  // The helper taps and compares the message, so it serves for a success as well.
  await tapIsRefused(page, '提交', '提交成功!')
  await expect(top(page).getByText('暂无数据~')).toBeVisible()
  await tap(page, '返回')
  // The violation moves the room from not started to those to be put right: 11 becomes 10 and 2
  // becomes 3.
  await expect(counters(page)).toHaveText('10未开始4装修中3待整改')
  await button(page, '101 待整改').first().click()
  await expect(button(page, '一般违规 待整改')).toContainText('占用楼道')

  // Only three values change between the requests. A draft has status -1 and its submission 2; the
  // id is empty until the draft exists. The typed content 封阳台 has no number of its own: -1 while
  // drafted, empty once it is submitted from the draft box, whereas 水电改造 keeps its 12.
  const saved = (status_cd: string, patrol_id: unknown, content_no: unknown) => ({
    ...staff, ...room, inspection: 2, renovation_status: '2', inspection_content: '占用楼道', pic_url: photo, modify_content: '当日清运',
    status_cd, patrol_id, renovationContentList: [{ content: '水电改造', content_no: '12' }, { content: '封阳台', content_no }],
  })
  const id = expect.stringMatching(/^\d+$/)
  expect(await bodies(page, '/savePatrol')).toEqual([saved('-1', '', -1), saved('-1', id, -1), saved('-1', id, -1), saved('2', id, '')])
})

test('another room takes no draft along, and one without a declaration is refused', async ({ page }) => {
  await open(page, rooms, people.steward)
  await answer(page, '/draftList', { result_code: '1001', result_msg: '暂无草稿' })
  await writePatrol(page)
  await tap(page, '暂存草稿')
  await page.getByRole('button', { name: '取消' }).click()
  await pick(page, '房号', '1幢1单元102')
  await expect(top(page).getByRole('checkbox', { name: '防水施工' })).not.toBeChecked()
  // The empty patrol_id is the point: with the id of the draft for 101, the form for 102 would be
  // filled from the wrong room.
  expect((await lastRequest(page, '/decorationPatrol')).query).toEqual({ ...staff, declare_id: '7561102', patrol_id: '', draft_flag: '0' })
  await pick(page, '装修状态', '未开始')
  await expect(toast(page)).toHaveText('该房屋已开工，不能改为未开始')
  // The refused state isn't shown: the button goes on naming the one before.
  await expect(button(page, '装修状态')).toContainText('正在装修')

  await answer(page, '/decorationPatrolBuild', { list: [] })
  await pick(page, '房号', '1幢1单元201')
  await pick(page, '房号', '1幢1单元202')
  await expect(toast(page)).toHaveText('该房号暂无装修申报')
  // A refused room isn't taken over either, so the form stays with 201, the last one accepted.
  await expect(button(page, '房号')).toContainText('1幢1单元201')
})

test('a room whose name doesn\'t come with its form can be named', async ({ page }) => {
  // With no name in the reply, the one from the picker has to be shown.
  await changeReply(page, '/decorationPatrol', reply => ({ ...reply, serv_name: null }))
  await open(page, rooms, people.steward)
  await button(page, '101').first().click()
  await pick(page, '房号', '1幢1单元101')
  await expect(button(page, '房号')).toContainText('1幢1单元101')
})

test('nobody writes into a form while another room is looked up: its content would be gone', async ({ page }) => {
  await open(page, rooms, people.steward)
  // The held lookup keeps the loading message on show. The form's content is replaced when the
  // room is found, so anything written before that would be lost.
  const release = await hold(page, '/decorationPatrolBuild')
  await tap(page, '开始巡查')
  await pick(page, '房号', '1幢1单元102')
  await expect(page.getByText('加载中...')).toBeVisible()
  release()
  await expect(button(page, '房号')).toContainText('1幢1单元102')
})

test('a violation is reviewed until it is put right', async ({ page }) => {
  await open(page, '/page_decoration/patrol_record?serv_code=561201&declare_id=7561201', people.steward)
  await button(page, '一般违规 待整改').click()
  await tap(page, '复查反馈')
  // A partial correction has to be described and needs a photo. The review further down keeps the
  // preset choice and is asked for a photo only.
  await choose(page, '部分整改')
  await tapIsRefused(page, '提交', '请填写整改情况!')
  await top(page).getByRole('textbox').fill('外机已移位')
  await tapIsRefused(page, '提交', '请上传凭证!')

  // A photo that was refused stays as a failed tile until it is deleted; the next one is held to
  // show that submitting waits for it.
  await answer(page, '/fileupload', { status: 'f', msg: '图片过大' })
  await addPhoto(page, 'failed')
  await expect(toast(page)).toHaveText('图片过大')
  await tap(page, '删除图片1')
  await tap(page, '确认')
  const release = await hold(page, '/fileupload')
  await addPhoto(page, 'sending')
  await tapIsRefused(page, '提交', '图片上传中，请稍等')
  release()
  await expect(top(page).locator('.tile.done')).toBeVisible()
  await fail(page, '/savePatrolModifyRecord')
  await tapIsRefused(page, '提交', '没有收到回复，已重新查询')
  await tap(page, '复查反馈') // the record has no review yet
  // Nothing is entered again after the failure: the choice, the text and the photo are still in
  // the sheet.
  await tapIsRefused(page, '提交', '提交成功!')
  await expect(top(page).locator('.time-line')).toContainText(/部分整改何嘉宁管家.*外机已移位/)

  await tap(page, '复查反馈')
  // After a success the sheet starts afresh, so the photo of the first review doesn't count for
  // the second.
  await tapIsRefused(page, '提交', '请上传凭证!')
  await addPhoto(page)
  await tapIsRefused(page, '提交', '提交成功!')
  await expect(button(page, '复查反馈')).toBeHidden()
  await tap(page, '返回')
  await expect(button(page, '一般违规 已整改')).toBeVisible()
  await pick(page, '整改状态', '部分整改')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await tap(page, '返回')
  await onTop(page, rooms)

  const review = { ...staff, serv_code: '561201', declare_id: '7561201', patrol_id: '6', pic_url: photo }
  // The slice leaves out the attempt that failed. Status 3 is the partial correction with its
  // text, 1 the completed one, whose result is empty.
  expect((await bodies(page, '/savePatrolModifyRecord')).slice(-2))
    .toEqual([{ ...review, modify_status: 3, modify_result: '外机已移位' }, { ...review, modify_status: 1, modify_result: '' }])
  // The records are loaded when the page opens, again on the return from the reviewed violation,
  // and a third time for the filter 部分整改, which sends 3.
  expect((await received(page, '/patrolRecordList')).map(one => one.query.status_cd)).toEqual(['', '', '3'])
})

test('the records come anew, all states, for whoever has left a review before its reply', async ({ page }) => {
  await open(page, '/page_decoration/patrol_record?serv_code=561201&declare_id=7561201', people.steward)
  // The filter is set on purpose: under 待整改 the corrected record would be missing. It shows up at
  // the end only because the late reply loads the records for all states.
  await pick(page, '整改状态', '待整改')
  await button(page, '一般违规 待整改').click()
  await tap(page, '复查反馈')
  await addPhoto(page)
  const release = await hold(page, '/savePatrolModifyRecord', { booked: true })
  await tap(page, '提交')
  await expect(page.getByText('提交中...')).toBeVisible()
  await backKey(page) // closes the sheet
  await backKey(page)
  await onTop(page, '/page_decoration/patrol_record')
  release()
  await expect(button(page, '一般违规 已整改')).toBeVisible()
})

test('a patrol that is submitted without a network goes out when it is back; left before, it stays in its room', async ({ page, context }) => {
  await open(page, rooms, people.steward)
  await writePatrol(page)
  await context.setOffline(true)
  await tapIsRefused(page, '暂存草稿', '网络已断开，恢复后自动保存草稿，请勿离开')
  // A draft that waits for the network leaves the form open to changes, unlike a waiting
  // submission, during which the forced click below has no effect.
  await top(page).getByPlaceholder('请输入巡查情况').fill('地下室已查')
  await backKey(page)
  await expect(toast(page)).toHaveText('尚未提交，再次打开此房号可继续')

  // Coming back online sends nothing for a form that was left; the single request at the end
  // proves it. The text is there again once the room is opened.
  await context.setOffline(false)
  await button(page, '101').first().click()
  await expect(top(page).getByPlaceholder('请输入巡查情况')).toHaveValue('地下室已查')
  await context.setOffline(true)
  await tapIsRefused(page, '提交', HELD)
  await top(page).getByRole('checkbox', { name: '水电改造' }).click({ force: true }) // changes nothing
  await context.setOffline(false)
  await expect(toast(page)).toHaveText('提交成功!')
  await expect(counters(page)).toHaveText('10未开始5装修中2待整改')
  // This patrol never became a draft, so it has neither a status nor an id. Inspection 1 is 正常,
  // where the violation above had 2.
  expect(await bodies(page, '/savePatrol')).toEqual([{
    ...staff, ...room, inspection: 1, renovation_status: '2', inspection_content: '地下室已查', pic_url: photo, modify_content: '',
    status_cd: null, patrol_id: '', renovationContentList: [{ content: '防水施工', content_no: '13' }],
  }])
  await button(page, '101').first().click()
  await tap(page, '新增巡查')
  // After the submission nothing is kept for the room, and a new patrol starts empty.
  await expect(top(page).getByRole('checkbox', { name: '防水施工' })).not.toBeChecked()
})

test('a patrol that waited for the network is still there when the first request after its return fails', async ({ page, context }) => {
  const note = top(page).getByPlaceholder('请输入巡查情况')
  await open(page, rooms, people.steward)
  await writePatrol(page)
  await tap(page, '暂存草稿')
  await answerDialog(page, '取消')
  await note.fill('地下室已查')
  // With a draft stored, submitting first asks for the drafts and then saves. Each round breaks
  // one of the two, and both times the text has to survive.
  for (const [path, words] of [['/draftList', '网络异常，请求失败'], ['/savePatrol', '没有收到回复，请先核对，以免重复']]) {
    await fail(page, path)
    await context.setOffline(true)
    await tapIsRefused(page, '提交', HELD)
    await context.setOffline(false)
    await expect(page.getByRole('alertdialog', { name: words })).toBeVisible()
    await answerDialog(page, '确定')
    await expect(note).toHaveValue('地下室已查')
  }
  // Opening the app anew drops what it held in memory, so the text must have been stored outside
  // it.
  await open(page, rooms, people.steward) // the phone has loaded the app anew
  await button(page, '101').first().click()
  await expect(note).toHaveValue('地下室已查')
  await tap(page, '提交')
  // The save that got no answer may have arrived, so even after the reload the app asks before
  // sending again.
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('提交成功!')
  // The first request is the draft, the second the save that failed and the third the confirmed
  // one. The round that broke at the drafts never got as far as saving.
  expect(await bodies(page, '/savePatrol')).toMatchObject([{ status_cd: '-1' }, { status_cd: null }, { status_cd: null }])
})

test('a patrol whose reply got lost is in its room again, and asks before it goes out twice', async ({ page }) => {
  await open(page, rooms, people.steward)
  await writePatrol(page)
  await cutReply(page, '/savePatrol')
  await tapIsRefused(page, '提交', '没有收到回复，请先核对，以免重复')
  // The counters have moved although the reply was lost: the patrol did arrive, and sending it
  // again would double it.
  await expect(counters(page)).toHaveText('10未开始5装修中2待整改')
  await button(page, '101').first().click()
  // With the form unable to load, the kept content can't be shown, and going back from it must not
  // throw that content away.
  await fail(page, '/decorationPatrol')
  await tap(page, '新增巡查')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await tap(page, '返回') // nothing of it was on show
  await tap(page, '新增巡查')
  await expect(top(page).getByRole('checkbox', { name: '防水施工' })).toBeChecked()
  await tap(page, '提交')
  await answerDialog(page, '取消')
  expect(await bodies(page, '/savePatrol')).toHaveLength(1)
  // This time the content was on show, so going back gives it up and the form is empty at the next
  // visit.
  await tap(page, '返回')
  await tap(page, '新增巡查')
  await expect(top(page).getByRole('checkbox', { name: '防水施工' })).not.toBeChecked()
})

test('a patrol that was left without a network waits for its own room, and goes into no other one', async ({ page, context }) => {
  const note = top(page).getByPlaceholder('请输入巡查情况')
  await open(page, rooms, people.steward)
  await writePatrol(page)
  await tap(page, '暂存草稿')
  await answerDialog(page, '确定')
  await tap(page, '返回')
  await tap(page, '草稿箱')
  await button(page, /1幢1单元101.*待提交/).click()
  // The form was opened from the draft for 101 and now changes to 102. What is written from here
  // on belongs to 102 alone.
  await pick(page, '房号', '1幢1单元102')
  await top(page).getByRole('checkbox', { name: '水电改造' }).click()
  await note.fill('102已查')
  await context.setOffline(true)
  await tapIsRefused(page, '提交', HELD)
  await backKey(page)
  await context.setOffline(false)
  await button(page, /1幢1单元101.*待提交/).click()
  await expect(button(page, '房号')).toContainText('1幢1单元101')
  // The draft for 101 opens with its own room and without the text that waits for 102.
  await expect(note).toHaveValue('')
  await tap(page, '返回')
  await tap(page, '返回')

  await tap(page, '开始巡查')
  await pick(page, '房号', '1幢1单元201')
  // 201 has nothing waiting, so its form is empty; only choosing 102 brings the text back.
  await expect(button(page, '装修状态')).toContainText('请选择')
  await pick(page, '房号', '1幢1单元102')
  await expect(note).toHaveValue('102已查')
  await tapIsRefused(page, '提交', '提交成功!')
  // The empty id shows that the patrol for 102 doesn't overwrite the draft for 101, from which its
  // form was opened.
  expect(await lastRequest(page, '/savePatrol')).toMatchObject({ body: { declare_id: '7561102', patrol_id: '', inspection_content: '102已查' } })
})

test('without a network the room can\'t be changed, and what was written stays', async ({ page, context }) => {
  await open(page, rooms, people.steward)
  await writePatrol(page)
  await context.setOffline(true)
  // The other room can't be looked up offline. The change must fail as a whole: a new room number
  // above the old content would file the patrol under the wrong flat.
  await pick(page, '房号', '1幢1单元102')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await expect(button(page, '房号')).toContainText('1幢1单元101')
  await expect(top(page).getByRole('checkbox', { name: '防水施工' })).toBeChecked()
})
