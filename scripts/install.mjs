// Runs before anything is installed: plain JavaScript, and only Node's own modules.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromiumPath, findProgram, keepingChromiumPath } from './chromium.mjs'

export const root = fileURLToPath(new URL('..', import.meta.url))

/** Installs the locked packages when one is missing or has another version. */
export function installPackages() {
  const installed = lockedPackages('node_modules/.package-lock.json')
  const missing = Object.entries(lockedPackages('package-lock.json')).filter(
    // Optional packages are made for other systems than this one.
    ([path, { version, optional }]) => path && !optional && installed[path]?.version !== version,
  )
  if (!missing.length) return
  console.log('Installing packages …')
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel', 'error'])
}

/**
 * @param {string} file
 * @returns {Record<string, { version?: string, optional?: boolean }>}
 */
function lockedPackages(file) {
  const path = join(root, file)
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')).packages : {}
}

/** The page tests need a quick browser, one that keeps pages for the way back, and Chinese glyphs for their pictures. */
export function installBrowser() {
  const missing = [
    ...(chromiumPath() ? [] : ['chromium-headless-shell']),
    ...(keepingChromiumPath() ? [] : ['chromium']),
    ...(hasChineseFont() ? [] : ['fonts-noto-cjk']),
  ]
  if (!missing.length) return
  const names = missing.join(' ')
  if (process.getuid?.() !== 0 || !findProgram('apt-get')) {
    throw new Error(
      `The page tests need ${names}. On Debian and its relatives: sudo apt-get install ${names}\n` +
        'A browser that is not on the path can be named: CHROMIUM=/path/to/chromium npm test',
    )
  }
  console.log(`Installing ${names} …`)
  run('apt-get', ['update'])
  run('apt-get', ['install', '-y', ...missing])
}

function hasChineseFont() {
  if (process.platform !== 'linux') return true
  return !!spawnSync('fc-list', [':lang=zh-cn', 'family'], { encoding: 'utf8' }).stdout?.trim()
}

/**
 * @param {string} command
 * @param {string[]} values
 */
function run(command, values) {
  const { status, error, stdout, stderr } = spawnSync(command, values, {
    cwd: root,
    encoding: 'utf8',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    maxBuffer: 1 << 28,
    shell: process.platform === 'win32',
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  if (status !== 0) {
    throw new Error(`${command} ${values.join(' ')} failed.\n${error?.message ?? `${stdout}\n${stderr}`}`)
  }
}

/**
 * Ends with a text in place of a stack when something can't be installed.
 * @param {(() => void)[]} steps
 */
export function prepare(...steps) {
  try {
    for (const step of steps) step()
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    process.exit(1)
  }
}
