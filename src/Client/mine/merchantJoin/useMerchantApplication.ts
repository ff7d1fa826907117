import { scalePicture } from '@/phone/device/scalePicture.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { GetApplicationId } from '@/platform/confirmation.ts'
import { AddSupplierApply } from '@/platform/SupplierApply.ts'
import { uploadIdCard } from '@/platform/uploads.ts'
import { settings } from '@/settings.ts'
import { withPermission } from '@/shared/device/permission.ts'
import { pickOnePicture } from '@/shared/device/pictures.ts'
import { getBlob } from '@/shared/files/dataUrl.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { isLost, unsure } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { cardSize, mostBytes } from './idCard.ts'

/** The front and the back of an ID card, as the platform numbers them. */
export type CardSide = '137' | '138'

interface CardPicture {
  /** The picture, scaled for sending. A reload keeps it: the camera may need the page's memory. */
  dataUrl: string
  fileName: string
  isStored: boolean
}

export const noId = '提交失败,请刷新页面重试！'

/** An application to sell as a merchant, with its ID card. It may come from somebody without an account. */
export function useMerchantApplication() {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const top = session.ParentmanufacturersId || settings.appUpdateMid
  const cards = useKeptValue<Partial<Record<CardSide, CardPicture>>>('cards', () => ({}), { typed: true })

  /** The application's id: the same for each try to send it and its pictures, also after a reload. */
  const own = useKeptValue('id', () => ({ id: '' }), { typed: true })
  let asked: Promise<string> | undefined
  async function askId(): Promise<string> {
    const { data: id = '' } = await GetApplicationId({})
    if (id) own.value = { id }
    asked = undefined
    return id
  }
  const applicationId = async () => own.value.id || (asked ??= askId())
  void applicationId()

  const chooseCard = (side: CardSide) =>
    withPermission({
      title: '为方便您选择图片，我们需要申请您设备的相册、储存权限。',
      type: 'album',
      callback: () =>
        void pickOnePicture((dataUrl, extension) => {
          if (getBlob(dataUrl).size > mostBytes) return toast('文件大小超出5M！')
          void waitFor(showCard(side, dataUrl, `${Date.now()}${extension}`)).then(toast)
        }),
    })

  async function showCard(side: CardSide, chosen: string, fileName: string): Promise<string> {
    const scaled = await scalePicture(chosen, cardSize, { jpeg: 0.9 }).catch(() => undefined)
    if (!scaled) return '识别失败'
    const dataUrl = `data:image/jpeg;base64,${scaled.data}`
    cards.value = { ...cards.value, [side]: { dataUrl, fileName, isStored: false } }
    return sendCard(side)
  }

  /** Sends a side of the ID card. Returns why that failed; "" when it went, or there is none to send. */
  async function sendCard(side: CardSide): Promise<string> {
    const card = cards.value[side]
    if (!card || card.isStored) return ''
    const { dataUrl, fileName } = card
    const { data: base64 } = await scalePicture(dataUrl)
    const Id = await applicationId()
    if (!Id) return noId
    const { failed, Message } = await uploadIdCard({
      imgdata: '',
      filesBase64: [{ fileName, base64, index: 1, addid: '' }],
      category: side,
      bussessId: Id,
      flag: 'edit',
      dbkey: session.dbkey,
      manufacturersId: [session.manufacturersId || settings.appUpdateMid, Id, top].join(),
      fileName,
      userInfo: `${session.customerId},2`,
    })
    if (failed) return `图片识别失败。${Message}`
    if (cards.value[side] === card) cards.value = { ...cards.value, [side]: { ...card, isStored: true } }
    return ''
  }

  /** Sends the application. Returns why that failed, "" when it went; undefined when the applicant calls it off. */
  async function send(
    SupplierName: string,
    SupplierLinkName: string,
    SupplierLinkPhone: string,
  ): Promise<string | undefined> {
    // Sides of the ID card that a former try couldn't send go now.
    const failures = await Promise.all([sendCard('137'), sendCard('138')])
    const isWanted =
      !failures.some(Boolean) || (await confirm('身份证图片没有传上，仍要提交申请吗？', { confirm: '提交' }))
    if (!isWanted) return undefined
    const reply = await AddSupplierApply({
      Id: await applicationId(),
      SupplierName,
      SupplierLinkName,
      SupplierLinkPhone,
      SourceName: 'APP端',
      ManufacturersId: top,
      IDCardFront: '',
      IDCardBack: '',
    })
    if (reply.Result) return ''
    return isLost(reply) ? unsure : reply.Message || '提交失败，请稍后重试'
  }

  return { cards, chooseCard, applicationId, send }
}
