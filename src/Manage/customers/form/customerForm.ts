/*
 * Turns a stored customer into an editable form and the form back into the record that saves it.
 * `customerFormOf` fills the gaps of a record with empty values, and `newCustomerForm` starts from
 * an empty record by the same path. `customerSave` then reduces choices, labels and staff to their
 * ids and adds the session's ids. What the session's edition allows decides the defaults on the
 * way in and which fields are sent on the way out. `customerShape` names the rows and gives plain
 * values for fields that hold objects.
 */
import type { CustomerLabel } from '@/platform/customer.ts'
import type { CustomerChoice, CustomerDetail, CustomerSave } from '@/platform/customerDetail.ts'
import type { AreaPathItem } from '@/shared/people/AreaPicker.vue'
import { idsOf, withUsual, type Salesmen, type StaffMember } from './salesmen.ts'
import { isZimo } from '@/shared/customers/isZimo.ts'
import type { Session } from '@/kit/session/session.ts'
import { placeOf, placeRows, type CustomerPlace } from '@/shared/customers/place.ts'
import type { Shape } from '@/kit/form/merge.ts'

/** What a form sends as it was typed. */
type Typed = Pick<
  CustomerSave,
  | 'cusotmerName'
  | 'customerCode'
  | 'position'
  | 'companyPhone'
  | 'email'
  | 'fax'
  | 'remark'
  | 'signStarDate'
  | 'signendDate'
  | 'linkManName'
  | 'linkManPhone'
  | 'QQ'
  | 'Account'
  | 'pwd'
  | 'bankAccountName'
  | 'bankName'
  | 'bankAccount'
  | 'inviceTitle'
  | 'taxpayerCode'
  | 'isCoo'
  | 'IsExclusive'
  | 'Phone1'
  | 'Phone2'
  | 'Sex'
  | 'Age'
> &
  Required<Pick<CustomerSave, 'mainBusiness' | 'SubName' | 'BusinessLicense' | 'BirthDay'>>

/** A customer as staff enter or change it. */
export interface CustomerForm extends Typed, CustomerPlace {
  area: AreaPathItem
  level: CustomerChoice
  labels: CustomerLabel[]
  /**
   * Saved as two fields: the usual salesman (or `rowId` where only one is allowed) and the ids of
   * `members`.
   */
  salesmen: Salesmen
  deliverer: StaffMember
  /** The customer's contact in customer service ("所属客服专员"). */
  commissioner: StaffMember
  /**
   * This and the next two choices are sent only where `IsCustomerPemba` is set.
   */
  Property: CustomerChoice
  ShopType: CustomerChoice
  MainProduct: CustomerChoice
}

type Edition = Pick<Session, 'IsCustomerMultipleStaff' | 'IsCustomerPemba' | 'ParentmanufacturersId'>

/** Whether this edition asks what customers trade in, and where they are on the map. */
export const knowsTrade = (session: Edition): boolean => session.IsCustomerPemba || isZimo(session)

const idOf = ({ IdStr }: { IdStr: string }) => IdStr
const staffIdOf = ({ Id }: StaffMember) => Id

