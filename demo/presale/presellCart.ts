/** A line of the list that a customer puts together for a presale order. */
export interface PresellLine {
  id: string
  customer: string
  product: string
  unit: string
  count: number
  remark: string
  ticked: boolean
}
