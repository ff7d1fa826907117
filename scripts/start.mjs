/*
 * Builds the client, then runs the demo server as a child process and lives as long as it does:
 * signals are passed down to the child, and its exit code comes back up.
 */
import { spawn, spawnSync } from 'node:child_process'
import { createServer } from 'node:net'
import { installPackages, prepare, root } from './install.mjs'

prepare(installPackages)

console.log('Building …')
const build = spawnSync(process.execPath, ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'], {
  cwd: root,
  stdio: 'inherit',
})
if (build.status !== 0) process.exit(1)

const port = process.env.PORT ?? String(await freePair(8080))
const server = spawn(process.execPath, ['--import', 'tsx', 'demo/serve.ts'], {
  cwd: root,
  stdio: 'inherit',
  env: { ...process.env, PORT: port },
})
for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM']))
  process.on(signal, () => server.kill(signal))
server.on('exit', (code) => process.exit(code ?? 0))

/**
 * The client and the open mall stand on two ports side by side.
 * @param {number} from
 * @returns {Promise<number>}
 */
async function freePair(from) {
  // Steps by two: from 8080 it tries 8080 with 8081, then 8082 with 8083.
  for (let port = from; port < from + 200; port += 2) {
    if ((await isFree(port)) && (await isFree(port + 1))) return port
  }
  throw new Error(`No two free ports side by side between ${from} and ${from + 200}.`)
}

/**
 * @param {number} port
 * @returns {Promise<boolean>}
 */
function isFree(port) {
  return new Promise((resolve) => {
    // Listening is the test: an error, such as a taken port, gives false. True waits for the
    // close, so that the port is free again for the caller.
    const server = createServer()
      .once('error', () => resolve(false))
      .listen(port, '127.0.0.1', () => server.close(() => resolve(true)))
  })
}
