/*
 * Prepares the packages, then runs Vite with the given arguments and passes on its exit status.
 */
import { spawnSync } from 'node:child_process'
import { installPackages, prepare, root } from './install.mjs'

prepare(installPackages)

const { status } = spawnSync(process.execPath, ['node_modules/vite/bin/vite.js', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
})
process.exit(status ?? 1)
