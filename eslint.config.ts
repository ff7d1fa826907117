/*
 * Decides what lint refuses: general rules for all code first, then bans for single folders of
 * src. Entries that match a file are merged in order, and where two give options for the same
 * rule, the later options replace the earlier ones whole. A narrower entry therefore repeats each
 * list it wants to keep, and exceptions stand after the wider entry they loosen. The constants
 * hold banned names and selectors with their messages, and the entries spread them in.
 */
import prettier from 'eslint-config-prettier/flat'
import type { ESLint, Linter } from 'eslint'
import vue from 'eslint-plugin-vue'
import { defineConfig, globalIgnores } from 'eslint/config'
import typescript from 'typescript-eslint'
import { importsDown } from './build/lint/importsDown.ts'
import { parserForAll } from './build/lint/parserForAll.ts'
import { sides } from './src/phone/address.ts'

/**
 * Holds in src/phone too; src/phone/store.ts alone, among the entries for src, has the rule off.
 */
const storage = ['localStorage', 'sessionStorage'].map((name) => ({
  name,
  message:
    'Use storage from src/kit/session/storage.ts: it knows each key, and storage that is forbidden or full.',
}))
const addresses =
  'Only src/phone opens and reads addresses: use the view, its launch parameters or a device service.'
/**
 * Not passed on for src/phone, so `open` may be called there.
 */
const opening = [{ name: 'open', message: addresses }]
/**
 * Only the global functions are meant: `addEventListener(…)` is reported,
 * `element.addEventListener(…)` is not.
 */
const endless = ['setInterval', 'addEventListener'].map((name) => ({
  name,
  message: 'It would outlive its view: use useInterval or useEventListener of kit/page/listeners.ts.',
}))
/**
 * Two shapes of the same read: `location.hash` and `window.location.hash`. Their use below exempts
 * `origin`.
 */
const locations = '[object.name="location"], [object.property.name="location"]'
const older = 'Phones with iOS 15 are in use, and know none of this.'
/**
 * Without an `object` the ban holds for any receiver, so a method of one's own called `with` is
 * reported too.
 */
const newer = ['toSorted', 'toReversed', 'toSpliced', 'with', 'roundRect', 'canParse'].map((property) => ({
  property,
  message: older,
}))
/**
 * Gives two selectors joined by a comma, for `may(…)` and `rights.may(…)`; `:matches()` below
 * takes such a list.
 */
const asks = ['callee.name', 'callee.property.name'].map((name) => `CallExpression[${name}="may"]`).join()
/**
 * The first selector needs both halves: `if (may(x))` is the test itself, `if (!may(x))` has the
 * call inside it. A ternary passes. The second finds `.value` at any depth in the first argument,
 * as in `usePager(() => load(filter.value))`.
 */
const forms = [
  {
    selector: `IfStatement > .test:matches(${asks}), IfStatement > .test :matches(${asks})`,
    message: 'Rights may be on their way: what a tap does asks `await allows(…)`.',
  },
  {
    selector:
      'CallExpression[callee.name=/Pager$/] > .arguments:first-child MemberExpression[property.name="value"]',
    message: 'It may change between two pages of the list: let the pager hold it as its `filter`.',
  },
]
/**
 * Builds the whole rule, so a list left out of a call is allowed again in that entry.
 * `checkGlobalObject` also catches `window.open`.
 */
const restrictGlobals = (...globals: { name: string; message: string }[]): Linter.RulesRecord => ({
  'no-restricted-globals': ['error', { globals, checkGlobalObject: true }],
})

export default defineConfig(
  globalIgnores(['dist', 'gallery', 'test-results', '.cache', 'public', 'android', 'ios']),
  typescript.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.{ts,mjs,vue}'],
    languageOptions: {
      globals: { window: 'readonly' },
      parserOptions: {
        parser: process.env.LINT_ALL
          ? parserForAll(`${import.meta.dirname}/tsconfig.json`)
          : typescript.parser,
        projectService: true,
        tsconfigRootDir: import.meta.dirname,
        extraFileExtensions: ['.vue'],
      },
    },
    plugins: { house: { rules: { 'imports-down': importsDown } } as unknown as ESLint.Plugin },
    rules: {
      'house/imports-down': 'error',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'no-undef': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { varsIgnorePattern: '^_', argsIgnorePattern: '^_' }],
      '@typescript-eslint/no-non-null-assertion': 'off',
      '@typescript-eslint/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': [
        'error',
        // Opening a page settles by itself, and a failure shows in the page.
        { allowForKnownSafeCalls: [{ from: 'file', name: ['open', 'load'], path: 'src/phone/view.ts' }] },
      ],
      // Handlers may be async; a promise taken for a condition is always a mistake.
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-unnecessary-type-assertion': 'error',
      '@typescript-eslint/return-await': ['error', 'error-handling-correctness-only'],
      '@typescript-eslint/switch-exhaustiveness-check': [
        'error',
        { considerDefaultExhaustiveForUnions: true },
      ],
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/block-lang': ['error', { script: { lang: 'ts' } }],
      'vue/component-api-style': ['error', ['script-setup']],
      'vue/no-undef-components': ['error', { ignorePatterns: ['^[Vv]an-?', 'router-'] }],
      'vue/no-unused-refs': 'error',
      'vue/no-ref-object-reactivity-loss': 'error',
    },
  },
  {
    files: ['src/**'],
    rules: {
      ...restrictGlobals(...storage, ...opening),
      'no-restricted-properties': ['error', ...newer],
      'no-restricted-syntax': [
        'error',
        { selector: 'Literal[regex.pattern=/[(][?]<[=!]/]', message: older },
        { selector: `MemberExpression[property.name!="origin"]:matches(${locations})`, message: addresses },
        ...forms,
      ],
    },
  },
  {
    files: [`src/{${sides.join()},shared,kit}/**`, 'src/login{.vue,/**}'],
    rules: restrictGlobals(...storage, ...opening, ...endless),
  },
  {
    files: ['src/phone/**'],
    rules: { ...restrictGlobals(...storage), 'no-restricted-syntax': 'off' },
  },
  { files: ['src/phone/store.ts'], rules: { 'no-restricted-globals': 'off' } },
  { files: ['src/start.ts'], rules: { 'no-restricted-syntax': 'off' } },
  { files: ['src/shared/richtext/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  // Playwright's fixtures without needs are written so.
  { files: ['tests/**'], rules: { 'no-empty-pattern': 'off' } },
  prettier,
)
