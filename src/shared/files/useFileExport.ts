import { isWeixinBrowser } from '@/phone/device/app.ts'
import { copyText } from '@/phone/device/clipboard.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Where a file lies that the platform has made, or why there is none. */
interface MadeFile {
  address?: string
  Message: string
}

/** Hands out a file that the platform makes first: a spreadsheet of an order. */
export function useFileExport() {
  const { view } = usePage()
  const { waitFor } = useWaiting()

  return async function exportFile(make: () => Promise<MadeFile>): Promise<void> {
    const { address, Message } = await waitFor(make())
    if (!address) {
      const asked = { title: '文件生成失败', confirm: '重试' }
      if (await confirm(Message || '请稍后重试', asked)) await exportFile(make)
    } else if (isWeixinBrowser()) {
      // WeChat's browser can't download files.
      const asked = { title: '导出xlsx', confirm: '复制链接' }
      if (!(await confirm('点击复制链接去浏览器下载', asked))) return
      toast((await copyText(address)) ? '链接已复制' : '链接没有复制，请稍后重试')
    } else if (await confirm('文件已生成', { title: '导出xlsx', confirm: '下载' })) {
      // Right after the tap on "下载": browsers open a new window only then.
      await openOutside(address, view)
    }
  }
}
