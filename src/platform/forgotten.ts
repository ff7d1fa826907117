/** By these words a platform says that it has forgotten the login. "登录客户的优惠券已过期" says something else. */
const forgotten = /登录.{0,4}(失效|过期)|重新登录/

export const isForgotten = (words: string): boolean => forgotten.test(words)

/** What its user reads of it. Nobody else needs to look at such words: what was asked for has failed, and that is all. */
let tell = (words: string): string => words

export function hearForgotten(listener: typeof tell): void {
  tell = listener
}

export const tellForgotten = (words: string): string => tell(words)
