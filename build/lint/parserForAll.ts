import { readFileSync } from 'node:fs'
import { dirname } from 'node:path'
import * as parser from '@typescript-eslint/parser'
import ts from 'typescript'

/**
 * The parser of one run over many files: all types come from one program. The project service that serves editors
 * builds a new program at each `.vue` file, which takes longer with every page there is.
 */
export function parserForAll(config: string): typeof parser {
  let program: ts.Program | undefined
  return {
    ...parser,
    parseForESLint(code, options) {
      if (!options?.projectService || !options.filePath) return parser.parseForESLint(code, options)
      program ??= createProgram(config)
      // A file that is being fixed, or has two scripts, isn't what the program read.
      if (program.getSourceFile(options.filePath)?.text !== code) {
        return parser.parseForESLint(code, options)
      }
      return parser.parseForESLint(code, {
        ...options,
        projectService: undefined,
        programs: [program],
      })
    },
  }
}

function createProgram(config: string) {
  const { config: content } = ts.readConfigFile(config, ts.sys.readFile)
  const vue = [{ extension: '.vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }]
  const { fileNames, options } = ts.parseJsonConfigFileContent(
    content,
    ts.sys,
    dirname(config),
    { allowNonTsExtensions: true },
    config,
    undefined,
    vue,
  )
  const host = ts.createCompilerHost(options, true)
  const { getSourceFile } = host
  host.getSourceFile = (name, target, ...rest) =>
    name.endsWith('.vue')
      ? ts.createSourceFile(name, scriptOf(name), target, true, ts.ScriptKind.TS)
      : getSourceFile(name, target, ...rest)
  return ts.createProgram(fileNames, options, host)
}

/** The text that the Vue parser hands on: the script, after its generic parameter as a type. */
function scriptOf(file: string) {
  const [, attributes = '', script = ''] =
    /<script([^]*?)>\r?\n([^]*?)<\/script>/.exec(readFileSync(file, 'utf8')) ?? []
  const generic = /generic="(.*)"/.exec(attributes)?.[1]
  const [name, limit = 'unknown'] = generic?.split(' extends') ?? []
  return `${name ? `type ${name} = ${limit};\n` : ''}\n${script}`
}
