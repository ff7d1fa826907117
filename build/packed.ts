import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/** By the ending that web servers look for beside a file. */
const packings = { '.br': promisify(brotliCompress), '.gz': promisify(gzip) }

/**
 * Puts each text into the build packed as well, and the program that reads codes. A server that packs while a phone waits
 * has no time to do it so well: scripts are a tenth smaller this way.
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
