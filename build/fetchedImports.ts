import type { Plugin } from 'vite'

/** The bundler's module that each `import()` of the build goes through, with the list of files that it needs. */
const helper = '\0vite/preload-helper.js'

/** What each document loads before anything else. The lists would name these again and again. */
const isEverywhere = (file: string) => /\/(rolldown-runtime|shared|start|styles)-[^/]+$/.test(file)

/**
 * Puts our own code around each `import()`, so that one that failed can be tried again: `src/phone/importFetched.ts`.
 */
export function fetchedImports(sources: string): Plugin {
  return {
    name: 'fetched-imports',
    apply: 'build',
    enforce: 'pre',
    config: () => ({
      build: {
        modulePreload: {
          // The list that the bundler makes lacks the code itself where that needs nothing else.
          resolveDependencies: (file, files, { hostType }) =>
            hostType === 'html' ? files : [...new Set([file, ...files])].filter((one) => !isEverywhere(one)),
        },
      },
    }),
    load: (id) =>
      id === helper
        ? `export { importFetched as __vitePreload } from ${JSON.stringify(`${sources}/phone/importFetched.ts`)}`
        : undefined,
  }
}
