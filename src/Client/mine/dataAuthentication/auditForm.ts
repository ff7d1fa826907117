/*
 * Turns a customer's record into an editable form, checks it, and turns it into the request for
 * the review. `formOf` fills gaps with empty values, which `refusalOf` relies on when it trims and
 * measures them; `auditInfo` then reduces the three choices to their ids. `isEditable` and
 * `auditText` read the review's state separately.
 */
import type {
  AuditStateCode,
  CustomerAuditInfo,
  CustomerChoice,
  CustomerDetail,
} from '@/platform/customerDetail.ts'
import { placeOf, placeRows, type CustomerPlace } from '@/shared/customers/place.ts'
import type { Shape } from '@/kit/form/merge.ts'

/**
 * Fields that go from form to request unchanged. The omitted ones come from the choices or from
 * the `rest` that `auditInfo` takes.
 */
type SentAsTyped = Omit<
  CustomerAuditInfo,
  'customerId' | 'manufacturersId' | 'ImgList' | 'PropertyId' | 'ShopTypeId' | 'MainProductId'
>

export interface AuditForm extends SentAsTyped, CustomerPlace {
  Property: CustomerChoice
  ShopType: CustomerChoice
  MainProduct: CustomerChoice
}

/**
 * The age becomes text: 35 gives "35", and a missing one gives "" rather than "undefined".
 */
export function formOf(record: CustomerDetail): AuditForm {
  return {
    CustomerName: record.CustomerName ?? '',
    SubName: record.SubName ?? '',
    LinkmanName: record.LinkmanName ?? '',
    LinkmanPhone: record.LinkmanPhone ?? '',
    Phone1: record.Phone1 ?? '',
    Sex: record.Sex ?? false,
    Age: String(record.Age ?? ''),
    BusinessLicense: record.BusinessLicense ?? '',
    Property: { IdStr: record.PropertyIdStr ?? '', Name: record.PropertyName },
    ShopType: { IdStr: record.ShopTypeIdStr ?? '', Name: record.ShopTypeName },
    MainProduct: { IdStr: record.MainProductIdStr ?? '', Name: record.MainProductName },
    ...placeOf(record),
  }
}

const idOf = ({ IdStr }: CustomerChoice) => IdStr

export const auditShape: Shape<AuditForm> = {
  rows: {
    CustomerName: '客户名称',
    SubName: '客户简称',
    LinkmanName: '客户姓名',
    LinkmanPhone: '手机号码',
    Phone1: '其他手机号',
    Sex: '客户性别',
    Age: '客户年龄',
    BusinessLicense: '营业执照编号',
    Property: '客户属性',
    ShopType: '门店类型',
    MainProduct: '主营产品',
    ...placeRows,
  },
  tells: { Property: idOf, ShopType: idOf, MainProduct: idOf },
}

/** Placeholders of the fields, also shown as messages when a needed one is empty. */
export const prompts = {
  CustomerName: '请输入客户名称',
  SubName: '请输入客户简称',
  LinkmanName: '请输入客户姓名',
  LinkmanPhone: '请输入手机',
  Phone1: '请输入手机',
  Age: '请输入年龄',
  BusinessLicense: '请输入营业执照编号',
}

/** Why the data can't be sent; undefined when they can. */
export function refusalOf(form: AuditForm): string | undefined {
  // The order decides which prompt is shown when several are empty. `Phone1` isn't needed: it is
  // only measured below if filled, so "0571" with its 4 characters is refused and "" passes.
  const needed: [value: string, prompt: string][] = [
    [form.CustomerName, prompts.CustomerName],
    [form.LinkmanName, prompts.LinkmanName],
    [form.LinkmanPhone, prompts.LinkmanPhone],
    [form.BusinessLicense, prompts.BusinessLicense],
    [form.Property.IdStr, '请选择客户属性'],
    [form.ShopType.IdStr, '请选择门店类型'],
    [form.MainProduct.IdStr, '请选择主营产品'],
    [form.regionNames, '请选择所在地区'],
    [form.address, '请输入详细地址'],
  ]
  const empty = needed.find(([value]) => !value.trim())
  if (empty) return empty[1]
  if ([form.LinkmanPhone, form.Phone1].some((phone) => phone && phone.length < 11)) return '手机号格式错误'
}

/**
 * `regionNames` and `found` are taken out because the remaining form is spread into the request,
 * where TypeScript wouldn't report surplus fields.
 */
export function auditInfo(
  { Property, ShopType, MainProduct, regionNames: _, found: __, ...typed }: AuditForm,
  rest: Pick<CustomerAuditInfo, 'customerId' | 'manufacturersId' | 'ImgList'>,
): CustomerAuditInfo {
  return {
    ...typed,
    ...rest,
    PropertyId: Property.IdStr,
    ShopTypeId: ShopType.IdStr,
    MainProductId: MainProduct.IdStr,
  }
}

/** Whether customers can change their data: not during the review, nor once it is passed. */
export const isEditable = (state: AuditStateCode | undefined): boolean => state === 1 || state === 9

/** How the review stands; "" while there is nothing to review. */
export function auditText(state: AuditStateCode): string {
  // `??` keeps the "" of state 1, as it replaces only null and undefined; a code outside the table
  // reads like 9.
  return { 0: '审核通过', 1: '', 2: '资料正在审核中', 9: '审核不通过' }[state] ?? '审核不通过'
}
