import { LaunchReader } from '@/phone/launch.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { launchedAddress, type OrderAddress } from './orderAddress.ts'

/** In a browser: hears which address was chosen, on the way back from the address book. */
export function useAddressAnswer(take: (address: OrderAddress) => void): void {
  const { view } = usePage()
  const kept = viewStorage(view.id)

  function hear(): void {
    const query = kept.get('answer')
    if (query === undefined) return
    kept.remove('answer')
    const address = launchedAddress(new LaunchReader(query))
    if (address) take(address)
  }
  hear()
  useShownAgain(hear)
}
