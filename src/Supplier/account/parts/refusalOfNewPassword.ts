/** Why a supplier's new password can't be taken; undefined when it can. */
export function refusalOfNewPassword(password: string, again: string): string | undefined {
  if (!password || !again) return '密码不能为空'
  if (password.length < 6 || password.length > 20) return '密码长度在6到20位之间'
  return password === again ? undefined : '两次输入的密码不一致'
}
