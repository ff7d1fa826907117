/*
 * Tests the rules for imports on plain paths: nothing is read from disk, so the files named here
 * need not exist. The table sends each import through resolveImport and importFault, as the lint
 * rule does, while the last two tests call the checks directly for topics of kit and for imports
 * of types.
 */
import { expect, test } from 'vitest'
import { importFault, kitFault, resolveImport } from './importsDown.ts'

const order = 'src/Client/orders/my_order.vue'

// Each row has the importing file, the source as written there and a piece of the expected fault,
// empty where the import is allowed. Depth tells a page from its parts: `./order_info.vue` lies
// two levels below the side and is a page, `./my_order/OrderFilterPanel.vue` lies three below and
// isn't.
test.each([
  // Allowed: imports from the parts below, and within a part.
  [order, '@/kit/page/PageShell.vue', ''],
  [order, '@/phone/view.ts', ''],
  [order, './orderState.ts', ''],
  [order, './my_order/OrderFilterPanel.vue', ''],
  [order, '../cart/total.ts', ''],
  [order, '../../styles/values.css', ''],
  [order, 'vue', ''],
  ['src/login.vue', './kit/session/usePage.ts', ''],
  ['src/login.vue', './login/LoginForm.vue', ''],
  ['src/start.ts', './phone/host/host.ts', ''],
  ['src/platform/request.ts', '../phone/store.ts', ''],
  // Forbidden: imports from above, from beside, and of pages.
  ['src/shared/cart/badge.ts', '@/Client/cart/total.ts', 'shared must not import from side'],
  ['src/kit/home/tabs.ts', '@/shared/cart/badge.ts', 'kit must not import from shared'],
  ['src/platform/request.ts', '../kit/session/storage.ts', 'platform must not import from kit'],
  ['src/phone/store.ts', '@/platform/call.ts', 'phone must not import from platform'],
  ['src/Manage/orders/list.vue', '../../Client/orders/orderState.ts', 'Manage must not import from Client'],
  ['src/login.vue', '@/Client/home/greeting.ts', 'the start page must not import from Client'],
  [order, './order_info.vue', 'nobody imports a page'],
  [order, '@/login.vue', 'nobody imports a page'],
  ['src/shared/goods/ProductCard.vue', '../../../demo/state.ts', 'shared must not import from demo'],
  // The demo platform and the tests may import a few parts, and only types of others.
  ['demo/login/loginCalls.ts', '../../src/platform/Account.ts', ''],
  ['demo/login/loginCalls.ts', '../../src/phone/store.ts', 'demo must not import from phone'],
  ['demo/site.ts', '../src/settings.ts', 'only types'],
  ['tests/cart.test.ts', '../demo/index.ts', ''],
  ['tests/cart.test.ts', '../src/kit/session/storage.ts', 'only types'],
  ['src/shared/cart/badge.test.ts', '../../../demo/index.ts', ''],
  ['tests/pages/trial.vue', '@/kit/page/PageShell.vue', ''],
])('%s importing %s: %s', (file, source, fault) => {
  const target = resolveImport(file, source)
  // A package such as `vue` has no target, which counts as no fault.
  const found = (target && importFault(file, target)) ?? ''
  expect(found).toContain(fault)
  // Every text contains the empty one, so the line above can't fail for an allowed import. This
  // one does if a fault turns up.
  expect(!!found).toBe(!!fault)
})

test('topics of kit take only from those below them', () => {
  expect(kitFault('src/kit/form/useForm.ts', 'src/kit/page/PageShell.vue')).toBeUndefined()
  expect(kitFault('src/kit/page/PageShell.vue', 'src/kit/form/useForm.ts')).toContain('must not import')
  // A topic that the list lacks may take nothing from other topics until it gets its place there.
  expect(kitFault('src/kit/new/thing.ts', 'src/kit/page/PageShell.vue')).toContain('must not import')
  // Imports from outside kit are left to importFault.
  expect(kitFault('src/shared/cart/badge.ts', 'src/kit/page/PageShell.vue')).toBeUndefined()
})

test('types may come from where running code may not', () => {
  expect(importFault('demo/site.ts', 'src/settings.ts', true)).toBeUndefined()
  expect(importFault('tests/cart.test.ts', 'src/kit/session/storage.ts', true)).toBeUndefined()
  // Platform has no entry in `takesTypes`, so a type is refused like running code.
  expect(importFault('src/platform/call.ts', 'src/kit/session/session.ts', true)).toBeDefined()
})
