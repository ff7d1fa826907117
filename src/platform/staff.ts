/** Somebody who works for the manufacturer or dealer. */
export interface StaffItem {
  Id: string
  Name: string
  Account?: string
  /** The account may not be used any more. */
  Isban?: boolean
  IsCustomerService?: boolean
}

export interface DepartmentNode {
  id: string
  name: string
  menus?: DepartmentNode[]
}

/** One of the manufacturer's own sales areas. */
export interface SalesArea {
  IdStr: string
  Name: string
  LevelNum?: number
}

/** A dealer as lists deliver them. */
export interface Dealer {
  Id: string
  CustomerName: string
  CustomerLevel?: string
  Address?: string
  LinkmanName?: string
}

/** An area of the level of cities. */
export type CityArea = Pick<SalesArea, 'IdStr' | 'Name'>