/** The rows of the form. A field without a row ("") is sent as it is stored. */
export const customerShape: Shape<CustomerForm> = {
  rows: {
    cusotmerName: '客户名称',
    SubName: '客户简称',
    linkManName: '客户姓名',
    linkManPhone: '手机号码',
    BusinessLicense: '营业执照编号',
    Property: '客户属性',
    ShopType: '门店类型',
    MainProduct: '主营产品',
    ...placeRows,
    area: '所属区域',
    BirthDay: '生日时间',
    mainBusiness: '主营业务',
    level: '客户级别',
    labels: '客户标签',
    deliverer: '所属配送员',
    IsExclusive: '是否专属客户',
    salesmen: '所属业务员',
    isCoo: '是否合作',
    Account: '登录账号',
    pwd: '登录密码',
    customerCode: '客户编码',
    commissioner: '所属客服专员',
    position: '公司职位',
    signStarDate: '签约起始时间',
    signendDate: '签约结束时间',
    Age: '客户年龄',
    Phone1: '其他联系方式1',
    Phone2: '其他联系方式2',
    Sex: '客户性别',
    QQ: 'QQ',
    email: '邮箱',
    remark: '备注',
    companyPhone: '',
    fax: '',
    bankAccountName: '',
    bankName: '',
    bankAccount: '',
    inviceTitle: '',
    taxpayerCode: '',
  },
  tells: {
    Property: idOf,
    ShopType: idOf,
    MainProduct: idOf,
    area: idOf,
    level: idOf,
    // Sorted, so that the same labels picked in another order give the same value. `map` has made
    // a new array, so the form's own order is not touched.
    labels: (labels) => labels.map(idOf).sort(),
    deliverer: staffIdOf,
    commissioner: staffIdOf,
    // Changing only the usual salesman gives another value even if the members stay the same. The
    // shown names, `rowId` and `former` are left out.
    salesmen: ({ usual, members }) => [usual.Id, idsOf(members).sort()],
  },
}

/** The platform writes a missing date as one of the year 1753, and others with a time. */
const dateOf = (text = '') => (text.startsWith('1753') ? '' : text.split(/[ T]/)[0]!)

/** Some records have their ids as numbers. */
const staffMember = (id: string | number = '', Name = ''): StaffMember => ({ Id: String(id || ''), Name })

/**
 * Builds the salesmen of a record. `rowId` and `usual` both start from `StaffId`; `members` is
 * filled only where several are allowed.
 */
const salesmenOf = (record: CustomerDetail, isMultiple: boolean): Salesmen => {
  const { StaffName = '', MulStaffIdList = [], MulStaffNameList = [] } = record
  const usual = staffMember(record.StaffId, StaffName)
  const alone = { names: StaffName, rowId: usual.Id, usual }
  if (!isMultiple) return { ...alone, members: [] }
  // Ids and names are two lists matched by position, so their order must not be changed
  // separately. An id without a name gets "".
  const members = MulStaffIdList.map((id, index) => staffMember(id, MulStaffNameList[index]))
  // Older records name their only salesman, but have no list of several.
  if (!members.length) return withUsual({ ...alone, members })
  // For ids 3003 and 5002 the names are joined with a comma; if the list of names is empty,
  // `StaffName` is shown instead.
  return { ...alone, names: MulStaffNameList.join() || StaffName, members }
}

/** The form of a customer as the platform has it. */
export function customerFormOf(record: CustomerDetail, session: Edition): CustomerForm {
  const { IsCustomerMultipleStaff } = session
  // The password starts empty and is not taken from the record. `IsExclusive` is true wherever
  // only one salesman is allowed, and `isCoo` is true unless `isZimo` holds; only otherwise does
  // the record decide.
  return {
    cusotmerName: record.CustomerName ?? '',
    SubName: record.SubName ?? '',
    linkManName: record.LinkmanName ?? '',
    linkManPhone: record.LinkmanPhone ?? '',
    BusinessLicense: record.BusinessLicense ?? '',
    Property: { IdStr: record.PropertyIdStr ?? '', Name: record.PropertyName },
    ShopType: { IdStr: record.ShopTypeIdStr ?? '', Name: record.ShopTypeName },
    MainProduct: { IdStr: record.MainProductIdStr ?? '', Name: record.MainProductName },
    ...placeOf(record),
    area: { IdStr: record.AttributionAreaIdStr ?? '', Name: record.GAttributionAreaValue ?? '' },
    BirthDay: dateOf(record.BirthDayStr),
    mainBusiness: record.MainBusiness ?? '',
    level: { IdStr: record.LevelIdStr ?? '', Name: record.CustomerLevel },
    labels: (record.LableList ?? []).map(({ Lable, LableIdStr }) => ({ IdStr: LableIdStr, Lable })),
    IsExclusive: !IsCustomerMultipleStaff || (record.IsExclusive ?? false),
    salesmen: salesmenOf(record, IsCustomerMultipleStaff),
    deliverer: staffMember(record.StaffDeliveryId, record.StaffDeliveryName),
    isCoo: !isZimo(session) || (record.IsCooperation ?? false),
    Account: record.Account ?? '',
    pwd: '',
    customerCode: record.CustomeCode ?? '',
    commissioner: staffMember(record.StaffCommissionerId, record.StaffCommissionerName),
    position: record.Position ?? '',
    signStarDate: dateOf(record.SignedBeginTime),
    signendDate: dateOf(record.SignedEndTime),
    Age: String(record.Age ?? ''),
    Phone1: record.Phone1 ?? '',
    Phone2: record.Phone2 ?? '',
    Sex: record.Sex ?? false,
    QQ: record.Qq ?? '',
    email: record.Email ?? '',
    companyPhone: record.CompanyPhone ?? '',
    fax: record.Fax ?? '',
    remark: record.Remark ?? '',
    bankAccountName: record.BankAccountName ?? '',
    bankName: record.BankName ?? '',
    bankAccount: record.BankAccount ?? '',
    inviceTitle: record.InvoiceTitle ?? '',
    taxpayerCode: record.TaxpayerCode ?? '',
  }
}

