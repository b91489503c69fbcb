/*
 * Serves what residents change about their account: profile fields, avatar and nickname
 * applications, birthday, push sound, cancellation and employee certification. The two update
 * routes share one dispatcher, which picks a change by `reqType` and answers with `statu` and
 * `resultMsg` instead of the `ok` and `refuse` of the `riru-dare` routes. Avatars and nicknames
 * take a longer way: they wait in a queue kept with the world and reach the resident when the
 * review control is run.
 */
import {
  checkSmsCode, control, drawings, ok, passwordFits, refuse, removeResident, residentOf, slice, staffMembers, type Call, type Handlers,
} from '../core/index.ts'
import { certifyEmployee, employeeNumberOf } from '../state/employees.ts'

const sign = (colour: string, mark: string) => `<g fill="${colour}"><circle cx="48" cy="48" r="48" opacity=".12"/><circle cx="48" cy="48" r="34"/></g>
  <path d="${mark}" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>`

drawings('/images/vaziv', 'blue', {
  'destory_logo.png': { svg: sign('#fc5051', 'M48 32v20M48 64v.1') },
  'destory_success.png': { svg: sign('#00ba61', 'm34 49 10 10 19-21') },
})

/** New avatars and nicknames that wait for the platform's review. */
const applications = slice('profile applications', (): { cust_id: number, field: 'head_portrait' | 'nick_name', content: string }[] => [])

control('profile/review', { title: '通过头像和昵称的审核' }, ({ world }) => {
  // `splice(0)` empties the queue in the same step that reads it, so a second run does not apply
  // an application again.
  const passed = applications(world).splice(0)
  // Applications are applied in the order of submission, so the later of two nicknames stays. A
  // resident who has been removed meanwhile is replaced by a throwaway object.
  for (const { cust_id, field, content } of passed) Object.assign(residentOf(world, cust_id) ?? {}, { [field]: content })
  return { passed: passed.length }
})

const done = () => ({ statu: 'success', resultMsg: null })
const refused = (resultMsg: string) => ({ statu: 'fail', resultMsg })

const changes: Record<string, ((call: Call) => object) | undefined> = {
  saveSex({ person, text }) {
    person.sex_name = text('sex_name')
    return done()
  },
  saveEmail({ person, text }) {
    if (!/^[^@\s]+@[^@\s]+$/.test(text('email'))) return refused('邮箱格式不正确')
    person.email = text('email')
    return done()
  },
  savePhone({ world, person, text }) {
    if (residentOf(world, text('contact'))) return refused('该手机号已被使用')
    // The code is checked against the new number, not the one on file, so the person has to hold
    // the number they move to.
    if (!checkSmsCode(world, text('contact'), 'phone', text('authCode'))) return refused('验证码错误或已失效')
    person.contact = text('contact')
    return done()
  },
  cancelAccount({ world, person, text }) {
    // Here the code belongs to the number on file, and the request cannot name another.
    if (!checkSmsCode(world, person.contact, 'cancel', text('captcha'))) return refused('验证码错误或已失效')
    removeResident(world, person)
    return done()
  },
}

/**
 * Where the lookup gives undefined, `?.` skips the call and the refusal is the answer.
 */
const changeProfile = (call: Call) => changes[call.text('reqType')]?.(call) ?? refused('不支持的操作')

export default {
  'POST /web-cust/mobile/datum/serv_update_cust_info': changeProfile,
  'POST /web-cust/mobile/datum/servUpdateCustInfo': changeProfile,

  'POST /riru-dare/mobile/app/customer/submitUpdateUserApply'({ world, person, text, number }) {
    applications(world).push({ cust_id: person.cust_id, field: number('type') ? 'nick_name' : 'head_portrait', content: text('content') })
    return ok()
  },

  'POST /riru-dare/customer/queryCustomerBirthday': ({ person }) => ok(person.birthday || null),

  'POST /riru-dare/customer/updateCustomerBirthday'({ person, text }) {
    person.birthday = text('birthday')
    return ok()
  },

  'POST /web-cust/mobile/informListService/changeDecive'({ person, text }) {
    person.push_sound = text('push_sound')
    return { result: 'success' }
  },

  'POST /riru-dare/customer/emplyee/mobile/certain/status': ({ world, person }) => ok(employeeNumberOf(world, person)),

  // An employee's number is "1000" and the id of a member of staff: the steward's is 10009001.
  'POST /riru-dare/customer/emplyee/mobile/certain'({ world, person, text }) {
    const employee = staffMembers(world).find(one => `1000${one.system_user_id}` === text('employeeNo'))
    // Both failures share one message, so the answer does not tell whether the number or the
    // password was wrong.
    if (!employee || !passwordFits(world, employee, text('custEmployeePassword'))) return refuse('工号或密码错误')
    certifyEmployee(world, person, text('employeeNo'))
    return ok()
  },
} satisfies Handlers
