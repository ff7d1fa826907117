import { existsSync, readFileSync, statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Settings } from '../src/settings.ts'
import { drawing } from './drawing.ts'
import { guestPwd } from './login/sampleAccounts.ts'
import { providerPage, providerPath } from './pay/providerPage.ts'
import { wechatPage, wechatPath } from './pay/wechatPage.ts'

const built = process.env.CLIENT_BUILD || fileURLToPath(new URL('../dist', import.meta.url))

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
}

/** The settings of a client beside the demo platform. */
export const demoSettings: Partial<Settings> = {
  isDemo: true,
  guestPwd,
  registerMid: '1001',
  appUpdateMid: '1001',
  zimoManufacturers: '1001',
  erpManufacturerId: '1001',
  erpTimestamp: '1767225600',
  serviceHotline: '400-555-0100',
  rightsNotice: '示例平台 · 数据仅供体验',
  businessSchoolUrl: 'https://school.example.com/',
}

/** Pictures and settings that the demo platform gives; false for any other address. */
export function serveDemoFiles(
  request: IncomingMessage,
  response: ServerResponse,
  settings = demoSettings,
): boolean {
  const path = new URL(request.url ?? '/', 'http://localhost').pathname
  if (path === '/settings.js') {
    response.setHeader('Content-Type', types['.js']!)
    response.end(`window.settings = ${JSON.stringify(settings, null, 2)}`)
    return true
  }
  const played = { [providerPath]: providerPage, [wechatPath]: wechatPage }[path]
  if (played) {
    response.setHeader('Content-Type', types['.html']!)
    response.end(played)
    return true
  }
  if (!path.startsWith('/web/')) return false
  const picture = drawing(decodeURIComponent(path.slice('/web'.length)))
  response.statusCode = picture ? 200 : 404
  // What is drawn as text is a vector drawing, whatever the platform calls its file.
  const ending = typeof picture === 'string' ? '.svg' : extname(path)
  response.setHeader('Content-Type', types[ending] ?? 'text/plain')
  response.end(picture)
  return true
}

/** What a web server lets the client's pages do. Its platform stands on the same host here. */
const policy = [
  "default-src 'self'",
  "script-src 'self' 'wasm-unsafe-eval'",
  "style-src 'self' 'unsafe-inline'",
  'img-src * data: blob:',
  'media-src * data: blob:',
  "connect-src 'self' data: blob:",
  "worker-src 'self' blob:",
  'frame-src *',
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'self'",
  "frame-ancestors 'self'",
].join('; ')

/** The built client. */
export function serveBuilt(request: IncomingMessage, response: ServerResponse): void {
  const path = normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname))
  const file = join(built, path === '/' ? 'index.html' : path)
  if (!file.startsWith(built) || !existsSync(file) || !statSync(file).isFile()) {
    response.statusCode = 404
    response.setHeader('Content-Type', 'text/plain; charset=utf-8')
    response.end('没有这个页面')
    return
  }
  response.setHeader('Content-Type', types[extname(file)] ?? 'application/octet-stream')
  response.setHeader(
    'Cache-Control',
    path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  )
  if (file.endsWith('.html')) response.setHeader('Content-Security-Policy', policy)
  const accepted = request.headers['accept-encoding'] ?? ''
  const [encoding, ending] =
    packings.find(([name, end]) => accepted.includes(name) && existsSync(file + end)) ?? []
  if (encoding) response.setHeader('Content-Encoding', encoding)
  response.end(readFileSync(file + (ending ?? '')))
}

/** The build holds its texts packed, too. */
const packings = [
  ['br', '.br'],
  ['gzip', '.gz'],
] as const
