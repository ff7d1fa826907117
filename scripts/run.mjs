import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { installBrowser, installPackages, prepare, root } from './install.mjs'

/** Scripts that look at the client in a browser, with the kind of build that each needs. */
const modes = { gallery: 'production', bench: 'trial' }

const [name = '', ...values] = process.argv.slice(2)
if (!(name in modes)) throw new Error(`There is no script "${name}".`)
prepare(installPackages, installBrowser)

const folder = join(root, '.cache', name)
build(modes[/** @type {keyof typeof modes} */ (name)], folder)
run({ CLIENT_BUILD: folder }, '--import', 'tsx', `scripts/${name}.ts`, ...values)

/**
 * @param {string} mode
 * @param {string} folder
 */
function build(mode, folder) {
  const options = ['--mode', mode, '--logLevel', 'warn', '--bypass-lock']
  run({ CLIENT_BUILD: folder }, 'node_modules/vite/bin/vite.js', 'build', ...options)
}

/**
 * @param {Record<string, string>} more
 * @param {string[]} values
 */
function run(more, ...values) {
  const env = { ...process.env, ...more }
  const { status } = spawnSync(process.execPath, values, { cwd: root, env, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}
