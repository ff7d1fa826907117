import type { Attachment } from '../../src/platform/goods.ts'
import { shops } from '../goods/samples/shops.ts'
import type { State } from '../state.ts'

/** A file that belongs to a record: an order, a payment, a delivery. */
export interface StoredFile {
  id: string
  /** As `AttachmentCategory` numbers what it belongs to. */
  category: string
  item: string
  manufacturer: string
  name: string
  /** In bytes. */
  size: number
  address: string
}

export function attachmentsOf(state: State, category: string, item: string): StoredFile[] {
  return item ? state.attachments.filter((one) => one.category === category && one.item === item) : []
}

export const attachmentData = (file: StoredFile): Attachment => ({
  IdStr: file.id,
  ItemIdStr: file.item,
  SaveName: file.name,
  OldName: file.name,
  Size: file.size,
  ImgWebUrl: file.address,
  ManufacturersId: file.manufacturer,
  Category: Number(file.category),
})

const written: [category: string, item: string, name: string, size: number, picture: string][] = [
  ['5', '9001006', '客厅量窗尺寸图.svg', 412_000, 'file/measure'],
  [
    '5',
    '9001006',
    '三楼会议室现场照片，施工队2026年3月测量（含插座与空调位置）.svg',
    2_936_000,
    'vr/curtain',
  ],
  ['155', '9700005', 'parcels.svg', 318_000, 'parcel/parcels'],
  ['155', '9700005', 'door.svg', 296_000, 'parcel/door'],
  // Of a task, and of what one person has to do of it.
  ['148', '7600099', 'curtains.svg', 286_000, 'visit/curtains'],
  ['148', '7600099', 'shelf.svg', 274_000, 'visit/shelf'],
  ['148', '76000991', 'lamps.svg', 281_000, 'visit/lamps'],
]

/** The codes by which the shops' customers reach their service. */
const shopCodes = (): StoredFile[] =>
  shops.flatMap(({ id, manufacturer, qrCodes }) =>
    qrCodes.map((address) => {
      const name = address.slice(address.lastIndexOf('/') + 1)
      return { id: name, category: '133', item: id, manufacturer, name, size: 18_000, address }
    }),
  )

export const sampleAttachments = (): StoredFile[] => [
  ...shopCodes(),
  ...written.map(([category, item, name, size, picture], index) => ({
    id: String(7900001 + index),
    category,
    item,
    manufacturer: '1001',
    name,
    size,
    address: `/web/Upload/${picture}.svg`,
  })),
]
