/** Whether a day of the 禾豆 sign-in's calendar is today. It names no year, and "04-05", "4-5" and "4.5" are the same. */
export function isToday({ date = '' }: { date?: string | number }, now = new Date()) {
  const [month, day] = String(date).split(/[.-]/).map(Number)
  return month === now.getMonth() + 1 && day === now.getDate()
}
