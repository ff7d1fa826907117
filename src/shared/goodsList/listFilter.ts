import type { ViewEvents } from '@/phone/events.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { ProductSortKey } from '@/platform/goodsLists.ts'
import type { Session } from '@/kit/session/session.ts'
import { noFilter, showsSpecs, type GoodsFilter } from '@/shared/product/goodsQuery.ts'

type Mode = Pick<Session, 'isAppProductShowMulti'>

/** The filter of `Nameproduct`: only what it names, nothing that was chosen before. */
export function namedFilter(session: Mode, named: ViewEvents['Nameproduct'] = {}): GoodsFilter {
  const { proname, CategoryId, BrandId, LabelId, specshow, productIdStr } = named
  return {
    ...noFilter(session),
    searchName: proname ?? '',
    categoryId: CategoryId ?? '',
    BrandId: BrandId ?? '',
    LabelId: LabelId ?? '',
    productIdStr: productIdStr ?? '',
    ...(specshow && { specshow: showsSpecs(specshow) }),
  }
}

/** In the app the launch values count only when the opener says that it filters, or names a shop. */
export function launchFilter(session: Mode, launch: LaunchReader, inApp: boolean): GoodsFilter {
  const isFiltered = !inApp || launch.text('isinitproductlistpage') === 'false' || launch.text('acId')
  if (!isFiltered) return noFilter(session)
  const named = {
    proname: launch.text('proname'),
    CategoryId: launch.text('CategoryId'),
    BrandId: launch.text('BrandId'),
    LabelId: launch.text('LabelId'),
    specshow: launch.text('specshow'),
    productIdStr: launch.text('productIdStr'),
  }
  return {
    ...namedFilter(session, named),
    imgHash: launch.text('imgHash'),
  }
}

interface SortOption {
  value: ProductSortKey
  text: string
}

/** The ways to sort goods: by sales only where those are shown. */
export function sortOptions({
  IsOrderCount,
  IsDeliver,
}: Pick<Session, 'IsOrderCount' | 'IsDeliver'>): SortOption[] {
  const sales: SortOption[] = [
    { value: 'salesAsc', text: '销量从低到高' },
    { value: 'salesDesc', text: '销量从高到低' },
  ]
  const monthSales: SortOption[] = [
    { value: 'monthSalesAsc', text: '月销量从低到高' },
    { value: 'monthSalesDesc', text: '月销量从高到低' },
  ]
  return [
    { value: 'default', text: '默认' },
    { value: 'priceAsc', text: '价格从低到高' },
    { value: 'priceDesc', text: '价格从高到低' },
    ...(IsOrderCount || IsDeliver ? sales : []),
    ...(IsDeliver ? monthSales : []),
  ]
}

export const stockOptions = [
  { value: 0, text: '不限' },
  { value: 1, text: '有货' },
  { value: 2, text: '无货' },
] as const

/** The side menu's confirm button tells how many goods it leads to. */
export function confirmText(count: number | undefined): string {
  return count === undefined ? '确定' : `确定(${count}件商品)`
}
