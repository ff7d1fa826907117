/*
 * Answers the calls that list, upload and delete files, working on the attachment records in
 * `state` and the contents in `platform.files`. An ordinary upload goes through `keep`, which
 * checks the sender, stores the content under a path and adds a record with the matching address.
 * Pictures of products take their own way through `keepPictures` and leave no such record.
 * Listing, `Deletefile` and `keep` share `isOpen` to decide whether the asker may reach a record.
 */
import {
  Deletefile,
  GetAttachList,
  OssUploadFile,
  uploadFile,
  type UploadForm,
} from '../../src/platform/uploads.ts'
import { setAvatar } from '../customers/customer.ts'
import { editGoods, findProduct } from '../goods/catalogue.ts'
import { filesOf } from '../goods/files.ts'
import { recognise } from '../goods/pictureSearch.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { readList } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { attachmentData, attachmentsOf, type StoredFile } from './attachments.ts'

/** The files of records: listed, sent and deleted. */
export function serveAttachments(platform: Platform, state: State): void {
  const { tenant, customer, manufacturer, user, mayKnow } = rights(state)

  /** Files belong to whoever the order, payment or delivery belongs to; those of a record yet to be made to nobody. */
  function isOpen(asked: Asked, category: string, item: string): boolean {
    // A delivery has no customer of its own here, so it takes one step more: from the delivery to
    // its order, then to that order's customer.
    const order = category === '155' ? state.deliveries.find(({ id }) => id === item)?.order : item
    // Only these three categories lead to a customer; for others the empty list yields no owner.
    const records = { '5': state.orders, '155': state.orders, '8': state.payments }[category] ?? []
    const owner = records.find(({ id }) => id === order)?.customer
    return !owner || mayKnow(asked, owner)
  }

  // A record that isn't open to the asker gives an empty list, just like one without files, and no
  // refusal.
  platform.serve(
    GetAttachList,
    ({ dbkey, itemId, category }, asked) => {
      const owner = tenant(dbkey).Id
      if (!isOpen(asked, category, itemId)) return []
      if (category !== '2') {
        return attachmentsOf(state, category, itemId)
          .filter(({ manufacturer }) => manufacturer === owner)
          .map(attachmentData)
      }
      // Category 2 is about products: `itemId` names a product, and its files come from the family
      // instead of `state.attachments`. An unknown product has no manufacturer to match and gives
      // an empty list.
      const family = findProduct(itemId)?.family
      return family?.manufacturer === owner ? filesOf(family) : []
    },
    ['dbkey', 'itemId', 'category'],
  )

  platform.serve(
    Deletefile,
    ({ dbkey, Id }, asked) => {
      const owner = tenant(dbkey).Id
      // All conditions sit in one search, so a file of somebody else gets the same refusal as one
      // that doesn't exist.
      const index = state.attachments.findIndex(
        ({ id, manufacturer, category, item }) =>
          id === Id && manufacturer === owner && isOpen(asked, category, item),
      )
      if (index < 0) throw new Refusal('文件不存在或已删除')
      state.attachments.splice(index, 1)
      return 'True'
    },
    ['dbkey', 'Id'],
  )

  // All refusals come before the first write, so a refused upload leaves neither content nor
  // record behind.
  function keep(form: Sent<UploadForm>, content: Blob, asked: Asked): StoredFile {
    // The owner, for attachments the record, and the top manufacturer.
    const ids = form.manufacturersId.split(',')
    // Applicants without an account know no database.
    const top = (form.dbkey ? tenant(form.dbkey) : manufacturer(ids.at(-1))).Id
    // At least two parts are needed, and the last must be the top manufacturer: "7,1001" passes
    // for 1001, "1001" alone doesn't.
    if (ids.length < 2 || ids.at(-1) !== top) throw new Refusal('上传参数不正确')
    // With three parts the middle one is the record: "7,9001006,1001" belongs to 9001006. With two
    // parts, or an empty middle, `bussessId` names it.
    const item = (ids.length === 3 && ids[1]) || form.bussessId
    if (!isOpen(asked, form.category, item)) throw new Refusal('没有权限')
    const id = freshId()
    // Only the ending of the sent name enters the path, ".svg" for "door.svg" and nothing for a
    // name without one; the full name stays in the record.
    const ending = /\.\w+$/.exec(form.fileName)?.[0] ?? ''
    const path = `/Upload/attachment/${id}${ending}`
    platform.files.set(path, content)
    const file: StoredFile = {
      id,
      category: form.category,
      item,
      manufacturer: top,
      name: form.fileName,
      size: content.size,
      address: `/web${path}`,
    }
    state.attachments.push(file)
    return file
  }

  function pictureOf(form: { imgdata: string; filesBase64?: unknown }): Blob {
    const [file] = readList<{ base64: string }>(form.filesBase64)
    const imgdata = file?.base64 ?? form.imgdata
    // Decoding base64 doesn't throw on bad characters, it skips them, so the length is what tells
    // that nothing usable came.
    const bytes = Buffer.from(imgdata, 'base64')
    if (!bytes.length) throw new Refusal('没有收到图片')
    // The first letters tell the kinds of pictures apart.
    const type = { i: 'png', R: 'gif', U: 'webp', P: 'svg+xml' }[imgdata[0]!] ?? 'jpeg'
    // A base64 letter holds the top six bits of the first byte: "<" is 0x3C, which gives 15 and so
    // "P" for SVG. Letters not listed count as JPEG.
    return new Blob([bytes], { type: `image/${type}` })
  }

  /** The pictures of a product, in their order; of one that isn't saved yet they wait for it. */
  function keepPictures({
    bussessId: id = '',
    filesBase64 = '[]',
    productImgSort = '[]',
    fileJson,
  }: Record<string, string>) {
    // Maps the sender's temporary id of each new picture to its address, as the sort list names
    // new pictures by that id and saved ones by address.
    const added = new Map(
      (JSON.parse(filesBase64) as { addid: string; base64: string }[]).map(({ addid, base64 }) => {
        const path = `/Upload/product/${addid}.png`
        platform.files.set(path, new Blob([Buffer.from(base64, 'base64')], { type: 'image/png' }))
        return [addid, `/web${path}`]
      }),
    )
    const product = findProduct(id)
    const order = (JSON.parse(productImgSort) as { id: string }[]).map((one) => one.id)
    const removed = readList<{ IdStr: string }>(fileJson).map(({ IdStr }) => IdStr)
    // With A and B saved, a sort list of B and n1, and A removed, this gives B and the address of
    // n1. Entries known to neither side are dropped. Had someone else added C meanwhile, it would
    // follow at the end.
    const own = order.flatMap((one) => added.get(one) ?? (product?.pictures.includes(one) ? one : []))
    // What others have added in the same moment is in neither list.
    const others = (product?.pictures ?? []).filter((one) => !order.includes(one) && !removed.includes(one))
    const pictures = [...own, ...others]
    if (product) editGoods(product, { pictures })
    else state.newPictures.set(id, pictures)
    return '成功'
  }

  // The order of the branches matters: deletions and product pictures are answered first, as they
  // may carry nothing that `pictureOf` would accept.
  platform.serve(
    uploadFile,
    async (form, asked) => {
      if (form.flag === 'deleteAttTemp') {
        // Here `bussessId` holds the id of the attachment itself, not of a record.
        state.attachments = state.attachments.filter(({ id }) => id !== form.bussessId)
        return '成功'
      }
      if (form.category === '1') return keepPictures(form as unknown as Record<string, string>)
      const content = form['file[0]'] ?? pictureOf(form)
      if (form.category === '48') {
        // In this category `bussessId` is a person: a customer if the state knows one by that id,
        // otherwise a user, whose picture is kept as an attachment too.
        const top = tenant(form.dbkey)
        if (state.customers.has(form.bussessId)) {
          setAvatar(platform, state, customer(form.bussessId, top), content)
        } else user(form.bussessId, top).headImg = keep(form, content, asked).address
        return '成功'
      }
      // Storing comes before the look at the flag, so a photo sent for a search is kept as well.
      // The answers differ by flag down to the spelling of `attid` and `attId`.
      const { id: attId, address, manufacturer } = keep(form, content, asked)
      if (form.flag === 'shipmentVoucherImg') return JSON.stringify({ result: '成功', attid: attId })
      if (form.flag === 'CustomerShopImage')
        return JSON.stringify({ result: '成功', attId, saveNameUrl: address })
      if (form.flag !== 'photodetect') return '成功'
      return JSON.stringify(recognise(Buffer.from(await content.arrayBuffer()), address, manufacturer))
    },
    ['category', 'flag', 'manufacturersId'],
  )

  platform.serve(
    OssUploadFile,
    (form, asked) => {
      const file = keep(form, 'file[0]' in form ? form['file[0]'] : pictureOf(form), asked)
      return { Result: true, ReturnObj: { attIdList: [file.id] } }
    },
    ['category', 'dbkey', 'flag', 'manufacturersId', 'fileName'],
  )
}
