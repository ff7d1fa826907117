/**
 * Describes goods for picking and their filter, with a constant whose four texts are blank.
 */
export interface PickableGoods {
  IdStr: string
  Name: string
  ImgWebUrl?: string
  RecordCount?: number
}

export interface PickerFilter {
  content: string
  categoryId: string
  brandId: string
  labelId: string
}

export const noFilter: PickerFilter = { content: '', categoryId: '', brandId: '', labelId: '' }
