import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/** Compresses a file for the copy with this ending, which web servers send in its place. */
const packings = { '.br': promisify(brotliCompress), '.gz': promisify(gzip) }

/**
 * Adds a compressed copy of each script, style sheet, page, drawing and WebAssembly file to the build. A server that
 * compresses while a phone waits has no time to do it so well: scripts are a tenth smaller this way.
 */
export function packedFiles(): Plugin {
  return {
    name: 'packed-files',
    apply: 'build',
    async writeBundle({ dir = '' }, bundle) {
      const names = Object.keys(bundle).filter((name) => /\.(html|js|css|svg|wasm)$/.test(name))
      await Promise.all(
        names.map(async (name) => {
          const content = await readFile(join(dir, name))
          for (const [ending, pack] of Object.entries(packings))
            await writeFile(join(dir, name + ending), await pack(content))
        }),
      )
    },
  }
}
