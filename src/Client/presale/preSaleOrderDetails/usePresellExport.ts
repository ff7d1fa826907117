import { isWxBrower } from '@/phone/device/app.ts'
import { copyText } from '@/phone/device/clipboard.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { ExportPresellOrder } from '@/platform/PresellOrder.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Hands the customer an order as a spreadsheet. */
export function usePresellExport(orderId: string) {
  const { view } = usePage()
  const { waitFor } = useWaiting()

  return async function exportOrder(): Promise<void> {
    const { Result, Message, BizData: address } = await waitFor(ExportPresellOrder({ orderId }))
    if (!Result || !address) {
      if (await confirm(Message, { title: '文件生成失败', confirm: '重试' })) await exportOrder()
    } else if (isWxBrower()) {
      // It downloads nothing.
      const asked = { title: '导出xlsx', confirm: '复制链接' }
      if (!(await confirm('点击复制链接去浏览器下载', asked))) return
      toast((await copyText(address)) ? '链接已复制' : '链接没有复制，请稍后重试')
    } else if (await confirm('文件已生成', { title: '导出xlsx', confirm: '下载' })) {
      // Browsers open another window only in a tap, and the one that asked for the file is over.
      await openOutside(address, view)
    }
  }
}
