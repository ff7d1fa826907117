import type { View } from '@/phone/view.ts'

type Place = Pick<View, 'page' | 'query'>

/** A page as a login leads back to it: the parameters by which the start page does so. */
export const placeOf = ({ page, query }: Place) => ({ topage: ownPage(page), param: ownQuery(query) })

/** The same where somebody else may log in: what was handed over belongs to whoever was there before. */
export const wayBack = (place: Place) =>
  /[?&]handover=/.test(place.query) ? { topage: '', param: '' } : placeOf(place)

/** A page's query without what says that it lies over a list, and whose visit it was. */
export function ownQuery(query: string): string {
  const own = new URLSearchParams(query)
  own.delete('openstely')
  own.delete('backprolist')
  own.delete('visit')
  return String(own)
}

/** The same as one link. */
export const linkTo = ({ topage, param }: ReturnType<typeof placeOf>) => topage + (param && `?${param}`)

/** Where somebody with an account finds what a guest's page shows. */
export const ownPage = (page: string) => page.replace(/^nologin\//, 'Client/')
