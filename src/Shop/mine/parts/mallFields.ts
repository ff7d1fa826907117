import { namedFields } from '@/shared/mine/contactFields.ts'

/** The fields of their profile that customers can change in the mall. */
export const mallFields = namedFields.filter(({ name }) => name !== 'Qq')
