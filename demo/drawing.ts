/** The pictures of the sample data, drawn by their path under the web host; undefined where there is none. */
export function drawing(path: string): string | undefined {
  const logo = /^\/Upload\/logo\/(\d+)\.svg$/.exec(path)
  if (!logo) return undefined
  const colour = logo[1] === '1001' ? '#c2410c' : '#0f766e'
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect width="96" height="96" rx="20" fill="${colour}"/><path d="M24 50 48 26l24 24v22H56V56H40v16H24z" fill="#fff"/></svg>`
}
