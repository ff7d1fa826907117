import type { CompanyInfo } from '@/platform/company.ts'

interface Asked {
  /** 1 the official account, 2 the app. */
  flag: 1 | 2
  /** The visitor is a distributor already. */
  auditState: boolean
  /** The application was sent a moment ago. */
  isFirst: boolean
}

/** The code that an applicant is shown, and what stands above and below it. */
export function joinCode(
  { WXQRCodeUrl, APPQRCodeUrl }: CompanyInfo,
  { flag, auditState, isFirst }: Asked,
): { src: string | undefined; above: string; below: string } {
  if (flag === 1) {
    const below = `长按识别二维码，关注公众号掌握最新动态${isFirst ? '!!' : ''}`
    return { src: WXQRCodeUrl, above: '', below }
  }
  return {
    src: APPQRCodeUrl,
    above: auditState ? '马上下载App,进入商城快人一步！' : '赶快下载App浏览商城吧！',
    below: '长按前往下载APP，福利咨询优先掌握',
  }
}
