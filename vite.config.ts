import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { VantResolver } from '@vant/auto-import-resolver'
import { pages } from './build/pages.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const sources = folder('./src')

export default defineConfig(({ mode }) => ({
  plugins: [
    vue(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    pages(sources, mode === 'trial' ? folder('./tests/pages') : undefined),
    standIn(),
  ],
  resolve: { alias: { '@': sources } },
  build: { target: 'es2022', outDir: process.env.CLIENT_BUILD ?? 'dist', emptyOutDir: true, chunkSizeWarningLimit: 1500 },
  test: { include: ['{src,demo,build}/**/*.test.ts'] },
}))

/** Serves the stand-in platform beside the client while it is being written. */
function standIn(): Plugin {
  return {
    name: 'stand-in-platform',
    apply: 'serve',
    async configureServer(server) {
      if (process.env.VITEST) return
      const { SamplePlatform } = (await server.ssrLoadModule('/demo/index.ts')) as typeof import('./demo/index.ts')
      const { serveStandInFiles } = (await server.ssrLoadModule('/demo/site.ts')) as typeof import('./demo/site.ts')
      const platform = new SamplePlatform()
      server.middlewares.use((request, response, next) => {
        void platform.handle(request, response).then((handled) => {
          if (!handled && !serveStandInFiles(request, response)) next()
        })
      })
    },
  }
}
