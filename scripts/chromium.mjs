import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The installed browser: CHROMIUM, or the first one on the path. The one without windows needs half the processor. */
export function chromiumPath() {
  const names = [
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
  ]
  return process.env.CHROMIUM || names.map(findProgram).find(Boolean)
}

/** @param {string} name */
export function findProgram(name) {
  return (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK)
        return true
      } catch {
        return false
      }
    })
}
