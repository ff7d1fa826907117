import { readonly, shallowRef, type Ref } from 'vue'
import { usePage } from '@/kit/session/usePage.ts'
import { getShareSettingsClient } from '@/shared/shop/shareSettings.ts'

/** Whether packages show market prices: yes, until the seller's settings say otherwise. */
export function useMarkPrice(): Readonly<Ref<boolean>> {
  const { session } = usePage()
  const isShown = shallowRef(true)
  void getShareSettingsClient(session).then(({ data }) => {
    if (data) isShown.value = data.isShowMarkPrice
  })
  return readonly(isShown)
}
