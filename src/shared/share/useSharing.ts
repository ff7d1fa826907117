import { computed, proxyRefs, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { getShareSettingsClient, getShareSettingsSu } from '@/shared/shop/shareSettings.ts'

/**
 * Whether goods may be shared from a page, and what their shares say. `may` is what the page shows. A tap asks
 * `await allows()`: nothing goes out before it is known who is credited, and whether prices may stand there.
 */
export function useSharing() {
  const { session, side } = usePage()
  const settings = useRecord(
    () => (side === 'Manage' ? getShareSettingsSu(session) : getShareSettingsClient(session)),
    ({ data }) => data,
  )
  const isKnown = computed(() => settings.state === 'ready' || settings.state === 'missing')
  const isAllowed = () => settings.value?.isAllowShare !== false
  const may = useLastKnown('mayShareGoods', true)
  watch([isKnown, isAllowed], () => isKnown.value && (may.value = isAllowed()))

  async function allows(): Promise<boolean> {
    if (!(await settings.ensureLoaded())) return false
    if (!isAllowed()) toast('没有该操作权限')
    return isAllowed()
  }

  return proxyRefs({
    settings: computed(() => settings.value),
    /** The settings have loaded or failed to: `may` can be relied on. */
    isSettled: computed(() => settings.state !== 'loading'),
    may,
    allows,
    renew: settings.renew,
  })
}
