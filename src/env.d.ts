declare module 'virtual:pages' {
  import type { Pages } from './phone/view.ts'
  export const pages: Pages
}

declare module 'virtual:own-page' {
  import type { Pages } from './phone/view.ts'
  export const pages: Pages
}
