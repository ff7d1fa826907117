import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const withWindows = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The installed browser: CHROMIUM, or the first one on the path. The one without windows needs half the processor. */
export const chromiumPath = () => firstOf('chromium-headless-shell', ...withWindows)

/** One that can keep pages for the way back, as phones do. The one without windows never does. */
export const keepingChromiumPath = () => firstOf(...withWindows)

/** @param {string[]} names */
const firstOf = (...names) => process.env.CHROMIUM || names.map(findProgram).find(Boolean)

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
