import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/**
 * Moves fonts that are embedded in style sheets into files, which a phone loads only for a page with their characters.
 * Links to the same fonts on other hosts are removed.
 */
export function fontFiles(): Plugin {
  return {
    name: 'font-files',
    apply: 'build',
    transform(code, id) {
      if (!id.endsWith('.css') || !code.includes('data:font/')) return
      const own = code.replace(/,\s*url\(["']?\/\/[^)]*\)\s*format\([^)]*\)/g, '')
      return own.replace(
        /url\((["']?)data:font\/(\w+)[^,]*;base64,([^)"']+)\1\)/g,
        (_, _quote, kind: string, text: string) => {
          const source = Buffer.from(text, 'base64')
          const hash = createHash('sha256').update(source).digest('hex').slice(0, 8)
          const fileName = `assets/icons-${hash}.${kind}`
          this.emitFile({ type: 'asset', fileName, source })
          return `url(/${fileName})`
        },
      )
    },
  }
}
