/** The choices of a form for whether somebody is a woman. */
export const sexes = [
  [false, '男'],
  [true, '女'],
] as const
