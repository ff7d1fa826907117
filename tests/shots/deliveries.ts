import { packedOrder, unpaidOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const filesOf = (bussessId: string) => ({ bussessId, category: '5', flag: 'edit' })

export const shots: Shot[] = [
  { page: 'Client/fileupload', launch: filesOf(packedOrder) },
  { page: 'Client/order_accessory', launch: filesOf(packedOrder) },
  { page: 'Client/aniordUpload', launch: { ...filesOf(unpaidOrder), category: '8', flag: 'add' } },
  {
    page: 'Client/fileupload',
    name: 'chosen',
    launch: filesOf(packedOrder),
    after: async ({ page, view }) => {
      const choosing = page.waitForEvent('filechooser')
      await view.getByRole('button', { name: '附件' }).click()
      await (
        await choosing
      ).setFiles([
        { name: '客厅.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(picture) },
        { name: '报价确认函（盖章）.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(2_400_000) },
      ])
    },
  },
]

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path d="M0 0h9v9H0z" fill="#c8643c"/></svg>`
