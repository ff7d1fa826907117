import { settings } from '@/settings.ts'

interface Owner {
  ParentmanufacturersId: string | undefined
  manufacturersId: string | undefined
  accountInfo: { ManufacturersId: string; ParentId: string } | undefined
}

export type SiteAddresses = ReturnType<typeof siteAddresses>

/** Where the files of a manufacturer and its owner lie under the web host in force. */
export function siteAddresses(
  pcwebUrl: string,
  { ParentmanufacturersId: top, manufacturersId: owner, accountInfo }: Owner,
) {
  const ImgurlIP = pcwebUrl + '/Upload'
  const ofTop = `${ImgurlIP}/${top ?? ''}`
  const ofOwner = `${ofTop}/${owner ?? ''}`
  return {
    /** The web host in force: the manufacturer's own, or the platform's. */
    pcwebUrl,
    ImgurlIP,
    /** The open mall's entry page, to which shared links add who shares what. */
    shareURL: settings.ShopBaseUrl + '/Shop/share.html',
    productImgUrl: `${ofTop}/${top ?? ''}/ProductImg`,
    ProductDescriptionImgUrl: `${ofTop}/${top ?? ''}/ProductDescription`,
    // Prefixes: the rest of a picture's path is appended.
    productGetImgUrl: `${ofTop}/`,
    ProductAttachmentImgUrl: `${ofTop}/`,
    ProductCategoryImgUrl: `${ofTop}/`,
    ShopShareBgImgUrl: `${ofOwner}/ShopShareBgImg`,
    OrderImgUrl: `${ofOwner}/Order`,
    AdvertisementImgUrl: `${ofOwner}/Advertisement`,
    ImportImgUrl: `${ofOwner}/Import`,
    NoticeAttachmentImgUrl: `${ofOwner}/SysNoticeAttachment`,
    ProceedsLogUrl: `${ofOwner}/ProceedsLog`,
    ActivityImgUrl: `${ofOwner}/PromotionMainImg`,
    FloorImgUrl: `${ofOwner}/Floor`,
    JoinInfoImgUrl: `${ofOwner}/JoinInfoImg`,
    DistributionRuleImgUrl: `${ofOwner}/DistributionRuleImg`,
    DisWxheadimgUrl: `${ofOwner}/Wxheadimg`,
    /** Avatars stay with the account's own ids, also where the session acts for another owner. */
    headimgUrl: accountInfo
      ? `${ImgurlIP}/${accountInfo.ManufacturersId}/${accountInfo.ParentId}/HeadImg`
      : `${ofOwner}/HeadImg`,
    shareQRCodeImgUrl: `${ofOwner}/ProductQRCode/temp`,
    shareDistributionQRCodeImgUrl: `${ofOwner}/DistributionLibraryImg/temp`,
  }
}
