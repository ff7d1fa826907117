import { existsSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { defineConfig } from '@playwright/test'
import { browser, keepingBrowser, phone } from './scripts/phone.ts'

// Without a build that someone names, the tests make one of their own, with the trial pages in it.
const buildsItself = !process.env.CLIENT_BUILD
const build = (process.env.CLIENT_BUILD ||= fileURLToPath(new URL('.cache/trial', import.meta.url)))
if (!buildsItself && !existsSync(`${build}/index.html`)) throw new Error(`CLIENT_BUILD: no build in ${build}`)

const keptPages = '**/keptPages.test.ts'

export default defineConfig({
  testDir: 'tests',
  globalSetup: buildsItself ? './tests/build.setup.ts' : undefined,
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  workers: Math.max(2, availableParallelism() - 2),
  // A busy machine answers too late now and then; a fault fails twice. What needed the second try is counted.
  retries: 1,
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: [['list']],
  use: { ...phone, launchOptions: browser, screenshot: 'only-on-failure' },
  projects: [
    { name: 'quick', testIgnore: keptPages },
    // Needs twice the processor: only for what depends on it.
    { name: 'keeps pages', testMatch: keptPages, use: { launchOptions: keepingBrowser } },
  ],
})
