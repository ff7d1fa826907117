/*
 * Offers a searchable list of delivery companies and saves one as the default. Loading starts when
 * the caller runs `getCompanyData` or `searchSoon`; both read `search` at that moment. Two plain
 * variables guard against late replies: `newest` for the list, `hasChosen` for the default's name.
 */
import { useDebounceFn } from '@vueuse/core'
import { shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetLogisticsCompanySelect, SaveCusLogCom, type LogisticsCompany } from '@/platform/order.ts'

/** The company that delivers to a customer unless an order says otherwise. */
export function useLogisticsCompanies() {
  const companies = shallowRef<readonly LogisticsCompany[]>([])
  const defaultName = shallowRef('')
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  const search = shallowRef('')
  const isSaving = shallowRef(false)
  let newest = 0
  let hasChosen = false

  async function getCompanyData(): Promise<void> {
    const turn = ++newest
    companies.value = []
    state.value = 'loading'
    const reply = await GetLogisticsCompanySelect({ Search: search.value, PageIndex: 1, PageCount: 200 })
    // A later call has raised `newest`, so this reply belongs to an older search and must not
    // replace the list.
    if (turn !== newest) return
    companies.value = reply.BizData?.List ?? []
    state.value = reply.Result ? 'ready' : 'failed'
    const name = reply.BizData?.DefaultItem?.Name
    if (name && !hasChosen) defaultName.value = name
  }

  /** True when it became the default. */
  async function bindClickFun({ IdStr, Name }: LogisticsCompany): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    const { Result } = await SaveCusLogCom({ LogisticsId: IdStr })
    isSaving.value = false
    toast(Result ? '设置成功' : '设置失败')
    if (!Result) return false
    hasChosen = true
    defaultName.value = Name
    return true
  }

  // Typing "a" and 300 ms later "ab" makes one request, for "ab", 500 ms after the last call.
  const searchSoon = useDebounceFn(getCompanyData, 500)
  return { companies, defaultName, state, search, isSaving, getCompanyData, searchSoon, bindClickFun }
}
