import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { constants, setPriority, tmpdir } from 'node:os'
import { join } from 'node:path'
import { installBrowser, installPackages, prepare, root } from './install.mjs'

const reports = mkdtempSync(join(tmpdir(), 'client-checks-'))
const rulesReport = join(reports, 'rules.json')
const pagesReport = join(reports, 'pages.json')

/**
 * @typedef {{ passed: number, failed: number, skipped: number, retried?: string[] }} Count
 * @typedef {{ program: string, values: string[], env?: Record<string, string>, isPatient?: boolean, count?: () => Count, worthReading?: RegExp }} Check
 * Patient checks only compute: they take the processor time that the tests leave, so that no page answers too late.
 * What is worth reading is shown also when the check passes.
 */

/** @type {Record<string, Check>} */
const checks = {
  types: { program: 'vue-tsc/bin/vue-tsc.js', values: ['--noEmit'], isPatient: true },
  lint: {
    program: 'eslint/bin/eslint.js',
    // No `--concurrency`: each worker would need all types for itself.
    values: ['.', '--max-warnings', '0'],
    env: { LINT_ALL: '1' },
    isPatient: true,
  },
  formatting: {
    program: 'prettier/bin/prettier.cjs',
    values: ['--check', '--log-level', 'warn', '.'],
    isPatient: true,
  },
  rules: {
    program: 'vitest/vitest.mjs',
    values: ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${rulesReport}`],
    count() {
      const { numPassedTests, numFailedTests, numPendingTests, numTodoTests } = readReport(rulesReport)
      return { passed: numPassedTests, failed: numFailedTests, skipped: numPendingTests + numTodoTests }
    },
  },
  build: {
    program: 'vite/bin/vite.js',
    // `--bypass-lock`: this build has a folder of its own, so others may build meanwhile.
    values: ['build', '--bypass-lock'],
    env: { CLIENT_BUILD: join(reports, 'build') },
    worthReading: /Nearest to the limit.*(\n {2}.+)+/,
  },
  pages: {
    program: '@playwright/test/cli.js',
    values: ['test', '--reporter=list,json'],
    env: { PLAYWRIGHT_JSON_OUTPUT_FILE: pagesReport },
    count() {
      const { stats, suites } = readReport(pagesReport)
      const { expected, unexpected, flaky, skipped } = stats
      return { passed: expected + flaky, failed: unexpected, skipped, retried: retriedIn(suites) }
    },
  },
}

const asked = process.argv.slice(2)
const unknown = asked.filter((name) => !Object.hasOwn(checks, name))
if (unknown.length) {
  console.error(`There is no check "${unknown.join('", "')}". There are: ${Object.keys(checks).join(', ')}.`)
  process.exit(1)
}
const chosen = Object.entries(checks).filter(([name]) => !asked.length || asked.includes(name))

prepare(installPackages, ...(chosen.some(([name]) => name === 'pages') ? [installBrowser] : []))

const total = { passed: 0, failed: 0, skipped: 0 }
let allPassed = true
await Promise.all(chosen.map(([name, check]) => carryOut(name, check)))
rmSync(reports, { recursive: true })

const skipped = total.skipped ? `, ${total.skipped} skipped` : ''
console.log(`\n${total.passed} passed, ${total.failed} failed${skipped}`)
process.exit(allPassed ? 0 : 1)

/**
 * @param {string} name
 * @param {Check} check
 */
async function carryOut(name, { program, values, env, isPatient, count, worthReading }) {
  const start = Date.now()
  const { code, output } = await run(join(root, 'node_modules', program), values, env, isPatient)
  const seconds = `${((Date.now() - start) / 1000).toFixed(1)} s`.padStart(7)
  /** @type {Count} */
  const counted = count?.() ?? { passed: 0, failed: 0, skipped: 0 }
  // A check that failed without a failed test still counts as one failure.
  if (code !== 0) counted.failed ||= 1
  total.passed += counted.passed
  total.failed += counted.failed
  total.skipped += counted.skipped
  const retried = counted.retried?.map((title) => `\n        at the second try: ${title}`).join('') ?? ''
  const tests = count ? `  ${counted.passed} tests${retried}` : ''
  if (code === 0) {
    const news = worthReading?.exec(output)?.[0].replace(/^/gm, '        ') ?? ''
    return console.log(`ok      ${name.padEnd(12)}${seconds}${tests}${news && `\n${news}`}`)
  }
  allPassed = false
  console.log(`FAILED  ${name.padEnd(12)}${seconds}\n${output}`)
}

/**
 * @param {string} program
 * @param {string[]} values
 * @param {Record<string, string>} [env]
 * @param {boolean} [isPatient]
 * @returns {Promise<{ code: number | null, output: string }>}
 */
function run(program, values, env, isPatient) {
  return new Promise((resolve) => {
    const child = spawn(process.execPath, [program, ...values], {
      cwd: root,
      env: { ...process.env, ...env, NO_COLOR: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    if (isPatient && child.pid) setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL)
    /** @type {Buffer[]} */
    const output = []
    child.stdout.on('data', (chunk) => output.push(chunk))
    child.stderr.on('data', (chunk) => output.push(chunk))
    child.on('close', (code) => resolve({ code, output: Buffer.concat(output).toString() }))
  })
}

/** @param {string} file */
function readReport(file) {
  if (existsSync(file)) return JSON.parse(readFileSync(file, 'utf8'))
  return {
    numPassedTests: 0,
    numFailedTests: 0,
    numPendingTests: 0,
    numTodoTests: 0,
    stats: { expected: 0, unexpected: 0, flaky: 0, skipped: 0 },
    suites: [],
  }
}

/**
 * @typedef {{ specs: { title: string, file: string, tests: { status: string }[] }[], suites?: Suite[] }} Suite
 * @param {Suite[]} suites
 * @returns {string[]}
 */
function retriedIn(suites) {
  return suites.flatMap(({ specs, suites = [] }) => [
    ...specs
      .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
      .map(({ title, file }) => `${file}: ${title}`),
    ...retriedIn(suites),
  ])
}
