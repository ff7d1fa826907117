import { toast } from '@/phone/dialogs.ts'
import { GetCustomerLevelList, SaveCustomerLevel, type CustomerLevel } from '@/platform/people.ts'
import { checkMoney } from '@/kit/form/checks.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { type Edited, entryOf, useRecordForm } from '@/kit/form/useRecordForm.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** A level as it is being typed. */
export interface LevelForm {
  LevelName: string
  Discount: string
}

/** The form of a customer level: a new one, or the one of `list` that `id` names. */
export function useLevelForm(
  list?: Edited<readonly CustomerLevel[]>,
  id: () => string | undefined = () => '',
) {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session

  const level = list && entryOf(list, ({ IdStr }) => IdStr === id())
  const { form, hasInput, save, forget } = useRecordForm(level, {
    name: 'level',
    missing: '没有找到这个级别，可能已被删除',
    read: (known): LevelForm => ({ LevelName: known?.Name ?? '', Discount: String(known?.Discount ?? '') }),
    rows: { LevelName: '客户级别', Discount: '折扣' },
    tells: { LevelName: (text) => text.trim(), Discount: (text) => text && Number(text) },
    id,
    async find({ LevelName, Discount }) {
      const { data, Result } = await GetCustomerLevelList({
        dbkey,
        ManufacturersId,
        isContainDisLevel: false,
      })
      const isIt = (one: CustomerLevel) =>
        one.Name === LevelName.trim() && Number(one.Discount) === Number(Discount)
      return Result ? (data?.find(isIt)?.IdStr ?? '') : undefined
    },
  })

  /** Saves the level; true when that worked. Until then what was typed is kept. */
  async function saveLevel(): Promise<boolean> {
    closeKeyboard()
    const { LevelName, Discount } = form.value
    // An unchanged discount is accepted: some stored ones have more decimals than can be typed here.
    const isStored = Discount !== '' && Discount === String(level?.value?.Discount)
    const isPercentage = isStored || (checkMoney(Discount) && Number(Discount) <= 100)
    const refusal = !LevelName.trim() ? '请输入级别名称' : isPercentage ? undefined : '折扣为0到100之间的数字'
    if (refusal) {
      toast(refusal)
      return false
    }
    return save((fields, levelId) =>
      SaveCustomerLevel({
        dbkey,
        ManufacturersId,
        sysUserId,
        levelId,
        ...fields,
        LevelName: fields.LevelName.trim(),
      }),
    )
  }

  return { form, hasInput, save: saveLevel, forget }
}
