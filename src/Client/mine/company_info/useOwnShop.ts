import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { UpdateCustomerJson } from '@/platform/profile.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { shopChange } from '@/shared/mine/ownData.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The customer's own shop, and what they tell their seller about it. */
export function useOwnShop() {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const shop = useRecord(
    () => GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId: '' } }),
    ({ data }) => data,
  )
  const { form, save } = useRecordForm(shop, {
    read: (value) => ({ Remark: value?.Remark ?? '' }),
    rows: { Remark: '备注' },
  })

  /** True once the platform has it. */
  async function saveRemark(Remark: string): Promise<boolean> {
    form.value.Remark = Remark
    const isSaved = await save(
      // The call takes the shop's other fields too: they go as the platform has them now.
      (fields) => UpdateCustomerJson({ paramJson: shopChange(session, { ...shop.value, ...fields }) }),
      { failure: '保存失败' },
    )
    if (isSaved) shop.set({ ...shop.value, ...form.value })
    return isSaved
  }

  return { shop, saveRemark }
}
