/** Whether a refusal says itself that another try may help. */
export const isTemporary = (message: string): boolean =>
  /失败|异常|重试|再试|稍后|忙|维护|系统错误/.test(message)
