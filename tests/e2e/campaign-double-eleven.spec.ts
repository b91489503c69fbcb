/*
 * Plays the double_eleven campaign in a browser: a team is named and joined by a shared link,
 * tasks bring points, a claw spends them, and guests are led to sign in. The tests act on the
 * campaign page and check the screen; where a request matters, its recorded body is compared too.
 * Tests that depend on timers install the fake clock before the page opens, and a draw's result is
 * set through control before the tap that needs it.
 */
import type { Page } from '@playwright/test'
import { backKey, bodies, button, changeReply, control, cutReply, expect, lastRequest, onTop, openWeb, people, tap, test, toast, top } from './app'
import { signIn } from './account-forms'
import { buttonInside, openCampaign, openedWebPage, popup, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant } = people
const DRAW = '/subjectBurialPoint/userRaffle'

const balanceIs = (page: Page, points: number) => expect(shown(page).locator('header')).toContainText(`${points}禾豆`)
/**
 * Works only while the task list is open in the popup. The locator is looked up anew at each use,
 * so the same call finds the button again after its label has changed from 去领取 to 已完成.
 */
const taskButton = (page: Page, name: string) => popup(page).getByRole('listitem').filter({ hasText: name }).getByRole('button')

test('the leader names the team, and a friend joins it by the link', async ({ page }) => {
  await openCampaign(page, 'double_eleven', owner)
  await expect(shown(page)).toContainText('队伍成员 1/4')
  await expect(shown(page).getByText('待邀请')).toHaveCount(3)
  await tapInside(page, '修改队名')
  await popup(page).getByRole('textbox').clear()
  // Typed key by key, so that the field treats it as a person's typing: seven characters go in,
  // and the request below holds the first six.
  await popup(page).getByRole('textbox').pressSequentially('一二三四五六七')
  await tapInside(page, '修改')
  await expect(toastInside(page)).toHaveText('修改成功')
  expect(await bodies(page, '/updateTeamName')).toEqual([{ teamName: '一二三四五六', serviceId: '561' }])

  await tapInside(page, '去邀好友')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('11.11狂欢来啦！')
  const teamId = /invite_TeamUpdownload\?teamId=(\d+)$/.exec(String(href))![1]
  const friend = await page.context().newPage()
  await openWeb(friend, `/page_activity_topic/double_eleven?teamId=${teamId}`, tenant)
  await expect(top(friend)).toContainText('队名：一二三四五六')
  await tap(friend, '修改队名')
  await expect(toast(friend)).toHaveText('只能队长修改队名')
  await friend.close()
  // The owner's visit asks without a teamId, the friend's with the one from the link. Both are
  // found through page, though the friend has a separate tab.
  expect(await bodies(page, '/queryCustomerTeamInfo')).toEqual([{ serviceId: '561' }, { teamId, serviceId: '561' }])

  await openCampaign(page, 'double_eleven', owner)
  await expect(shown(page)).toContainText('队伍成员 2/4')
  await shown(page).getByRole('tab', { name: '到家服务' }).click()
  await shown(page).getByRole('listitem').filter({ hasText: '开锁换锁' }).getByRole('button').click()
  await openedWebPage(page, '禾客到家')
})

test('a full team is reported once', async ({ page }) => {
  // Four copies of the first member make the team look full, with the rest of the reply left as it
  // came.
  await changeReply(page, '/queryCustomerTeamInfo', ({ result, ...reply }) => ({ ...reply, result: { ...result, teamDetails: Array(4).fill(result.teamDetails[0]) } }))
  // The waiter must exist before the page opens, or a report sent during the opening would be
  // missed. Other tasks are reported to the same address, so the code is compared as well.
  const reported = page.waitForResponse(reply => reply.url().endsWith('/taskComplete') && reply.request().postDataJSON().taskCode === 3)
  await openCampaign(page, 'double_eleven', owner)
  await reported
  await page.waitForResponse(/queryCustomerTeamInfo/) // the report may have changed it
  await tapInside(page, '查看更多任务>')
  await expect(taskButton(page, '修改昵称')).toBeVisible()
  // Counted only after the team has been read a second time, still full, which is when a second
  // report would go out.
  expect((await bodies(page, '/taskComplete')).filter(one => one.taskCode === 3)).toHaveLength(1)
})

