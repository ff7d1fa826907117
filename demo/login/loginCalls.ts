/*
 * Answers the calls by which somebody gets into the platform: password logins, a login by scanned
 * code and WeChat authorization, along with a few settings and agreement texts. The password
 * handlers share find, which matches the credentials against state.accounts. Loginck and LoginShop
 * only check and describe accounts, while the handlers that open a session pass the chosen account
 * to tokenOf and its token to remember. For WeChat, GetWebPageOauthCodeUrl has to run first,
 * because GetWeixAuthorizeInfoByDistribution uses up the code it put into state.weChatCodes.
 */
import * as AccountApi from '../../src/platform/Account.ts'
import { memberagreementapp, privacypolicy, serviceagreement } from '../../src/platform/agreement.ts'
import { GetCustomWebUrl, GetAPPInfo } from '../../src/platform/app.ts'
import {
  GetNonStandardCheckPower,
  GetPackageSetting,
  IsUseOldCategoryListStyle,
} from '../../src/platform/switches.ts'
import {
  GetWebPageOauthCodeUrl,
  GetWeixAuthorizeInfoByDistribution,
  Loginck,
  LoginForAuthorized,
  LoginShop,
  type LoginReply,
} from '../../src/platform/accounts.ts'
import { accountOfMember, lockCustomer } from '../distribution/broughtBy.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { listed, loginReply, weChatAccount, type Account } from './account.ts'

