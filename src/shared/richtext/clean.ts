import createPurifier from 'dompurify'
import { settings } from '@/settings.ts'

const tags = [
  'a',
  'abbr',
  'article',
  'b',
  'blockquote',
  'br',
  'caption',
  'center',
  'code',
  'col',
  'colgroup',
  'dd',
  'del',
  'div',
  'dl',
  'dt',
  'em',
  'figcaption',
  'figure',
  'font',
  'h1',
  'h2',
  'h3',
  'h4',
  'h5',
  'h6',
  'hr',
  'i',
  'img',
  'ins',
  'li',
  'mark',
  'ol',
  'p',
  'pre',
  's',
  'section',
  'small',
  'source',
  'span',
  'strike',
  'strong',
  'sub',
  'sup',
  'table',
  'tbody',
  'td',
  'tfoot',
  'th',
  'thead',
  'tr',
  'u',
  'ul',
  'video',
]
const attributes = [
  'align',
  'alt',
  'border',
  'cellpadding',
  'cellspacing',
  'color',
  'colspan',
  'controls',
  'face',
  'height',
  'href',
  'poster',
  'rowspan',
  'size',
  'span',
  'src',
  'start',
  'style',
  'title',
  'type',
  'valign',
  'width',
]

/** Styles of text and boxes. What could lie over the page, move out of its place or fetch something is not among them. */
const styles =
  /^(color|background-color|font(-.+)?|text-(align|decoration|indent|transform)(-.+)?|line-height|letter-spacing|vertical-align|list-style-type|padding-.+|margin-.+|border(-.+)?|width|height)$/

const callHosts = [settings.integralUrl, settings.payApiUrl, settings.erpApiUrl]

/** Whether an address is one of the platform's calls. Fetched as a picture, some would fill the cart. */
function isCall(address: string): boolean {
  try {
    const { href, pathname } = new URL(address, document.baseURI)
    const isService = /\.as[hm]x(\/|$)/i.test(decodeURIComponent(pathname))
    return isService || callHosts.some((host) => href.startsWith(host + '/'))
  } catch {
    return true
  }
}

const purifier = createPurifier(window)

purifier.addHook('afterSanitizeAttributes', (node) => {
  for (const name of ['src', 'poster', 'href']) {
    const address = node.getAttribute(name)
    if (address !== null && isCall(address)) node.removeAttribute(name)
  }
  if (!(node instanceof HTMLElement) || !node.hasAttribute('style')) return
  const kept = [...node.style]
    .map((name) => [name, node.style.getPropertyValue(name)] as const)
    .filter(([name, value]) => styles.test(name) && !/url\(|^-|^initial$/i.test(value))
  node.removeAttribute('style')
  for (const [name, value] of kept) node.style.setProperty(name, value)
})

/** A server's text as nodes that keep their formatting, pictures, tables and links, and can't run or fetch anything else. */
export function cleanRichText(html: string, hidesReferrer = false): DocumentFragment {
  const options = {
    ALLOWED_TAGS: tags,
    ALLOWED_ATTR: attributes,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
    ALLOWED_URI_REGEXP: /^(?:https?:|[^a-z]|[a-z+.-]+(?:[^a-z+.:-]|$))/i,
    RETURN_DOM_FRAGMENT: true,
  } as const
  const content = purifier.sanitize(html, options) ?? document.createDocumentFragment()
  for (const picture of content.querySelectorAll('img')) {
    picture.loading = 'lazy'
    if (hidesReferrer) picture.referrerPolicy = 'no-referrer'
  }
  for (const video of content.querySelectorAll('video')) {
    video.controls = true
    video.preload = 'metadata'
    video.setAttribute('playsinline', '')
  }
  return content
}
