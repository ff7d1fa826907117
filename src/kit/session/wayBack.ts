import type { View } from '@/phone/view.ts'

type Place = Pick<View, 'page' | 'query'>

/** The parameters by which the start page leads back here after a login. */
export const placeOf = ({ page, query }: Place) => ({ topage: ownPage(page), param: ownQuery(query) })

/** As `placeOf`, but empty for a page with handed-over data: another user may log in. */
export const wayBack = (place: Place) =>
  /[?&]handover=/.test(place.query) ? { topage: '', param: '' } : placeOf(place)

/** A page's query, without the parameters that only say how it was opened. */
export function ownQuery(query: string): string {
  const own = new URLSearchParams(query)
  // Alone it stands in links from outside, and says where back leads.
  if (own.has('openstely')) own.delete('backprolist')
  own.delete('openstely')
  own.delete('visit')
  return String(own)
}

/** Both parameters as one link. */
export const linkTo = ({ topage, param }: ReturnType<typeof placeOf>) => topage + (param && `?${param}`)

/** The customers' counterpart of a guest's page. */
export const ownPage = (page: string) => page.replace(/^nologin\//, 'Client/')
