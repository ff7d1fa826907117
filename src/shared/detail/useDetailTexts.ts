import { proxyRefs, shallowRef, watch } from 'vue'
import { GetAttachList } from '@/platform/uploads.ts'
import { GetProductDescription, type Attachment } from '@/platform/goods.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** What arrives after the product: its files and its long description. */
export function useDetailTexts({ goods }: { goods: { product: { IdStr: string } | undefined } }) {
  const { session } = usePage()
  const { ParentmanufacturersId: mid, manufacturersId: ManufacturersId, dbkey } = session
  const files = shallowRef<Attachment[]>([])

  async function loadFiles(itemId: string): Promise<void> {
    // Visitors without a login have no `dbkey`.
    if (!dbkey) return
    const query = { dbkey, itemId, category: '2', flag: '', ManufacturersId, isAffId: false } as const
    const { data, failed } = await GetAttachList(query)
    if (!failed && goods.product?.IdStr === itemId) files.value = Array.isArray(data) ? data : []
  }

  const description = useRecord(
    async () => {
      const pid = goods.product?.IdStr ?? ''
      // Files load first: they stand above the description, and would push it away.
      await loadFiles(pid)
      return GetProductDescription({ mid, pid })
    },
    ({ data }) => data,
    { immediate: false },
  )

  watch(
    () => goods.product,
    (product, former) => {
      if (product && product.IdStr === former?.IdStr) return void description.renew()
      files.value = []
      if (product) void description.restart()
      else description.set(undefined)
    },
    { immediate: true },
  )

  return proxyRefs({ files, description })
}
