import { toast } from '@/phone/dialogs.ts'
import { GetCustomerByJson, UpdateCustomerJson } from '@/platform/QorvwebCustomrOrderService.ts'
import { shopChange } from '@/shared/mine/ownData.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The customer's own shop, and what they tell their seller about it. */
export function useOwnShop() {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const ask = () => GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId: '' } })
  const shop = useRecord(ask, ({ data }) => data)

  /** True once the platform has it. */
  async function saveRemark(Remark: string): Promise<boolean> {
    // What goes with it is sent as it is by now.
    if (!(await shop.renew()) && shop.failure) {
      toast(shop.failure)
      return false
    }
    const changed = { ...shop.value, Remark }
    const reply = await orLook(UpdateCustomerJson({ paramJson: shopChange(session, changed) }), async () => {
      const { data } = await ask()
      return data && (data.Remark ?? '') === Remark
    })
    toast(reply.Result ? '保存成功' : reply.failed ? reply.Message : '保存失败')
    if (reply.Result) shop.set(changed)
    return reply.Result
  }

  return { shop, saveRemark }
}
