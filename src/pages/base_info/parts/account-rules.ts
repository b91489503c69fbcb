import { checkPassword } from '@/utils/tool'

// The `…Problem` functions return what to tell the person, or nothing where all is well.

export function nicknameProblem(name: string) {
  if (!name) return '请输入昵称'
  if (name.length < 2 || name.length > 8) return '请输入2~8位昵称'
}

export function emailProblem(email: string) {
  if (!email) return '请输入有效邮箱'
  if (email.length > 50) return '最多输入50个字符'
}

export function newPasswordProblem(code: string, password: string, repeated: string) {
  if (!code) return '验证码不能为空,请重新输入'
  if (!password) return '新密码不能为空,请重新输入'
  if (!repeated) return '确认密码不能为空,请重新输入'
  if (!checkPassword(password)) return '请输入至少8-18位包含字母+数字+特殊字符组合的密码'
  if (password !== repeated) return '输入的密码不一致,请重新输入'
}

/** The whole addresses that a half-typed one may become. Each suffix begins with "@". */
export function emailCompletions(typed: string, suffixes: string[]) {
  const [name, ...rest] = typed.split('@')
  if (!rest.length) return []
  return suffixes.filter(suffix => rest.length > 1 || suffix.includes(`@${rest[0]}`)).map(suffix => name + suffix)
}

/** Hides the last four characters; of a short number all but the first. */
export const maskStaffId = (id: string) => id.slice(0, id.length > 4 ? -4 : 1).padEnd(id.length, '*')

export function cacheSizeText(bytes: number) {
  const units = ['KB', 'MB', 'GB']
  const power = units.findLastIndex((_, at) => bytes >= 1024 ** (at + 1))
  return power < 0 ? `${Math.floor(bytes)}B` : (bytes / 1024 ** (power + 1)).toFixed(2) + units[power]
}
