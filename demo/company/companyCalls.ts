/*
 * Answers requests for a seller's contact data and for what a shared link or poster shows. The
 * handlers resolve the manufacturer through the rights helpers, then look for a fitting account in
 * the shared state. Where an account lacks a value they fall back to the manufacturer's name and
 * its entry in the company table. Nothing here changes the state.
 */
import { GetCommPanyInfo, type CompanyInfo } from '../../src/platform/company.ts'
import { GetShareSettingsClient, GetShareSettingsSu } from '../../src/platform/sharing.ts'
import type { Customer } from '../customers/customer.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/**
 * Keyed by the manufacturer's Id. An entry may lack fields, as 1002 has no Email or Fax, and the
 * name is left out because the handler adds it.
 */
const companies: Record<string, CompanyInfo> = {
  '1001': {
    ProvinceValue: '浙江省',
    CityValue: '杭州市',
    AreaValue: '萧山区',
    Address: '布艺产业园3号楼',
    Hotline: '0571-55501001',
    LinkmanName: '方志远',
    LinkmanPhone: '13800000003',
    Email: 'fuwu@anhe.example.com',
    PostCode: '311200',
    Fax: '0571-55501002',
    WebSite: 'https://anhe.example.com',
    Introduction:
      '安禾家居制造创立于2008年，主营窗帘、床品、灯具和家居五金，在萧山有布艺和灯饰两个工厂。\n全国发货，常规商品48小时内出库，定制商品7天交付。',
  },
  '1002': {
    ProvinceValue: '江苏省',
    CityValue: '南通市',
    AreaValue: '通州区',
    Address: '联采广场12层',
    Hotline: '0513-55501200',
    LinkmanName: '顾安',
    LinkmanPhone: '13800000011',
    PostCode: '226300',
  },
}

/** A dealer's own shop. */
function shopOf({ LinkmanName, LinkmanPhone, qq, addresses: [first] }: Customer): CompanyInfo {
  // Region names are joined by blanks, so '浙江省 杭州市 萧山区' splits into three values. Without an
  // address all three stay undefined.
  const [ProvinceValue, CityValue, AreaValue] = first?.regionNames.split(' ') ?? []
  const place = { ProvinceValue, CityValue, AreaValue, Address: first?.street }
  return { ...place, Hotline: LinkmanPhone, LinkmanName, LinkmanPhone, QQ: qq }
}

/** Sellers who tell only their customers what goods cost. */
const hidePrices = ['3002']

/** A seller's contact data, and what shared links and posters show of it and of its prices. */
export function serveCompany(platform: Platform, state: State): void {
  const { manufacturer, customer } = rights(state)

  platform.serve(
    GetShareSettingsClient,
    ({ mid, cid, customerId }) => {
      const owner = manufacturer(mid)
      if (customerId) customer(customerId, owner)
      // The first matching account in the list is the contact. If the manufacturer has none of
      // this type, its own name and hotline stand in and staffId is empty.
      const salesman = state.accounts.find((one) => one.Type === 3 && one.ManufacturersId === owner.Id)
      // The switches are strings, not booleans. A cid of '3002' gives isShowPrice 'false'; a
      // missing cid counts as '' and gives 'true'.
      return {
        contactor: salesman?.Name ?? owner.Name,
        phone: salesman?.Phone ?? companies[owner.Id]?.Hotline ?? '',
        staffId: salesman?.Id ?? '',
        isShowPrice: String(!hidePrices.includes(cid ?? '')),
        isShowMarkPrice: 'true',
        isAllowShare: 'true',
        IsShowAiShoppingGuideBtn: 'true',
        AiShoppingGuideBtnName: 'AI导购',
        IsHideDefaultLogisticsCompany: 'false',
      }
    },
    ['mid'],
  )

  platform.serve(
    GetShareSettingsSu,
    ({ mid, SystemUserId }) => {
      const owner = manufacturer(mid)
      // Here the contact is the account that the request names, not the first salesman found.
      const one = state.accounts.find(({ Id }) => Id === SystemUserId)
      return {
        contactor: one?.Name ?? owner.Name,
        phone: one?.Phone ?? companies[owner.Id]?.Hotline ?? '',
        isShowPrice: 'true',
        isShowMarkPrice: 'true',
        isAllowShare: 'true',
      }
    },
    ['mid', 'cid', 'LogingType', 'SystemUserId'],
  )

  platform.serve(
    GetCommPanyInfo,
    ({ mid }) => {
      // A dealer has its own name in the manufacturer's app.
      const dealer = state.accounts.find((one) => one.Id === mid)
      // mid may be the Id of a dealer's account or of a manufacturer. For a dealer the lookup goes
      // on with the manufacturer it belongs to.
      const { Id, Name } = manufacturer(dealer?.ManufacturersId ?? mid)
      // Name comes after the spread so that a dealer's company name is set on either kind of data.
      // Logo and QR codes use the manufacturer's Id, for dealers too.
      return {
        ...(dealer?.customer ? shopOf(dealer.customer) : companies[Id]),
        Name: dealer?.company ?? Name,
        AppLogoImg: `${Id}.svg`,
        AppLogoImgUrl: `/web/Upload/logo/${Id}.svg`,
        APPQRCodeUrl: `/web/Upload/qr/app-${Id}.svg`,
        WXQRCodeUrl: `/web/Upload/qr/weixin-${Id}.svg`,
      }
    },
    ['mid'],
  )
}
