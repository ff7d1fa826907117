import type { View } from '@/phone/view.ts'

/** A page as a login leads back to it: the parameters by which the start page does so. */
export function wayBack({ page, query }: Pick<View, 'page' | 'query'>) {
  // What was handed over belongs to whoever was there before the login.
  if (/[?&]handover=/.test(query)) return { topage: '', param: '' }
  return { topage: ownPage(page), param: ownQuery(query) }
}

/** A page's query without what says that it lies over a list, and whose visit it was. */
export function ownQuery(query: string): string {
  const own = new URLSearchParams(query)
  own.delete('openstely')
  own.delete('backprolist')
  own.delete('visit')
  return String(own)
}

/** The same as one link. */
export const linkTo = ({ topage, param }: ReturnType<typeof wayBack>) => topage + (param && `?${param}`)

/** Where somebody with an account finds what a guest's page shows. */
export const ownPage = (page: string) => page.replace(/^nologin\//, 'Client/')
