/*
 * Serves a fixed set of help questions grouped by type, and a page for the register. The table is
 * built once on loading: it numbers the types and questions, draws an icon per type and turns the
 * answers into JSON text. The routes then lead from the types to the questions of one type and on
 * to a single question with its answer.
 */
import { drawing, ok, refuse, type Handlers } from '../core/index.ts'
import { outsidePage } from '../state/outside-page.ts'

// The help centre, and the public register behind "ICP备案".

const doorPicture = drawing('/images/help/door.png', { text: '手机开门\n靠近门禁，轻轻一点', motif: ['door', 'mobile-phone'], palette: 'blue', size: [690, 300] })

/** Each question with its answer. */
const types = [
  { name: '门禁通行', motif: 'key', asked: {
    '怎样用手机开门？': `<p>打开蓝牙，走到门禁旁，点底部的<b>开门</b>。</p><p><img src="${doorPicture}" alt="手机开门"></p>`,
    '访客怎样进入园区？': '<p>在“访客预约”中生成通行码，分享给访客即可。</p>',
  } },
  { name: '缴费与发票', motif: 'receipt', asked: {
    '可以只缴一部分账单吗？': '<p>可以。账单按月结清，请从最早的月份缴起。</p>',
    '怎样申请电子发票？': '<ol><li>打开“我的 - 电子发票”。</li><li>在“未开发票”中勾选费用。</li><li>填写抬头并提交。</li></ol>',
  } },
  { name: '报事报修', motif: 'toolbox', asked: { '报修后多久有人处理？': '<p>管家会在30分钟内受理，进度可在“我的服务”中查看。</p>' } },
  { name: '账号与房产', motif: 'house-with-garden', asked: {
    '怎样认证我的房产？': '<p>打开“我的 - 我的房产”，选择身份和房号后提交。</p>',
    '换了手机号怎么办？': '<p>在“个人信息”中点手机号，验证新号码即可。</p>',
  } },
].map(({ name, motif, asked }, at) => ({
  id: at + 1,
  name,
  icon: drawing(`/images/help/${motif}.png`, { layout: 'avatar', motif }),
  questions: Object.entries(asked).map(([title, answer], place) => ({ id: (at + 1) * 100 + place + 1, title, answer: JSON.stringify(answer) })),
}))

/**
 * The type list shows the title of the first question, so a type must have at least one. The
 * question list sends just id and title; the answer comes with selectById. An unknown type gives
 * an empty list, not a refusal.
 */
export default {
  'POST /riru-dare/custQuestionType/list': ({ origin }) =>
    ok(types.map(({ id, name, icon, questions: [first] }) =>
      ({ id, questionTitle: name, firstQuestionTitle: first.title, questionImage: origin + icon }))),

  'POST /riru-dare/custQuestionDetails/selectListByTypeId': ({ number }) =>
    ok(types.find(type => type.id === number('typeId'))?.questions.map(({ id, title }) => ({ id, title })) ?? []),

  'POST /riru-dare/custQuestionDetails/selectById'({ number }) {
    // This search needs no type because ids are unique across types: the type's id times 100 plus
    // the place from 1, so the second question of type 2 is 202. That holds while a type has fewer
    // than 100 questions.
    const question = types.flatMap(type => type.questions).find(one => one.id === number('id'))
    return question ? ok(question) : refuse('问题不存在')
  },

  'GET /outside/icp-register': () => outsidePage('备案查询（演示）', '已备案', { 服务名称: '禾邻管家', 主办单位: '华屿物业集团（演示）' }),
} satisfies Handlers
