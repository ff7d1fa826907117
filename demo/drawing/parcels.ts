/*
 * Builds a few delivery pictures from shared pieces and returns one by name as a complete svg. The
 * room, the box and the line of text are composed into finished strings when the module loads, so
 * these helpers must stand above the table.
 */
import { svg } from './pictures.ts'

/**
 * The box is drawn 100 by 70 and grows from its upper left corner: size 1.7 makes it 170 by 119.
 */
const box = (x: number, y: number, size: number, shade: string) =>
  `<g transform="translate(${x} ${y}) scale(${size})"><path d="M0 0h100v70H0z" fill="${shade}"/><path d="M42 0h16v70H42z" fill="#e9d5b0"/><path d="M64 46h26v14H64z" fill="#fff"/><path d="M68 50h18M68 55h12" stroke="#8f8069" stroke-width="2"/></g>`

const room =
  '<path d="M0 0h400v400H0z" fill="#dfe3df"/><path d="M0 290h400v110H0z" fill="#b9a88d"/><path d="M250 40h120v250H250z" fill="#8a6a4c"/><circle cx="266" cy="172" r="6" fill="#e3c98d"/>'

const line = (y: number, name: string, text: string) =>
  `<text x="40" y="${y}" font-size="17" fill="#6b716d">${name}</text><text x="130" y="${y}" font-size="17" fill="#1c2521">${text}</text>`

/**
 * The second parcel rests on the first: it ends at 105 + 84 = 189, and the one below starts at
 * 190.
 */
const drawings: Record<string, string> = {
  parcels: `${room}${box(24, 190, 1.5, '#c89f6a')}${box(40, 105, 1.2, '#d3ad7b')}${box(190, 235, 1.1, '#bd935f')}`,
  door: `${room}${box(120, 215, 1.7, '#c89f6a')}`,
  waybill: `<path d="M0 0h400v400H0z" fill="#cfd6d2"/><path d="M20 24h360v352H20z" fill="#fff"/><text x="40" y="68" font-size="24" font-weight="700" fill="#1c2521">货物托运单</text><path d="M40 84h320M40 250h320" stroke="#1c2521"/>${line(118, '发货人', '安禾家居制造')}${line(150, '货物', '家居用品')}${line(182, '件数', '3 件')}${line(214, '付款', '已付')}<path d="M60 270v60M68 270v60M80 270v60M86 270v60M100 270v60M112 270v60M118 270v60M132 270v60M140 270v60M156 270v60M162 270v60M176 270v60" stroke="#1c2521" stroke-width="4"/><circle cx="300" cy="302" r="38" fill="none" stroke="#cc3a15" stroke-width="4"/><text x="300" y="309" font-size="18" text-anchor="middle" fill="#cc3a15">已发货</text>`,
}

/** Deliveries as somebody photographed them. */
export function parcels(name: string): string | undefined {
  // An unknown name passes through as undefined.
  const drawing = drawings[name]
  return drawing && svg(400, 400, drawing)
}
