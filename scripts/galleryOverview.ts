/**
 * Describes a picture with its findings and turns a list of such records into one self-contained
 * HTML page. `overview` groups the records and has `figure` write the markup for each, while
 * `escape` makes their texts fit for HTML. The checkbox on the page works without a script: a
 * style rule hides the figures that hold no element of class `error` or `fault`.
 */
export interface Picture {
  /** From the gallery's folder. */
  file: string
  /** "Client/orders" */
  group: string
  title: string
  address: string
  state?: string
  errors: string[]
  /** What is wrong to the eye. */
  faults: string[]
}

/** One page with all pictures, by side and topic. */
export function overview(pictures: Picture[], width: number): string {
  const groups = new Map<string, Picture[]>()
  // A `Map` keeps the order of insertion, so groups stand in the order of their first picture, and
  // pictures in the order given.
  for (const picture of pictures) groups.set(picture.group, [...(groups.get(picture.group) ?? []), picture])
  const sections = [...groups].map(
    ([group, members]) =>
      `<h2>${escape(group === '.' ? 'start' : group)}</h2>\n<div>${members.map(figure).join('\n')}</div>`,
  )
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<title>Gallery, ${width} px</title>
<style>
  body { margin: 24px; font: 13px/1.5 system-ui, sans-serif; color: #1c2521; background: #dfe5e2 }
  h2 { position: sticky; top: 0; margin: 24px 0 8px; padding: 8px 0; font-size: 16px; background: #dfe5e2 }
  div { display: grid; grid-template-columns: repeat(auto-fill, minmax(280px, 1fr)); gap: 24px }
  figure { margin: 0 }
  img { display: block; width: 100%; border-radius: 12px }
  figcaption { padding: 8px 4px; overflow-wrap: anywhere }
  small { color: #66716b }
  .error { color: #c53030 }
  .fault { color: #8f5d0c }
  label { position: sticky; top: 8px; z-index: 1; float: right }
  :has(#faulty:checked) figure:not(:has(.error, .fault)) { display: none }
</style>
<label><input type="checkbox" id="faulty"> Only what has findings</label>
${sections.join('\n')}
</html>
`
}

function figure({ file, title, address, state, errors, faults }: Picture): string {
  // The style sheet's filter looks for these two class names, so they have to change together.
  const lines = [
    ...errors.map((error) => `<br><small class="error">${escape(error)}</small>`),
    ...faults.map((fault) => `<br><small class="fault">${escape(fault)}</small>`),
  ].join('')
  // Leaving out an empty title or state avoids a stray " · ".
  return `<figure><a href="${escape(file)}"><img loading="lazy" src="${escape(file)}" alt=""></a>
<figcaption><b>${escape([title, state].filter(Boolean).join(' · '))}</b><br><small>${escape(address)}</small>${lines}</figcaption></figure>`
}

/**
 * One pass over the text, so the "&" of a new reference isn't replaced again: "<" becomes "&#60;".
 * Single quotes stay as they are, so attributes have to stand in double quotes.
 */
function escape(text: string): string {
  return text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)
}
