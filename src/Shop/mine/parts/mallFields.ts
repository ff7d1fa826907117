import { namedFields } from '@/shared/mine/contactFields.ts'

/** What customers change of themselves in the mall. */
export const mallFields = namedFields.filter(({ name }) => name !== 'Qq')
