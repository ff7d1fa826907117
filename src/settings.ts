/**
 * What a deployment decides. `settings.js` at the site's root holds these values and is read before anything
 * else, so hosts change without a build. A value that is missing or of the wrong kind keeps its default; the
 * defaults reach the demo platform that is served beside the client.
 */
const defaults = {
  /** True only where the demo platform answers: apps that a phone would open are then played by a sheet. */
  isDemo: false,

  // Hosts. A path is taken from the client's own host.
  dataReqaddress: '/data',
  integralUrl: '/api',
  pcwebUrl: '/web',
  payApiUrl: '/pay',
  /** Where the ERP of `erpManufacturerId` answers. */
  erpApiUrl: '/erp',
  WeixRedirectUri: '/',
  ShopBaseUrl: '/',
  SystemImgIp: '/web/Upload',
  /** The platform's main web host. A manufacturer that is registered with this one has none of its own. */
  mainWebUrl: '/web',
  /** Stands in for the web host of manufacturers without one. */
  resourceUrl: '/web',

  /** The app's name, as it is registered. */
  app_name: '订货商城',

  /** The operator's hotline and notice of rights, at the foot of the page "关于". */
  serviceHotline: '',
  rightsNotice: '',

  // WeChat.
  /** The app's own registration there. Without it the wrapped app shares nothing to WeChat. */
  wechatOpenAppId: '',
  /** The link by which iOS leads back from WeChat to the app. */
  wechatUniversalLink: '',
  wechatAppId: '',
  /** Where WeChat draws the code of an official account. */
  weixQrHost: '/web',
  /** The mini program's registered id. */
  wechatMiniId: '',
  /** What old WeChat versions open in place of a mini-program card. */
  wechatMiniWebUrl: '',
  /** The mini program that shared cards open: 0 release, 1 test, 2 trial. */
  wechatType: 0,

  // The edition.
  isCustomized: false,
  appUpdateMid: '',
  registerMid: '',
  isOpentClause: true,
  isUnipush: false,
  /** Encrypted password of the guest accounts. */
  guestPwd: '',
  /** Manufacturers with the edition that `isZimo` asks for, separated by commas. */
  zimoManufacturers: '',
  /** The manufacturer whose ERP answers the sales figures of its own pages. */
  erpManufacturerId: '',
  /** The time stamp that this ERP expects with every request: ten digits. */
  erpTimestamp: '',
  /** The manufacturer whose full-screen home keeps its margins, with only the banner as wide as the screen. */
  wideBannerManufacturer: '',
  /** The manufacturer whose category page doesn't lead to its fixed-price packages. */
  fixPackageHiddenMid: '',

  // Addresses from outside.
  /** Design-tool sites that read the cookie "isjumpmobilePara", separated by commas. */
  openlink: '',
  /** The parent domain that these sites share with ours; without it the cookie is our host's alone. */
  cookieDomain: '',
  /** The manufacturer's business school, which customers share from their own page. Without it there is no such entry. */
  businessSchoolUrl: '',
  /** The site of the map provider, for phones without its app. */
  mapWebsite: 'https://www.amap.com/',
  /**
   * The map provider's page on which one chooses a place, with the access key in its address. Without it addresses are
   * typed.
   */
  mapPicker: '',
  /** Schemes of other apps that may be opened, separated by commas. */
  appSchemes: 'weixin,alipays,mqq,iosamap,androidamap,baidumap,tel',
}

export type Settings = typeof defaults

const hosts = [
  'dataReqaddress',
  'integralUrl',
  'pcwebUrl',
  'payApiUrl',
  'erpApiUrl',
  'WeixRedirectUri',
  'ShopBaseUrl',
  'SystemImgIp',
  'mainWebUrl',
  'resourceUrl',
  'weixQrHost',
] as const

export function readSettings(given: unknown, origin = ''): { settings: Settings; faults: string[] } {
  const settings: Settings = { ...defaults }
  const faults: string[] = []
  const isRecord = typeof given === 'object' && given !== null
  if (!isRecord) faults.push('settings.js is missing, cannot be read or sets no record')
  for (const [name, value] of Object.entries(isRecord ? given : {})) {
    if (!Object.hasOwn(defaults, name)) faults.push(`"${name}" is not a setting`)
    else if (typeof value !== typeof defaults[name as keyof Settings]) {
      faults.push(`"${name}" must be a ${typeof defaults[name as keyof Settings]}`)
    } else if (isHost(name) && !/^(https?:\/\/[^\s/]+|\/(?!\/))/.test(value)) {
      faults.push(`"${name}" must be an http address or a path of this host`)
    } else Object.assign(settings, { [name]: value })
  }
  for (const name of hosts) {
    const value = settings[name]
    settings[name] = (value.startsWith('/') ? origin + value : value).replace(/\/$/, '')
  }
  return { settings, faults }
}

function isHost(name: string) {
  return (hosts as readonly string[]).includes(name)
}

const read = readSettings(
  (globalThis as { settings?: unknown }).settings,
  typeof location === 'undefined' ? '' : location.origin,
)

export const settings: Readonly<Settings> = read.settings
export const settingsFaults: readonly string[] = read.faults