test('tasks done in the app and at a partner are collected once', async ({ page }) => {
  await page.clock.install()
  await openCampaign(page, 'double_eleven', owner)
  await balanceIs(page, 100)
  await tapInside(page, '查看更多任务>')
  await taskButton(page, '修改昵称').click()
  await button(page, '昵称 小禾').click()
  await top(page).getByRole('textbox', { name: '昵称' }).fill('禾苗')
  await tap(page, '保存')
  await expect.poll(() => bodies(page, '/taskComplete')).toEqual([1, 7].map(taskCode => ({ userId: owner, taskCode })))
  await onTop(page, '/pages/base_info/person_info')
  await backKey(page)
  await tapInside(page, '查看更多任务>')
  await expect(taskButton(page, '修改昵称')).toHaveText('去领取')
  await tapTwice(taskButton(page, '修改昵称'))
  await expect(taskButton(page, '修改昵称')).toHaveText('已完成')
  await balanceIs(page, 125) // the new nickname is a daily task too
  await expect(shown(page)).toContainText('队伍总分：125')
  expect(await bodies(page, '/taskReceiveTaskReward')).toEqual([{ userId: owner, id: 1107 }])

  await taskButton(page, '逛合作商家专场').click()
  expect(await openedWebPage(page, '禾品买买')).toContain('/wap-group/#/pagesb/activity/config?company=100100&id=545')
  await page.clock.fastForward(14_000)
  await expect.poll(() => bodies(page, '/taskComplete')).toContainEqual({ userId: owner, taskCode: 9 })
  await backKey(page)
  await tapInside(page, '查看更多任务>')
  await expect(taskButton(page, '逛合作商家专场')).toHaveText('去领取')
})

test('the claw: a lost reply, a prize, a miss, and too few points', async ({ page }) => {
  await page.clock.install()
  // A draw costs 20: 79 pays for three, by way of 59 and 39 down to 19, and 19 is too little for a
  // fourth.
  await control(page, 'points/set', { who: owner, points: 79 })
  await openCampaign(page, 'double_eleven', owner)
  await balanceIs(page, 79)
  await expect(shown(page).getByRole('figure')).toHaveCount(6)

  await control(page, 'draw', { value: '谢谢参与' })
  await cutReply(page, DRAW)
  await tapInside(page, '抓取')
  await runUntil(page, toastInside(page).filter({ hasText: '没有收到回复，已重新查询' }), 500)
  await balanceIs(page, 59)
  await page.clock.runFor(1000)
  await expect(shown(page).getByAltText('抓到的盲盒')).toHaveCount(0)

  await control(page, 'draw', { value: '8元无门槛券' })
  await tapTwice(buttonInside(page, '抓取'))
  await runUntil(page, popup(page), 1000)
  await expect(popup(page)).toContainText('8元无门槛券')
  await balanceIs(page, 39)
  // Two requests for three taps: the draw whose reply was lost is not sent again, and the double
  // tap counts as one.
  expect(await bodies(page, DRAW)).toEqual(Array(2).fill({ raffleCode: 'Integral0002', serviceId: '561' }))
  expect((await lastRequest(page, '/taskComplete')).body).toEqual({ userId: owner, taskCode: 10 })
  await tapInside(page, '关闭')
  await expect(popup(page)).toBeHidden()

  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '抓取')
  await runUntil(page, popup(page), 1000)
  await tapInside(page, '再抓一次')
  await balanceIs(page, 19)
  await tapInside(page, '抓取')
  await expect(toastInside(page)).toHaveText('您的禾豆数量不够请前往下方做任务获取更多禾豆')

  await tapInside(page, '奖品')
  // A list of one pattern also demands exactly one item, so neither blank has left a record.
  await expect(shown(page).getByRole('listitem')).toHaveText([/8元无门槛券/])
})

test('a guest who wants to see their prizes is led to the sign-in', async ({ page }) => {
  await openCampaign(page, 'double_eleven')
  await tapInside(page, '奖品')
  await tapInside(page, '登录后查看')
  await onTop(page, 'pages/login/login')
})

test('a guest who asks for the tasks signs in first, and comes back to the team that has invited them', async ({ page }) => {
  // The team id has to outlast the sign-in: the only team query of the test carries 7.
  await openCampaign(page, 'double_eleven?teamId=7')
  await tapInside(page, '查看更多任务>')
  await signIn(page)
  await expect(shown(page).getByRole('listitem').filter({ hasText: '登录活动页' })).toBeVisible()
  expect(await bodies(page, '/queryCustomerTeamInfo')).toEqual([{ teamId: '7', serviceId: '561' }])
  await tapInside(page, '查看更多任务>')
  await expect(taskButton(page, '修改昵称')).toBeVisible()
})
