/** How the platform says that a session has expired. "登录客户的优惠券已过期" is about a coupon. */
const expired = /登录.{0,4}(失效|过期)|重新登录/

export const isSessionExpired = (words: string): boolean => expired.test(words)

/** Tells the user that the session has expired, and returns the message of the failed call. Set by `onSessionExpired`. */
let tell = (words: string): string => words

export function onSessionExpired(listener: typeof tell): void {
  tell = listener
}

export const reportSessionExpired = (words: string): string => tell(words)
