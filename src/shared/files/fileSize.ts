import { numFixed } from '@/kit/format/decimal.ts'

/** "0.50M" */
export const fileSize = (bytes: number): string => `${numFixed(bytes / 1024 / 1024)}M`
