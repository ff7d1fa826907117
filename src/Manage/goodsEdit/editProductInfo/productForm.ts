import type { ProductRecord } from '@/platform/goodsEdit.ts'
import { checkMoney } from '@/kit/form/checks.ts'
import type { Shape } from '@/kit/form/merge.ts'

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

/** For comparing amounts: "9.50" equals "9.5", but an empty field isn't 0. */
const amount = (typed: string | undefined) => typed && Number(typed)

/** The rows of the form, and which values are compared when two people change the same product. */
export const productShape = (names: { brand: string; label: string }): Shape<ProductRecord> => ({
  rows: {
    Name: '商品名称',
    CategoryId: '商品类别',
    CategoryName: '商品类别',
    UnitId: '计量单位',
    UnitName: '计量单位',
    LargerUnits: '副单位',
    MarketPrice: '市场价',
    CostPrice: '采购价',
    LevelPrices: '级别价',
    IsPutaway: '是否上架',
    ModelNum: '商品型号',
    BrandId: names.brand,
    BrandName: names.brand,
    LabelId: names.label,
    LabelName: names.label,
    ProductCode: '商品编码',
    Barcode: '条形码',
    MarketPriceCalType: '价格模式',
    PriceProfit: '价格模式',
    PriceMultiple: '价格模式',
  },
  tells: {
    Name: (name) => name.trim(),
    CategoryName: () => '',
    UnitName: () => '',
    BrandName: () => '',
    LabelName: () => '',
    MarketPrice: amount,
    CostPrice: amount,
  },
  lists: {
    LargerUnits: {
      key: ({ Id }) => Id,
      name: ({ Name }) => Name,
      rows: { Ratio: '换算关系', IsOrder: '可订' },
      tells: { Ratio: amount },
    },
    LevelPrices: {
      key: ({ Id }) => Id,
      name: ({ LevelName }) => LevelName,
      rows: { OrderPrice: '供货价' },
      tells: { OrderPrice: amount },
    },
  },
})

export const ownFormula = 1

/**
 * A ratio as it may be typed: at most three digits, and two after the point. Some that are stored have more: those are
 * shortened key by key, and a wrong key leaves them as they were.
 */
export function ratioText(typed: string, former = ''): string {
  if (former.startsWith(typed)) return typed
  const allowed = /^\d{0,3}(?:\.\d{0,2})?/.exec(typed)?.[0] ?? ''
  return allowed !== typed && former.startsWith(allowed) ? former : allowed
}

/**
 * Why one can't go on to the pictures yet; undefined when one can. What stands there as it was `stored` is not refused: some
 * accounts can't change it, or don't even see it.
 */
export function productRefusal(product: ProductRecord, stored?: ProductRecord): string | undefined {
  const isWrong = (price: string, former: string | undefined) =>
    price !== '' && price !== former && !checkMoney(price)
  const { MarketPriceCalType: mode, PriceProfit, PriceMultiple } = product
  const isFormerMode =
    mode === stored?.MarketPriceCalType &&
    PriceProfit === stored?.PriceProfit &&
    PriceMultiple === stored?.PriceMultiple
  if (mode === ownFormula && !isFormerMode) {
    const isFilled = [PriceProfit, PriceMultiple].every((text) => Number(text || 0) > 0)
    if (!isFilled) return '自定义公式不可为空/0，请重新输入'
  }
  const isMissing = (name: 'CategoryId' | 'UnitId' | 'MarketPrice') =>
    !product[name] && (!stored || !!stored[name])
  if (!product.Name.trim()) return '请输入商品名称'
  if (isMissing('CategoryId')) return '请选择商品类别'
  if (isMissing('UnitId')) return '请选择计量单位'
  if (isMissing('MarketPrice')) return '请输入市场价'
  if (isWrong(product.MarketPrice, stored?.MarketPrice)) return '市场价格式不正确'
  if (isWrong(product.CostPrice, stored?.CostPrice)) return '采购价格式不正确'
  const formerPrice = (id: string) => stored?.LevelPrices.find(({ Id }) => Id === id)?.OrderPrice
  const wrong = product.LevelPrices.find(({ Id, OrderPrice }) => isWrong(OrderPrice, formerPrice(Id)))
  if (wrong) return `${wrong.LevelName}的价格格式不正确`
  const formerRatio = (id: string) => stored?.LargerUnits.find(({ Id }) => Id === id)?.Ratio
  const unmeasured = product.LargerUnits.find(
    ({ Id, Ratio }) => !(Number(Ratio) > 0) && Ratio !== formerRatio(Id),
  )
  return unmeasured && `请填写1${unmeasured.Name}等于多少${product.UnitName}`
}
