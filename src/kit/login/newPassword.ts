/** Why a password can't be taken; undefined when it can. It counts as typed, blanks included. */
export function refusalOfPassword(password: string, again = password): string | undefined {
  if (password.length < 6 || password.length > 20) return '长度必须是6-20位字符'
  if (password !== again) return '两次输入的密码不一致'
  return undefined
}
