/** Where a customer's goods go. */
export interface AddressData {
  IdStr: string
  Consignee: string
  Phone: string
  /** Province, city and area. */
  Pca: string
  Address: string
}

/** An entry of the address book. */
export interface ReceiveAddressData extends AddressData {
  IsDefault: number | boolean
  IsCanEdit: boolean
}

/** What the form of an address holds beside the address itself. The fields' names are this project's choice. */
export interface EditedAddressData extends ReceiveAddressData {
  CustomerName?: string
  /** The ids of province, city and area, joined by blanks; "0" for a city without areas. */
  PcaIds?: string
  /** Their names, joined by blanks. */
  PcaNames?: string
}

/** An address as it is being typed. */
export interface AddressForm {
  CustomerName: string
  Consignee: string
  Phone: string
  /** Names and ids of province, city and area, each joined by single blanks. */
  PcaNames: string
  PcaIds: string
  Address: string
  IsDefault: boolean
}
