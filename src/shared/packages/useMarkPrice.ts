import { readonly, shallowRef, type Ref } from 'vue'
import { usePage } from '@/shared/session/usePage.ts'
import { getShareSettingsClient } from '@/shared/share/shareSettings.ts'

/** Whether packages show market prices: yes, until the seller's settings say otherwise. */
export function useMarkPrice(): Readonly<Ref<boolean>> {
  const { session } = usePage()
  const isShown = shallowRef(true)
  void getShareSettingsClient(session).then((settings) => {
    if (settings) isShown.value = settings.isShowMarkPrice
  })
  return readonly(isShown)
}
