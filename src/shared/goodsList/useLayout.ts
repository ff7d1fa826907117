import { useTab } from '@/kit/page/useTab.ts'

/** Whether a list of goods stands as a grid or in rows, for `LayoutButton`. */
export const useLayout = (start: 'grid' | 'row' = 'grid') => useTab<'grid' | 'row'>(start, 'layout')
