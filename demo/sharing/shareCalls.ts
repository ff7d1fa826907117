import { createQRCode, createSmallQRCode } from '../../src/platform/shareCodes.ts'
import { GetWeixinJsConfig } from '../../src/platform/sharing.ts'
import { shareCodePath } from '../drawing/shareCode.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { mallLink } from './mallLink.ts'
import type { State } from '../state.ts'

const targets = [
  'pid',
  'activityId',
  'lifedecorateid',
  'lifeslideshowid',
  'wholeHouseId',
  'whPackageId',
  'memberCardRuleId',
] as const

/** The codes on posters, and what becomes of shares. */
export function serveSharing(platform: Platform, state: State): void {
  const { manufacturer } = rights(state)

  platform.serve(
    createSmallQRCode,
    (fields, asked) => {
      const { mid = '', cid = '', staffId = '', accountId: systemUserId = '', disMemberId = '' } = fields
      manufacturer(mid)
      const named = targets.filter((name) => fields[name])
      if (named.length > 1) throw new Refusal(`一个小程序码只能打开一个目标：${named.join('、')}`)
      const target = Object.fromEntries(named.map((name) => [name, fields[name]!]))
      return {
        Result: true,
        ReturnObj3: shareCodePath(
          mallLink(state, asked, { mid, cid, staffId, systemUserId, disMemberId, ...target }),
        ),
      }
    },
    ['mid', 'cid', 'page'],
  )

  platform.serve(
    createQRCode,
    ({ mid = '', cid = '', staffId, pid, salesType }, asked) => {
      manufacturer(mid)
      const shopShareUrl = mallLink(state, asked, { mid, cid, staffId, pid, salesType })
      return { result: true, shopQRImgWebUrl: shareCodePath(shopShareUrl), shopShareUrl }
    },
    ['mid', 'cid'],
  )

  platform.serve(
    GetWeixinJsConfig,
    () => ({ appId: 'wx-sample', timestamp: 1, nonceStr: 'sample', signature: 'sample' }),
    ['mid', 'cid', 'url'],
  )
}
