/*
 * Starts the sample platform on two neighbouring ports, one for the app and one for the open mall,
 * and prints where to find them. Both listeners share the `rest` handler and the one `settings`
 * object.
 */
import { SamplePlatform } from './index.ts'
import { sampleLogins } from './login/sampleAccounts.ts'
import { demoSettings, serveBuilt, serveDemoFiles } from './site.ts'

const port = Number(process.env.PORT ?? 8080)
const platform = new SamplePlatform()
const settings = { ...demoSettings }
const rest = (...exchange: Parameters<typeof serveBuilt>) =>
  serveDemoFiles(...exchange, settings) || serveBuilt(...exchange)
const address = await platform.listen(port, rest)
// The open mall has an origin of its own, or its guests would log members out.
const mall = await platform.listen(port + 1, rest)
// The handler holds this same object, so filling it in place reaches both listeners.
Object.assign(settings, { WeixRedirectUri: address, ShopBaseUrl: mall })
platform.state.mallAddress = mall

console.log(`
  App        ${address}/
  Browser    ${address}/login.html
  Open mall  ${mall}/Shop/share.html?mid=1001

  Sample logins (password 123456):
${sampleLogins.map(([login, who]) => `    ${login.padEnd(12)} ${who}`).join('\n')}
`)
