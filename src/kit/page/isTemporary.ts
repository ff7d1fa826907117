/** Some refusals say themselves that it may do another time. */
export const isTemporary = (message: string): boolean =>
  /失败|异常|重试|再试|稍后|忙|维护|系统错误/.test(message)
