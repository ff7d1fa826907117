/**
 * Narrows customers by a time span and an area, held as strings.
 */
export interface CustomerFilter {
  startTime: string
  endTime: string
  /** "" is all areas. */
  area: { id: string; name: string }
}

export const everybody: CustomerFilter = { startTime: '', endTime: '', area: { id: '', name: '' } }
