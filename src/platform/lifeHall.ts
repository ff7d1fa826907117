import type { CaseOption, CaseProduct, CaseSpaceImage, DecorateCase } from './LifeDecorate.ts'
import { webService } from './call.ts'

const { get, post } = webService('QorvLifehouseWebService')

/** A case as the life hall shows it. Its pictures lie under the manufacturer's web host. */
export interface LifeHallCase {
  LifeDecorateImgList?: CaseSpaceImage[]
  LifeDecorateProductList?: CaseProduct[]
  ProductTotalPrice: number
  IsFacorites: boolean
  /** By which the favourite is cancelled. */
  FacoritesIdStr?: string
  Title: string
  SubTitle?: string
  Describe?: string
  VRUrl?: string
  CoverImgURL?: string
  CoverImgShareURL?: string
}

export const GetLifeDecorateInfo = post<
  {
    manufacturersId: string | undefined
    customerId: string
    id: string
    /** 1 app, 2 mini program. */
    source: 1
  },
  LifeHallCase
>('GetLifeDecorateInfo', { reply: 'record' })

interface HallOwner {
  manufacturersId: string | undefined
  customerId: string
}

/** A picture above the life hall, and what its page says. */
export interface LifeHallBanner {
  IdStr: string
  Title: string
  ImgWebUrl: string
  /** Rich text. */
  MaterialDescription?: string
}

/** The name is this project's choice. */
export const GetLifeSlideShowList = get<HallOwner, LifeHallBanner[]>('GetLifeSlideShowList', {
  reply: 'record',
})

/** The name is this project's choice. */
export const GetLifeSpaceList = get<HallOwner, CaseOption[]>('GetLifeSpaceList', { reply: 'record' })

/** The name is this project's choice. */
export const GetLifeStyleList = get<HallOwner, CaseOption[]>('GetLifeStyleList', { reply: 'record' })

export interface LifeHallRow extends DecorateCase {
  StyleName?: string
  FacoritesIdStr?: string
}

/** The name is this project's choice. "0" stands for all spaces or styles. */
export const GetLifeDecorateList = get<
  HallOwner & { spaceId: string; styleId: string; pageIndex: number; pageSize: number },
  LifeHallRow[]
>('GetLifeDecorateList', { reply: 'record' })
