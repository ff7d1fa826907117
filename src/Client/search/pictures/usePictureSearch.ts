/*
 * Scales a chosen picture, has the platform recognise it, and keeps the goods that look like it in
 * a paged list. `recognise` stores the matches in `imgHash`, which the list's query reads when a
 * page is asked for, so `showMatches` does something only after a recognition that found some. A
 * later picture, or `forget`, makes the one still under way end as overtaken.
 */
import { proxyRefs, shallowRef } from 'vue'
import type { Picture } from '@/phone/device/pictures.ts'
import { scalePicture, type ScaledPicture } from '@/phone/device/scalePicture.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import { FindProductsByPicture } from '@/platform/goodsLists.ts'
import { detectPicture, type PhotoDetectReply } from '@/platform/uploads.ts'
import { noFilter, productListQuery } from '@/shared/product/goodsQuery.ts'
import { useGoodsRows } from '@/shared/goodsList/useGoodsRows.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { searchSize } from './subject.ts'

export type Recognition =
  | { kind: 'seen'; reply: PhotoDetectReply; sent: ScaledPicture; hasMatches: boolean }
  /** `isAnswered`: the platform couldn't make anything of the picture; otherwise it wasn't asked. */
  | { kind: 'failed'; message: string; isAnswered: boolean }
  /** Another picture was chosen meanwhile. */
  | { kind: 'overtaken' }

/** Finds goods that look like a picture. */
export function usePictureSearch() {
  const { session } = usePage()
  /** What the last picture matches, as the platform wrote it. */
  let imgHash = ''
  const hasMatches = shallowRef(false)
  const list = useGoodsRows(
    (page) =>
      FindProductsByPicture({
        paramJson: productListQuery(session, { ...noFilter(session), imgHash }, page),
      }),
    { immediate: false },
  )

  const begin = useNewest()

  async function recognise({ dataUrl, extension }: Picture): Promise<Recognition> {
    const isNewest = begin()
    const sent = await scalePicture(dataUrl, searchSize).catch(() => undefined)
    // Checked before the failure below, so a picture that was replaced while it was being scaled
    // reports no error.
    if (!isNewest()) return { kind: 'overtaken' }
    if (!sent) return { kind: 'failed', message: '识别失败', isAnswered: false }
    const { data, failed, Message } = await detectPicture({
      imgdata: sent.data,
      category: '47',
      bussessId: '',
      flag: 'photodetect',
      dbkey: session.dbkey,
      manufacturersId: `${session.manufacturersId},${session.ParentmanufacturersId}`,
      fileName: Date.now() + extension,
      userInfo: `${session.customerId},2`,
    })
    // Checked again after the upload: a late reply must not overwrite `hasMatches` and `imgHash`
    // of a newer picture.
    if (!isNewest()) return { kind: 'overtaken' }
    if (failed) return { kind: 'failed', message: `图片识别失败。${Message}`, isAnswered: false }
    const reply = parseRecord<PhotoDetectReply>(data)
    if (!reply) return { kind: 'failed', message: '图片识别失败。', isAnswered: true }
    // `proList` is itself text and is parsed here just to count its entries; an empty list counts
    // as no match.
    hasMatches.value = !!parseRecord<unknown[]>(reply.proList)?.length
    // The text goes into the query as received. Without matches the former value stays, and
    // `showMatches` doesn't restart the list then.
    if (hasMatches.value) imgHash = reply.proList
    return { kind: 'seen', reply, sent, hasMatches: hasMatches.value }
  }

  return proxyRefs({
    list,
    hasMatches,
    recognise,
    /** Drops the search that is still under way. */
    forget: () => void begin(),
    /** Asks for the goods that the last picture matches. */
    showMatches: () => void (hasMatches.value && list.pager.restart()),
  })
}

export type PictureSearch = ReturnType<typeof usePictureSearch>
