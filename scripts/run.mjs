import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { installBrowser, installPackages, prepare, root } from './install.mjs'

/** Scripts that look at the client in a browser, with the kind of build that each needs. */
const modes = { gallery: 'production', bench: 'trial' }

const [name = '', ...values] = process.argv.slice(2)
if (!(name in modes)) throw new Error(`There is no script "${name}".`)
prepare(installPackages, installBrowser)

const env = { ...process.env, CLIENT_BUILD: join(root, '.cache', name) }
const mode = modes[/** @type {keyof typeof modes} */ (name)]
run('node_modules/vite/bin/vite.js', 'build', '--mode', mode, '--logLevel', 'warn', '--bypass-lock')
run('--import', 'tsx', `scripts/${name}.ts`, ...values)

/** @param {string[]} values */
function run(...values) {
  const { status } = spawnSync(process.execPath, values, { cwd: root, env, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}
