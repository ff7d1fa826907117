import { drawing } from '../../demo/drawing.ts'
import {
  finishedOrder,
  packedOrder,
  specialPriceOrder,
  transferredOrder,
  unpaidOrder,
  voidOrder,
} from '../../demo/samples.ts'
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
        {
          name: '客厅.svg',
          mimeType: 'image/svg+xml',
          buffer: Buffer.from(String(drawing('/Upload/room/living-sage.svg'))),
        },
        { name: '报价确认函（盖章）.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(2_400_000) },
      ])
    },
  },
  { page: 'Client/order_goods', launch: { orderid: packedOrder } },
  { page: 'Client/order_goods', name: 'parts', launch: { orderid: transferredOrder } },
  { page: 'Client/order_goods', name: 'received', launch: { orderid: finishedOrder } },
  { page: 'Client/order_goods', name: 'empty', launch: { orderid: voidOrder } },
  { page: 'Shop/order_goods', as: 'kehu', launch: { orderid: specialPriceOrder } },
  { page: 'Client/scanCode', launch: { orderid: transferredOrder, userId: '2001' } },
  { page: 'Client/deal_wuliu', launch: { orderid: transferredOrder, outId: '9700004' } },
  { page: 'Client/orderLogistic', as: 'liancai', launch: { orderId: '9004002' } },
  { page: 'Client/orderLogistic', name: 'empty', as: 'liancai', launch: { orderId: '9004001' } },
  {
    page: 'Client/supplementary',
    launch: {
      outId: '9700005',
      orderid: finishedOrder,
      ReceiveName: '陈师傅',
      ReceivePhone: '13700000016',
      ReceiveRemark: '外箱有一处压痕，货品完好。',
      ReceiveImgList: JSON.stringify(
        ['parcels', 'door'].map((name) => ({ IdStr: name, ImgWebUrl: `/web/Upload/parcel/${name}.svg` })),
      ),
    },
  },
  { page: 'Client/supplementary', name: 'new', launch: { outId: '9700002', orderid: '9001007' } },
]
