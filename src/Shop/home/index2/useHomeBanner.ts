import { GetFloorDetailDataFillList, GetFloorListNew, GetFloorPageList } from '@/platform/FloorPage.ts'
import { floorLooks } from '@/shared/floors/looks.ts'
import { useFloors } from '@/shared/floors/useFloors.ts'

/** The first banner of the decorated home, as its only floor. */
export function useHomeBanner() {
  const floors = useFloors()
  let pageId = ''
  void floors.show({
    async floors() {
      const pages = await GetFloorPageList({})
      pageId = pages.BizData?.[0]?.IdStr ?? ''
      if (!pages.Result || !pageId) return { ...pages, BizData: [] }
      const reply = await GetFloorListNew({ pageId })
      const banner = reply.BizData?.find(({ TemplateId }) => floorLooks.get(TemplateId)?.kind === 'banner')
      return { ...reply, BizData: banner ? [banner] : [] }
    },
    items: ({ ManufacturersId: floorAffidataId, IdStr: floorid }) =>
      GetFloorDetailDataFillList({ pageId, floorAffidataId, floorid, flag: false, source: 2 }),
  })
  return floors
}
