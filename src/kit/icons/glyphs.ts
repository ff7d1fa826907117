import {
  ClipboardList,
  Headset,
  House,
  LayoutGrid,
  Package,
  Palette,
  ShoppingCart,
  Store,
  UserRound,
  UsersRound,
} from '@lucide/vue'
import type { Component } from 'vue'

/**
 * The platform's names for the glyphs of its tab bars. Only these few are bundled with a tab bar; everything else
 * imports its icon straight from "@lucide/vue". A chosen tab shows the same drawing, filled.
 */
export const glyphs = {
  'icon-newshouye': House,
  'icon-newfenlei': LayoutGrid,
  'icon-newfenlei1': LayoutGrid,
  'icon-newdianpu01': Store,
  'icon-newanliweixuan1': Palette,
  'icon-newgouwuche1': ShoppingCart,
  'icon-newwode': UserRound,
  'icon-homepage': House,
  'icon-activity': ClipboardList,
  'icon-group': UsersRound,
  'icon-tasklist': Package,
  'icon-mine': UserRound,
  'icon-kefu': Headset,
} satisfies Record<string, Component>

export type GlyphName = keyof typeof glyphs
