/**
 * Gives types to two virtual modules, which have no source file to import.
 */
declare module 'virtual:pages' {
  import type { Pages } from './phone/view.ts'
  export const pages: Pages
}

declare module 'virtual:own-page' {
  import type { OwnPage } from './phone/browser.ts'
  export const ownPage: OwnPage
}
