import type { CallDefinition } from '../src/platform/call.ts'
import { uploadIdCard } from '../src/platform/uploads.ts'
import type { Manufacturer } from './company/manufacturers.ts'
import type { Customer } from './customers/customer.ts'
import type { Account } from './login/account.ts'
import { LoginOver, Refusal, type Asked } from './platform.ts'
import type { State } from './state.ts'

/** Whose orders, money and data an account may see and change: its own customer's, and those of whom it serves. */
export function serves(account: Account, customer: Customer): boolean {
  const { Id, customer: own, ManufacturersId, IsOrdinaryStaff } = account
  const { CompanyId, salesman, dealer } = customer
  if (own) return customer === own || dealer === own.Id
  return CompanyId === ManufacturersId && (!IsOrdinaryStaff || salesman === Id || !(salesman || dealer))
}

/** Calls that change an account, fill its cart, or spend its money. */
const changes = new Set(
  (
    'UpdateAccountPwd UpdateOwnAccount UpdateCustomerJson BindCustomerPhone WeixAuthorizeAfterLogin UnWeixinBind ' +
    'UpdateCustomerPwd SetMessageRead SendTalkMessage DelSearchGoodsHistory SaveCusLogCom BuyCardResult ' +
    'SaveCustomerBankAccount SaveCustomerAuditInfo AddCustomerInvoice UpdateCustomerInvoice AddCustomerSuggestion ' +
    'SaveReceAddress SetDefaultReceAddress DeleteReceAddress AddFacorites AddOrCancelFacorites ConcernShop ' +
    'CancelFacorites CancelConcernShop ReOrder ProductReorderByJson DeleteCart UpdateCartSelect UpdateCartUnit ' +
    'UpdateOrderByJson CancelOrder EditPresellOrder SaveVarlenParentOrderInfo UpdateLogOuptStateJson ' +
    'LeadCoupon AddCart UpdateCart UpdateCartByJson InsertCart InsertCartContainsLiveProduct InsertPromotionCart ' +
    'AddCartPartMatch AddCartRecommandMatch BatchAddCartLife AddPresellOrder AddOrderByJson AddPointOrder ' +
    'AddWholeHouseOrder orderAppPay CreateAppPay CreateWxH5Pay AddDepositTopup AddDepositCutMoney GetCombPay ' +
    'GetWxAppPay GetOrderAliPay GetWeixinPayPageCode SetOrderOnlinePay'
  ).split(' '),
)

/** Whether a visitor is about to change something. They all share one account, so the next one would find it. */
function isGuestChange(
  state: State,
  call: string,
  named: readonly Named[],
  { token, login }: Asked,
): boolean {
  if (!changes.has(call)) return false
  const isGuest = (one: Account | undefined) => one?.customer?.isGuest === true
  const asks = state.accounts.some(
    (one) => isGuest(one) && named.some(({ id }) => id === one.Id || id === one.customer?.Id),
  )
  return asks || isGuest(state.tokens.get(token || login))
}

interface Named {
  field: string
  id: string
}

/** Whether the asker is the account or customer that a request names, or sells for the same company. */
function isOwn({ accounts, customers, references }: State, asker: Account, { field, id }: Named) {
  const user = /user/i.test(field) ? accounts.find((one) => one.Id === id) : undefined
  const customer = customers.get(references.get(id) ?? id) ?? user?.customer
  const company = customer?.CompanyId ?? user?.ManufacturersId
  if (!company || asker.Id === id) return true
  return asker.customer ? !!customer && serves(asker, customer) : asker.ManufacturersId === company
}

/** The picture of an ID card. Applicants without an account send it, by the same call as all other uploads. */
const isIdCard = ({ path }: CallDefinition, { category = '' }: { category?: string }): boolean =>
  path === uploadIdCard.path && ['137', '138'].includes(category)

/** A product by a link from outside, which shows it without a login, and whether its price is shown. */
const isOutsideLook = ({ name }: CallDefinition, fields: object): boolean =>
  ['GetProductDetailNew', 'GetShareSettingsClient'].includes(name) &&
  JSON.stringify(fields).includes('"customerId":""')

/** Why a request isn't carried out, whatever it asks for; "" when it is. */
export function refusalOf(state: State, call: CallDefinition, fields: object, asked: Asked): string {
  const named = [...JSON.stringify(fields).matchAll(/"(\w*Id)":"(\w+)"/gi)].map(
    ([, field = '', id = '']): Named => ({ field, id }),
  )
  if (isGuestChange(state, call.name, named, asked)) return '请先登录'
  // A token says who asks.
  if (call.anyone || call.server === 'rest' || call.server === 'pay') return ''
  if (isIdCard(call, fields) || isOutsideLook(call, fields)) return ''
  const asker = state.tokens.get(asked.login)
  if (!asker) return new LoginOver().message
  return named.every((one) => isOwn(state, asker, one)) ? '' : '没有权限'
}

/** Who a request names. Whoever doesn't exist, or is none of the asker's business, is refused. */
export function rights(state: State) {
  function manufacturer(id = ''): Manufacturer {
    const found = state.manufacturers.find((one) => one.Id === id)
    if (!found) throw new Refusal(`没有厂家 ${id}`)
    return found
  }

  function tenant(dbkey: string): Manufacturer {
    const found = state.manufacturers.find((one) => one.DBName === dbkey)
    if (!found) throw new Refusal(`没有数据库 ${dbkey}`)
    return found
  }

  function customer(id: string, asker: Manufacturer | Account): Customer {
    const found = state.customers.get(state.references.get(id) ?? id)
    const mayAsk = found && ('Type' in asker ? serves(asker, found) : found.CompanyId === asker.Id)
    if (!mayAsk) throw new Refusal('没有这个客户，或已由他人负责')
    return found
  }

  function account({ token }: Pick<Asked, 'token'>): Account {
    const found = state.tokens.get(token)
    if (!found) throw new LoginOver()
    return found
  }

  /** Somebody whom a request names by `sysUserId`. */
  function user(id: string, { Id }: Manufacturer): Account {
    const found = state.accounts.find((one) => one.Id === id && one.ManufacturersId === Id)
    if (!found) throw new Refusal(`没有账号 ${id}`)
    return found
  }

  /** Who asks by a call that names nobody: only the login tells. */
  function caller({ login }: Asked): Account {
    return account({ token: login })
  }

  /** Whether the caller may read and change what belongs to a customer. */
  function mayKnow(asked: Asked, owner: string): boolean {
    const asker = caller(asked)
    const customer = state.customers.get(owner)
    return !!customer && serves(asker, customer)
  }

  return { manufacturer, tenant, customer, account, user, caller, mayKnow }
}
