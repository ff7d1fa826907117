import type { Manufacturer } from './company/manufacturers.ts'
import type { Customer } from './customers/customer.ts'
import type { Account } from './login/account.ts'
import { Refusal, type Asked } from './platform.ts'
import type { State } from './state.ts'

/** Whose orders, money and data an account may see and change: its own customer's, and those of whom it serves. */
export function serves(account: Account, customer: Customer): boolean {
  const { Id, customer: own, ManufacturersId, IsOrdinaryStaff } = account
  const { CompanyId, salesman, dealer } = customer
  if (own) return customer === own || dealer === own.Id
  return CompanyId === ManufacturersId && (!IsOrdinaryStaff || salesman === Id || !(salesman || dealer))
}

/** What changes an account, fills its cart, or spends its money. */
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

/** Visitors share one account, and what one of them leaves there the next would find. */
export function refuseGuestChange(state: State, call: string, fields: object, { token, login }: Asked): void {
  if (!changes.has(call)) return
  const named = [...JSON.stringify(fields).matchAll(/"(?:customerId|sys(?:tem)?UserId)":"(\w+)"/gi)].map(
    ([, id]) => id,
  )
  const isGuest = (one: Account | undefined) => one?.customer?.isGuest === true
  const asks = state.accounts.some(
    (one) => isGuest(one) && [one.Id, one.customer?.Id].some((id) => named.includes(id)),
  )
  if (asks || isGuest(state.tokens.get(token || login))) throw new Refusal('请先登录')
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

  /** Many requests tell only the manufacturer, not who asks: `asked` does. */
  function customer(id: string, asker: Manufacturer | Account, asked?: Asked): Customer {
    const found = state.customers.get(state.references.get(id) ?? id)
    const mayAsk = found && ('Type' in asker ? serves(asker, found) : found.CompanyId === asker.Id)
    if (!mayAsk || (asked && !mayKnow(asked, found.Id))) {
      const isForgotten = asked?.login && !state.tokens.has(asked.login)
      throw new Refusal(isForgotten ? '登录已失效，请重新登录' : `没有客户 ${id}`)
    }
    return found
  }

  function account({ token }: Asked): Account {
    const found = state.tokens.get(token)
    if (!found) throw new Refusal('登录已失效，请重新登录')
    return found
  }

  /** Somebody whom a request names by `sysUserId`. */
  function user(id: string, { Id }: Manufacturer): Account {
    const found = state.accounts.find((one) => one.Id === id && one.ManufacturersId === Id)
    if (!found) throw new Refusal(`没有账号 ${id}`)
    return found
  }

  /**
   * Whether the asker may read and change what belongs to a customer. For calls that name neither: only the login tells
   * who asks.
   */
  function mayKnow({ login }: Asked, owner: string): boolean {
    const asker = state.tokens.get(login)
    const customer = state.customers.get(owner)
    return !!asker && !!customer && serves(asker, customer)
  }

  return { manufacturer, tenant, customer, account, user, mayKnow }
}
