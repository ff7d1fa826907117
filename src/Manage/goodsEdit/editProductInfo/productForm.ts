import type { ProductRecord } from '@/platform/goodsEdit.ts'
import { checkMoney } from '@/shared/form/checks.ts'

/** How a new product begins. */
export const newProduct = (): ProductRecord => ({
  Name: '',
  CategoryId: '',
  CategoryName: '',
  UnitId: '',
  UnitName: '',
  LargerUnits: [],
  MarketPrice: '',
  CostPrice: '',
  LevelPrices: [],
  IsPutaway: false,
  ModelNum: '',
  BrandId: '',
  BrandName: '',
  LabelId: '',
  LabelName: '',
  ProductCode: '',
  Barcode: '',
})

export const ownFormula = 1

/** A ratio as it may be typed: at most three digits, and two after the point. */
export const ratioText = (typed: string): string => /^\d{0,3}(?:\.\d{0,2})?/.exec(typed)?.[0] ?? ''

/** Why one can't go on to the pictures yet; undefined when one can. */
export function productRefusal(product: ProductRecord): string | undefined {
  if (product.MarketPriceCalType === ownFormula) {
    const isFilled = [product.PriceProfit, product.PriceMultiple].every((text) => Number(text || 0) > 0)
    if (!isFilled) return '自定义公式不可为空/0，请重新输入'
  }
  if (!product.Name.trim()) return '请输入商品名称'
  if (!product.CategoryId) return '请选择商品类别'
  if (!product.UnitId) return '请选择计量单位'
  if (!checkMoney(product.MarketPrice)) return '请输入市场价'
  if (product.CostPrice && !checkMoney(product.CostPrice)) return '采购价格式不正确'
  if (product.LevelPrices.some(({ OrderPrice }) => OrderPrice && !checkMoney(OrderPrice)))
    return '级别价格式不正确'
  if (product.LargerUnits.some(({ Ratio }) => !(Number(Ratio) > 0))) return '请填写副单位的换算关系'
  return undefined
}