export function serveLogin(platform: Platform, state: State): void {
  const { manufacturer } = rights(state)
  // The ban is looked up by customer id in state.cards, so an account without a customer, or a
  // customer without an entry there, counts as not banned.
  const isBanned = ({ customer }: Account) => !!customer && !!state.cards.get(customer.Id)?.isBanned
  function find(login: string, password: string): Account[] {
    // The login may be an account name or a phone number, so several accounts can match at once.
    // They keep the order of state.accounts, which matters to the callers that take the first.
    const found = state.accounts.filter(
      (one) => (one.Account === login || one.Phone === login) && one.password === password,
    )
    // The length has to be tested too: every() is true for an empty list, so a wrong password
    // would otherwise be reported as a ban. With one banned account out of three, nothing is
    // thrown and the last line leaves the other two.
    if (found.length && found.every(isBanned)) throw new Refusal('账号已禁用，请联系商家')
    const applicant = state.disTeam.find(
      ({ applied }) => applied?.Account === login && applied.Password === password,
    )
    // An application only matters while no account matches. State 0 is still pending and 2 was
    // turned down; with another state the empty list goes back, and the caller gives its own
    // message about a wrong password.
    if (!found.length && applicant?.state === 0) throw new Refusal('您的申请正在审核中，通过后就能登录')
    if (!found.length && applicant?.state === 2) throw new Refusal('您的申请未通过，请联系商家')
    return found.filter((one) => !isBanned(one))
  }

  function tokenOf(account: Account): string {
    // The random part gives each login its own token, so one account can have several at a time.
    // The token goes into both stores; state.tokens is the one that leads back to the account.
    const token = `${account.Id}.${crypto.randomUUID()}`
    platform.tokens.add(token)
    state.tokens.set(token, account)
    return token
  }

  platform.serve(
    Loginck,
    ({ userName, passWord, mid }) => {
      // Without a mid, the matches of all manufacturers stay in the list.
      const accounts = find(userName, passWord).filter((one) => !mid || one.ManufacturersId === mid)
      if (!accounts.length) return { Result: false, Message: '账号或密码不正确' }
      return {
        Result: true,
        State: isOneManufacturer(accounts),
        ReturnObj: accounts.map(listed),
      }
    },
    ['userName', 'passWord'],
  )

  platform.serve(
    LoginShop,
    ({ userName, passWord }) => {
      const account = find(userName, passWord)[0]
      return account ? loginReply(account) : ({ scuess: 'false', Message: '账号或密码不正确' } as LoginReply)
    },
    ['userName', 'passWord', 'isLogin'],
  )

  platform.serve(
    AccountApi.Login,
    ({ Account, Password }, { remember }) => {
      const account = find(Account, Password)[0]
      if (!account) throw new Refusal('账号或密码不正确')
      const token = tokenOf(account)
      remember(token)
      return { Result: true, Message: token, BizData: { ManufacturersId: account.ManufacturersId } }
    },
    ['Account', 'Password', 'IsEncrypt'],
  )

  // By a scanned code: it names the seller.
  platform.serve(
    AccountApi.LoginByCode,
    ({ Account, Password, ManufacturersId }, { remember }) => {
      // One phone and password may fit accounts at several manufacturers, so the seller decides
      // here, not the order of the list.
      const found = find(Account, Password).find((one) => one.ManufacturersId === ManufacturersId)
      if (!found) throw new Refusal('账号或密码不正确')
      remember(tokenOf(found))
      return { Result: true, BizData: { ID: found.Id, DataBaseName: found.DBName ?? '' } }
    },
    ['Account', 'Password', 'IsEncrypt'],
  )
  platform.serve(
    LoginForAuthorized,
    ({ userName, passWord }, { remember }) => {
      const found = find(userName, passWord)[0]
      if (!found) throw new Refusal('账号或密码不正确')
      remember(tokenOf(found))
      const { ManufacturersId, ParentId, Id, DBName = '', Type } = found
      return { Result: true, ReturnObj: { ManufacturersId, ParentId, Id, DBName, Type } }
    },
    ['userName', 'passWord'],
  )

  platform.serve(
    AccountApi.GetAccountList,
    ({ Phone, isCustomized, registerMid }, { token }) => {
      // The token decides whose phone may be asked about. An unknown token gives undefined, which
      // equals no phone number.
      if (state.tokens.get(token)?.Phone !== Phone) throw new Refusal('只能查看本人手机号的账号')
      // isCustomized is compared as text: only 'true' limits the list to registerMid.
      const accounts = state.accounts.filter(
        (one) => one.Phone === Phone && (isCustomized !== 'true' || one.ManufacturersId === registerMid),
      )
      return { Result: true, BizData: { State: isOneManufacturer(accounts), List: accounts.map(listed) } }
    },
    ['Phone'],
  )

  // WeChat isn't here: its user agrees at once.
  platform.serve(
    GetWebPageOauthCodeUrl,
    ({ redirect_uri }) => {
      state.weChatCodes.add('sample')
      // An address that already has a query, like page?a=1, gets &code=sample; plain page gets
      // ?code=sample.
      const Content = `${redirect_uri}${redirect_uri.includes('?') ? '&' : '?'}code=sample`
      return { Result: true, Message: '', Content }
    },
    ['mid', 'cid', 'redirect_uri'],
  )
  platform.serve(
    GetWeixAuthorizeInfoByDistribution,
    ({ mid, cid, code, disMemberId }) => {
      // delete tells whether the code was there and removes it in the same step, so an issued code
      // works once.
      if (!state.weChatCodes.delete(code)) return { Result: false }
      const visit = {
        Result: true,
        userInfo: JSON.stringify({ openid: `o-${code}`, nickname: '山月' }),
        DisMessage: disMemberId ? '您已成为分销员的客户' : '',
      }
      const bound = weChatAccount(state, code, { mid, cid })
      if (!bound) return { ...visit, userType: 0, role: disMemberId && 'DistributionCustomer' }
      // Needs a bound account with a customer; a visitor without an account has already been
      // answered above.
      if (bound.customer && disMemberId) lockCustomer(state, bound.customer, accountOfMember(disMemberId))
      const { Type: userType, Account: loginName, password: loginPwd, customer } = bound
      // Staff get no role, login name or password in the answer.
      if (userType === 3) return { ...visit, userType }
      // Being a distribution member (2) goes before having come through one.
      const role =
        customer?.DicCustomerUser === 2 ? 'DistributionMember' : disMemberId && 'DistributionCustomer'
      return { ...visit, userType, role, loginName, loginPwd }
    },
    ['mid', 'cid', 'code'],
  )

  platform.serve(GetCustomWebUrl, () => '', ['manufacturersId'])
  platform.serve(GetNonStandardCheckPower, ({ mid }) => manufacturer(mid).flags, ['mid'])
  platform.serve(
    GetPackageSetting,
    () => ({ FixPricePackage: '百变套餐', WholeHouse: '全屋套餐', IsShowPackageStyleList: true }),
    ['mid'],
  )
  platform.serve(IsUseOldCategoryListStyle, () => ({ Result: false }), ['mid'])
  // Before anyone has logged in, the app counts as under review: its guests then look around inside it.
  platform.serve(GetAPPInfo, ({ mid }) => ({
    IsPublishAndroid: !mid,
    VersionAniord: '1.0.0',
    IsVerify: !mid,
    VersionIOS: '1.0.0',
  }))
  platform.serve(serviceagreement, () => agreement('服务协议'))
  platform.serve(privacypolicy, () => agreement('隐私政策'))
  platform.serve(memberagreementapp, () => agreement('会员服务协议'))
}

/**
 * An empty list gives false, since its set has size 0. Three accounts at '1001' give size 1 and
 * true.
 */
function isOneManufacturer(accounts: readonly Account[]): boolean {
  return new Set(accounts.map((one) => one.ManufacturersId)).size === 1
}

function agreement(title: string) {
  return `<h1>${title}</h1><p>这是示例平台的${title}。正式使用时，请在平台网站上放置贵公司的文本。</p>`
}
