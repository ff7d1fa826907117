import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { brotliCompressSync, gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'

/** By the ending that web servers look for beside a file. */
const packings = { '.br': brotliCompressSync, '.gz': gzipSync }

/**
 * Puts each text into the build packed as well, and the program that reads codes. A server that packs while a phone waits
 * has no time to do it so well: scripts are a tenth smaller this way.
 */
export function packedFiles(): Plugin {
  return {
    name: 'packed-files',
    apply: 'build',
    writeBundle({ dir = '' }, bundle) {
      for (const name of Object.keys(bundle)) {
        if (!/\.(html|js|css|svg|wasm)$/.test(name)) continue
        const content = readFileSync(join(dir, name))
        for (const [ending, pack] of Object.entries(packings))
          writeFileSync(join(dir, name + ending), pack(content))
      }
    },
  }
}
