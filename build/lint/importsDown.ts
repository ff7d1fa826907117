import { posix, relative, sep } from 'node:path'
import type { TSESLint, TSESTree } from '@typescript-eslint/utils'
import { isSide } from '../../src/phone/address.ts'

/**
 * What each part of the project may import from `src`, besides itself. Parts that are not named here import what they
 * like.
 */
const takes: Record<string, readonly string[]> = {
  side: ['shared', 'kit', 'platform', 'phone', 'settings'],
  shared: ['kit', 'platform', 'phone', 'settings'],
  kit: ['platform', 'phone', 'settings'],
  platform: ['phone', 'settings'],
  phone: ['settings'],
  settings: [],
  demo: ['platform'],
  tests: ['platform'],
}
/** Parts that may take types from anywhere below, but run none of it. */
const takesTypes: Record<string, readonly string[]> = {
  demo: ['settings'],
  tests: ['phone', 'kit', 'shared', 'settings'],
}

/** The topics of `src/kit` from the ground up: each takes only from those before it. */
const kitTopics = [
  'format',
  'icons',
  'session',
  'page',
  'list',
  'picture',
  'sending',
  'popup',
  'agreement',
  'form',
  'home',
  'login',
]

interface Place {
  /** A key of `takes`, or the folder's name. */
  part: string
  /** The side's folder, such as "Client"; only for the part `side`. */
  side?: string
  isPage: boolean
  isTest: boolean
}

/** `file` is a path from the root of the project, with forward slashes. */
function placeOf(file: string): Place {
  const [top = '', second = '', ...deeper] = file.split('/')
  const isTest = /\.test\.ts$/.test(file)
  if (file.startsWith('tests/pages/'))
    return { part: 'side', side: 'tests/pages', isPage: deeper.length === 1 && file.endsWith('.vue'), isTest }
  if (top !== 'src') return { part: top, isPage: false, isTest }
  if (isSide(second)) {
    return { part: 'side', side: second, isPage: deeper.length === 2 && file.endsWith('.vue'), isTest }
  }
  if (second === 'login.vue' || second === 'login') {
    return { part: 'side', side: 'the start page', isPage: second === 'login.vue', isTest }
  }
  return { part: second.replace(/\.ts$/, ''), isPage: false, isTest }
}

/** Why a file must not import another, or undefined when it may. */
export function importFault(file: string, target: string, isType = false): string | undefined {
  const from = placeOf(file)
  const to = placeOf(target)
  if (to.isPage && !from.isTest) {
    return `${target} is a page, and nobody imports a page. What both need belongs in src/shared, or in a part of its own.`
  }
  if (from.part === to.part && from.side === to.side) return
  if (to.part === 'styles') return
  const allowed = takes[from.part]
  if (!allowed) return
  if (from.part === 'side' && to.part === 'side') {
    return `${from.side} must not import from ${to.side}: sides don't know each other. What both need belongs in src/shared.`
  }
  if (to.part === 'demo' && (from.isTest || from.part === 'tests')) return
  if (allowed.includes(to.part)) return
  if (takesTypes[from.part]?.includes(to.part)) {
    if (isType) return
    return `${from.part} may take only types from src/${to.part}: write "import type".`
  }
  const name = from.part === 'side' ? from.side : from.part
  return `${name} must not import from ${to.part}. Imports go down only: a side → shared → kit → platform → phone.`
}

/**
 * Why a topic of `src/kit` must not import from another, or undefined when it may. What loads later (`import()`) may come
 * from above: that is how a session fetches the login.
 */
export function kitFault(file: string, target: string): string | undefined {
  const [from, to] = [file, target].map((path) => /^src\/kit\/(\w+)\//.exec(path)?.[1])
  if (!from || !to || from === to || /\.test\.ts$/.test(file)) return
  if (kitTopics.includes(from) && kitTopics.indexOf(to) < kitTopics.indexOf(from)) return
  return `kit/${from} must not import from kit/${to}. Topics of kit take only from those before them: ${kitTopics.join(', ')}.`
}

/** The imported file from the root of the project; undefined for packages. */
export function resolveImport(file: string, source: string): string | undefined {
  const path = source.replace(/\?.*$/, '')
  if (path.startsWith('@/')) return 'src/' + path.slice(2)
  if (path.startsWith('.')) return posix.join(posix.dirname(file), path)
  return undefined
}

type Import = TSESTree.ImportDeclaration | TSESTree.ExportNamedDeclaration | TSESTree.ExportAllDeclaration

export const importsDown: TSESLint.RuleModule<'fault'> = {
  defaultOptions: [],
  meta: {
    type: 'problem',
    docs: { description: 'Imports go down only: a side → shared → kit → platform → phone.' },
    messages: { fault: '{{fault}}' },
    schema: [],
  },
  create(context) {
    const file = relative(context.cwd, context.filename).split(sep).join('/')
    const check = (node: TSESTree.Node, source: unknown, isType: boolean, isLater = false) => {
      const target = typeof source === 'string' && resolveImport(file, source)
      const fault = target && (importFault(file, target, isType) ?? (!isLater && kitFault(file, target)))
      if (fault) context.report({ node, messageId: 'fault', data: { fault } })
    }
    const checkDeclaration = (node: Import) => {
      if (!node.source) return
      const kind = node.type === 'ImportDeclaration' ? node.importKind : node.exportKind
      const names: TSESTree.Node[] = 'specifiers' in node ? node.specifiers : []
      const onlyTypes =
        names.length > 0 &&
        names.every((name) => name.type === 'ImportSpecifier' && name.importKind === 'type')
      check(node.source, node.source.value, kind === 'type' || onlyTypes)
    }
    return {
      ImportDeclaration: checkDeclaration,
      ExportNamedDeclaration: checkDeclaration,
      ExportAllDeclaration: checkDeclaration,
      ImportExpression: (node) =>
        check(node.source, node.source.type === 'Literal' && node.source.value, false, true),
      // `typeof import('…')` and the like.
      TSImportType: (node) => check(node.source, node.source.value, true),
    }
  },
}
