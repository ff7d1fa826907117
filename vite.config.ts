import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin, ViteDevServer } from 'vite'
import { defineConfig } from 'vitest/config'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { VantResolver } from '@vant/auto-import-resolver'
import { fetchedImports } from './build/fetchedImports.ts'
import { fontFiles } from './build/fontFiles.ts'
import { packedFiles } from './build/packed.ts'
import { pages } from './build/pages.ts'
import { pageLimits } from './build/pageSizes.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const sources = folder('./src')
const styles = /\.css($|\?)/

export default defineConfig(({ mode }) => ({
  plugins: [
    vue(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    pages(sources, mode === 'trial' ? folder('./tests/pages') : undefined),
    fetchedImports(sources),
    fontFiles(),
    packedFiles(),
    // Trial pages show everything there is.
    mode !== 'trial' && pageLimits(),
    standIn(),
  ],
  resolve: { alias: { '@': sources } },
  // Nothing here is written with the options API, Vant neither.
  define: { __VUE_OPTIONS_API__: 'false' },
  server: {
    host: '127.0.0.1',
    watch: { ignored: ['dist', 'gallery', 'test-results', '.cache'].map((name) => `**/${name}/**`) },
  },
  // Found only on the way, each would reload the page that is being tried.
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'], include: ['vant/es', ...vantStyles()] },
  build: {
    target: 'es2022',
    // Page tests look for trial pages there.
    outDir: process.env.CLIENT_BUILD || (mode === 'trial' ? '.cache/trial' : 'dist'),
    emptyOutDir: true,
    rolldownOptions: {
      checks: { pluginTimings: false },
      output: {
        codeSplitting: {
          groups: [
            // In files of their own, or each copy of a part would bring its styles again, in another order.
            { name: 'styles', test: styles, minShareCount: 2 },
            // The first script waits for no other file: it says so when one doesn't come.
            { name: 'start', test: /\.ts$/, tags: ['$initial'], priority: 1 },
            { name: 'shared', minShareCount: 150 },
          ],
          // Small parts of few pages stand in each page's own file. They keep one state all the same.
          inlineChunks: { maxSize: 200_000, maxDuplicatedSize: 200_000, exclude: styles },
        },
      },
    },
  },
  test: {
    include: ['{src,demo,build}/**/*.test.ts'],
    // Beside the page tests a machine is busy.
    testTimeout: 30_000,
    // A rule may stand beside what shows a toast, and with it come styles.
    server: { deps: { inline: ['vant'] } },
  },
}))

function vantStyles() {
  return readdirSync(folder('./node_modules/vant/es'))
    .filter((name) => existsSync(folder(`./node_modules/vant/es/${name}/style/index.mjs`)))
    .map((name) => `vant/es/${name}/style/index`)
}

/** Serves the demo platform beside the client while both are being written. */
function standIn(): Plugin {
  return {
    name: 'demo-platform',
    apply: 'serve',
    configureServer(server) {
      if (process.env.VITEST) return
      let running: Promise<StandIn> | undefined
      let former: SamplePlatform | undefined
      server.watcher.on('change', (file) => {
        if (!file.startsWith(folder('./demo/'))) return
        running = undefined
        server.ws.send({ type: 'full-reload' })
      })
      server.middlewares.use((request, response, next) => {
        running ??= load(server, former)
        running
          .then(async ({ platform, serveDemoFiles }) => {
            former = platform
            if (!(await platform.handle(request, response)) && !serveDemoFiles(request, response)) next()
          })
          .catch(next)
      })
    },
  }
}

type SamplePlatform = import('./demo/index.ts').SamplePlatform
interface StandIn {
  platform: SamplePlatform
  serveDemoFiles: typeof import('./demo/site.ts').serveDemoFiles
}

/** Who was logged in stays so when the sample data change. */
async function load(server: ViteDevServer, former?: SamplePlatform): Promise<StandIn> {
  const { SamplePlatform } = (await server.ssrLoadModule(
    '/demo/index.ts',
  )) as typeof import('./demo/index.ts')
  const { serveDemoFiles } = (await server.ssrLoadModule('/demo/site.ts')) as typeof import('./demo/site.ts')
  const platform = new SamplePlatform()
  for (const [token, { Id }] of former?.state.tokens ?? []) {
    const account = platform.state.accounts.find((one) => one.Id === Id)
    if (!account) continue
    platform.tokens.add(token)
    platform.state.tokens.set(token, account)
  }
  return { platform, serveDemoFiles }
}