/**
 * The empty record would give `isCoo` as true in editions where `isZimo` is false, so it is set
 * after the spread.
 */
export const newCustomerForm = (session: Edition): CustomerForm => ({
  ...customerFormOf({}, session),
  isCoo: false,
})

type Sender = Edition & Pick<Session, 'dbkey' | 'manufacturersId' | 'SystemUserId'>

/**
 * The record that saves a form. A new customer names itself by `imgCusId` and leaves out what was never chosen; a known
 * one has its `customerId`. `ImgList` holds the photos where the edition has any.
 */
export function customerSave(
  form: CustomerForm,
  session: Sender,
  { customerId = '', imgCusId, ImgList = '' }: { customerId?: string; imgCusId?: string; ImgList?: string },
): CustomerSave {
  // Takes out the fields that are sent as ids under other names, and drops `regionNames` and
  // `found`, which belong to the form alone. A field added to `CustomerForm` reaches the request
  // through `rest` unless it is taken out here or below.
  const { area, level, labels, salesmen, deliverer, commissioner, regionNames: _, found: __, ...rest } = form
  // These are sent only under conditions, so they must not be part of `typed`, which is spread
  // into each request.
  const { Property, ShopType, MainProduct, SubName, BusinessLicense, BirthDay, ...typed } = rest
  const isNew = !customerId
  // A new customer's empty id becomes undefined, which JSON leaves out. For a known customer "" is
  // kept, so that a cleared choice is sent as cleared.
  const chosen = (id: string) => (isNew && !id ? undefined : id)
  // Later keys win, so `mainBusiness` has to stand after `typed` to replace it. For a new customer
  // it is undefined unless `knowsTrade` holds. Where `IsCustomerPemba` is false, the last spread
  // adds nothing.
  return {
    dbkey: session.dbkey,
    customerId,
    ManufacturersId: session.ParentmanufacturersId,
    parentId: session.manufacturersId,
    sysUserId: session.SystemUserId,
    ...typed,
    ...(isNew ? { imgCusId: imgCusId ?? '' } : { BirthDay }),
    mainBusiness: isNew && !knowsTrade(session) ? undefined : typed.mainBusiness,
    attributionAreaId: chosen(area.IdStr),
    levelId: level.IdStr,
    LableIds: labels.map(({ IdStr }) => IdStr).join(),
    staffId: session.IsCustomerMultipleStaff ? salesmen.usual.Id : salesmen.rowId,
    mulStaffIds: idsOf(salesmen.members).join(),
    StaffDeliveryId: chosen(deliverer.Id),
    staffCommissionerId: chosen(commissioner.Id),
    IsMult: false,
    ...(session.IsCustomerPemba && {
      SubName,
      BusinessLicense,
      PropertyId: Property.IdStr,
      ShopTypeId: ShopType.IdStr,
      MainProductId: MainProduct.IdStr,
      ImgList,
    }),
  }
}
