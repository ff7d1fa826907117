/*
 * Draws icons, spinners, buttons, badges, tags and cells as functional components without state:
 * each render follows from props and slots alone. `modifiers` builds the class names and skips
 * falsy entries, so `modifiers('van-tag', false, 'round')` gives "van-tag" and "van-tag--round".
 * The `props` set after each component matter at run time, because Vue casts a bare attribute such
 * as `plain` to true only where it is declared as Boolean.
 */
import { h, type FunctionalComponent, type VNode } from 'vue'

// The simplest of Vant's components, with its own look and names. Vant's bring along what all of its parts share, which
// a page that only has buttons and rows would have to load first. The build takes these for "<van-button>" and the like.

const modifiers = (name: string, ...list: unknown[]) => [
  name,
  ...list.filter(Boolean).map((modifier) => `${name}--${String(modifier)}`),
]

/**
 * `size` is a bare number of pixels: 16 and "16" both give "16px", while "16px" would become
 * "16pxpx".
 */
export const Icon: FunctionalComponent<{ name: string; size?: string | number }> = ({ name, size }) =>
  h('i', { class: ['van-icon', `van-icon-${name}`], style: size ? { fontSize: `${size}px` } : undefined })
Icon.props = ['name', 'size']

/**
 * The text takes the spinner's colour unless `textColor` is given. Without a slot only the spinner
 * is drawn, which is how `Button` uses it.
 */
export const Loading: FunctionalComponent<{ vertical?: boolean; color?: string; textColor?: string }> = (
  { vertical, color, textColor = color },
  { slots },
) =>
  h(
    'div',
    {
      class: modifiers('van-loading', 'circular', vertical && 'vertical'),
      'aria-live': 'polite',
      'aria-busy': true,
    },
    [
      h('span', { class: modifiers('van-loading__spinner', 'circular'), style: { color } }, [
        h('svg', { class: 'van-loading__circular', viewBox: '25 25 50 50' }, [
          h('circle', { cx: 50, cy: 50, r: 20, fill: 'none' }),
        ]),
      ]),
      slots.default &&
        h('span', { class: 'van-loading__text', style: { color: textColor } }, slots.default()),
    ],
  )
Loading.props = { vertical: Boolean, color: String, textColor: String }

interface ButtonProps {
  type?: string
  size?: string
  nativeType?: string
  loadingText?: string
  block?: boolean
  plain?: boolean
  round?: boolean
  loading?: boolean
  disabled?: boolean
}

export const Button: FunctionalComponent<ButtonProps, { click: (event: MouseEvent) => void }> = (
  { type = 'default', size = 'normal', nativeType = 'button', loadingText, ...is },
  { emit, slots },
) => {
  const { block, plain, round, loading, disabled } = is
  // While loading, the slot gives way to `loadingText`; without that, the spinner stands alone.
  const text = loading ? loadingText : slots.default?.()
  return h(
    'button',
    {
      type: nativeType,
      class: modifiers(
        'van-button',
        type,
        size,
        block && 'block',
        plain && 'plain',
        round && 'round',
        loading && 'loading',
        disabled && 'disabled',
      ),
      disabled,
      // A loading button isn't disabled in the DOM, so clicks still arrive here. They are not
      // emitted, and `preventDefault` keeps a button of type "submit" from sending its form.
      onClick: (event: MouseEvent) => (loading ? event.preventDefault() : emit('click', event)),
    },
    h('div', { class: 'van-button__content' }, [
      loading && h(Loading, { class: 'van-button__loading' }),
      text && h('span', { class: 'van-button__text' }, text),
    ]),
  )
}
Button.props = {
  type: String,
  size: String,
  nativeType: String,
  loadingText: String,
  block: Boolean,
  plain: Boolean,
  round: Boolean,
  loading: Boolean,
  disabled: Boolean,
}
// Declaring the event keeps Vue from also passing the caller's listener on to the root button,
// where it would run a second time, and even while loading.
Button.emits = ['click']

/** Nothing and 0 show no badge. */
export const Badge: FunctionalComponent<{ content?: string | number }> = ({ content }, { slots }) => {
  // The number 0 is falsy already, but the string "0" isn't and needs its own test.
  const badge = (...places: string[]) =>
    content && content !== '0' ? h('div', { class: modifiers('van-badge', ...places) }, content) : undefined
  // Around a slot the badge is pinned to the corner of a wrapper; alone it stands in the flow,
  // without the "fixed" modifier.
  return slots.default
    ? h('div', { class: 'van-badge__wrapper' }, [slots.default(), badge('top-right', 'fixed')])
    : badge('top-right')
}
Badge.props = ['content']

export const Tag: FunctionalComponent<{ type?: string; plain?: boolean; round?: boolean }> = (
  { type = 'default', plain, round },
  { slots },
) => h('span', { class: modifiers('van-tag', plain && 'plain', round && 'round', type) }, slots.default?.())
Tag.props = { type: String, plain: Boolean, round: Boolean }

interface CellProps {
  title?: string | number
  value?: string | number
  label?: string
  isLink?: boolean
  clickable?: boolean
  center?: boolean
}

export const Cell: FunctionalComponent<CellProps> = (
  { title, value, label, isLink, clickable = isLink, center },
  { slots },
) => {
  // A slot wins over the text. With neither, the whole part is left out, together with `more`: a
  // label therefore shows only in a cell that has a title. The number 0 and "" still count as
  // text.
  const part = (name: string, slot?: () => VNode[], text?: string | number, more?: VNode) =>
    slot || text !== undefined
      ? h('div', { class: `van-cell__${name}` }, [slot ? slot() : h('span', text), more])
      : undefined
  return h(
    'div',
    {
      class: modifiers('van-cell', center && 'center', clickable && 'clickable'),
      role: clickable ? 'button' : undefined,
      tabindex: clickable ? 0 : undefined,
    },
    [
      slots.icon?.(),
      part('title', slots.title, title, part('label', slots.label, label)),
      part('value', slots.value ?? slots.default, value),
      slots['right-icon']?.() ?? (isLink && h(Icon, { name: 'arrow', class: 'van-cell__right-icon' })),
    ],
  )
}
// Vue casts an absent Boolean prop to false. The explicit undefined for `clickable` prevents that,
// so that the parameter's default `isLink` applies; otherwise links would lose their button role
// and tab stop.
Cell.props = {
  title: [String, Number],
  value: [String, Number],
  label: String,
  isLink: Boolean,
  clickable: { type: Boolean, default: undefined },
  center: Boolean,
}

export const CellGroup: FunctionalComponent<{ title?: string; inset?: boolean }> = (
  { title, inset },
  { slots, attrs },
) => {
  // The caller's attributes come first and its class is merged by hand, since the `class` key
  // below replaces the one from the spread.
  const group = h(
    'div',
    {
      ...attrs,
      class: [
        modifiers('van-cell-group', inset && 'inset'),
        !inset && 'van-hairline--top-bottom',
        attrs.class,
      ],
    },
    slots.default?.(),
  )
  return title
    ? [h('div', { class: modifiers('van-cell-group__title', inset && 'inset') }, title), group]
    : group
}
CellGroup.props = { title: String, inset: Boolean }
// With a title there are two root nodes, and Vue hands attributes on to a single root only, so the
// group places them itself. Without this line an untitled group would get the caller's class
// twice.
CellGroup.inheritAttrs = false
