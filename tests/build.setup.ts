import { build } from 'vite'

export default async function buildForTests() {
  await build({ mode: 'trial', logLevel: 'warn' })
}
