/*
 * Loads up to 200 delivery companies for the search text together with the customer's default, and
 * saves another default. One request serves the list, the default's name and the check of a save
 * whose answer was lost. The search text is read when a request starts, so it has to be set before
 * `searchSoon` fires, 500 ms after its last call.
 */
import { useDebounceFn } from '@vueuse/core'
import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetLogisticsCompanySelect, SaveCusLogCom, type LogisticsCompany } from '@/platform/order.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'

/** The company that delivers to a customer unless an order says otherwise. */
export function useLogisticsCompanies() {
  /** "" where there is none, undefined while that isn't known. */
  const defaultName = shallowRef<string>()
  const search = shallowRef('')
  const isSaving = shallowRef(false)
  let hasChosen = false

  const getCompanyData = () =>
    GetLogisticsCompanySelect({ Search: search.value, PageIndex: 1, PageCount: 200 })
  const companies = useRecord(getCompanyData, ({ BizData }) => {
    // Once a choice is saved here, replies leave the name alone, so a late one can't bring back
    // the former default.
    if (!hasChosen) defaultName.value = BizData?.DefaultItem?.Name || defaultName.value || ''
    return BizData?.List
  })
  useShownAgain(() => {
    if (companies.state === 'failed') void companies.renew()
  })

  /** True when it became the default. */
  async function makeDefault({ IdStr, Name }: LogisticsCompany): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    const reply = await verifyIfLost(SaveCusLogCom({ LogisticsId: IdStr }), async () => {
      const { Result, BizData } = await getCompanyData()
      // A failed check gives undefined, not false: it doesn't show whether the save arrived.
      return Result ? BizData?.DefaultItem?.IdStr === IdStr : undefined
    })
    isSaving.value = false
    toast(reply.Result ? '设置成功' : failureText({ ...reply, Message: '' }, '设置失败'))
    if (!reply.Result) return false
    hasChosen = true
    defaultName.value = Name
    return true
  }

  const searchSoon = useDebounceFn(companies.restart, 500)
  return { companies, defaultName, search, isSaving, searchSoon, makeDefault }
}
