/*
 * Gets the codes that lead customers to a shop, one for the mini program and one for the mall, and
 * draws a code on a card with the shop's logo, name, address and contact. Both codes carry the
 * shop's staffId. drawShopCard takes the code as a promise, so it can be loaded alongside the
 * logo, and returns the card as a JPEG data URL.
 */
import type { CompanyInfo } from '@/platform/company.ts'
import type { Session } from '@/kit/session/session.ts'
import { getCompanyLogo, getCompanyLogoPath } from '@/shared/share/companyLogo.ts'
import { drawPicture, fillBox, newPoster, wrapText, type TextStyle } from '@/shared/share/poster/canvas.ts'
import { loadPicture } from '@/shared/share/poster/loadPicture.ts'
import type { ClientShareSettings } from '@/shared/shop/shareSettings.ts'
import { createMallPicture, createStaffCode } from '@/shared/share/staffShare.ts'

export interface Shop {
  settings: ClientShareSettings
  company: CompanyInfo
  /** Id of the salesman who gets the customers that the code brings; "" for none. */
  staffId: string
}

export const miniProgramCode = (session: Session, { staffId }: Shop): Promise<string> =>
  createStaffCode(session, { staffId, isSupply: 1 })

export const mallCode = (session: Session, { settings, company, staffId }: Shop): Promise<string> =>
  createMallPicture(session, settings, {
    pid: '',
    salesType: 0,
    staffId,
    companyLogoUrl: getCompanyLogoPath(company.AppLogoImgUrl),
  })

const [width, height] = [750, 1000]
const style = (weight: number, size: number, color: string): TextStyle => ({
  font: `${weight} ${size}px 'Helvetica Neue', Helvetica, sans-serif`,
  color,
  align: 'center',
})

/** Draws the code with the shop that it leads to. Fails without the code. */
export async function drawShopCard({ company, settings }: Shop, code: Promise<string>): Promise<string> {
  // A logo that can't be loaded becomes undefined and is left out, whereas a failure of the code
  // rejects the whole card.
  const [picture, logo] = await Promise.all([
    code.then((address) => loadPicture(address)),
    loadPicture(getCompanyLogo(company.AppLogoImgUrl)).catch(() => undefined),
  ])
  const { canvas, pen } = newPoster(width, height)
  // JPEG keeps no transparency, so without this ground the unpainted parts would come out black.
  fillBox(pen, [0, 0, width, height], '#fff')
  if (logo) drawPicture(pen, logo, [325, 50, 100, 100])
  const line = { width: 640, advance: 50, lines: 2 }
  const lines = wrapText(pen, company.Name ?? '', [375, 210], style(600, 40, '#1c2521'), line)
  // Parts of the address that are undefined join as empty text.
  const place = [company.ProvinceValue, company.CityValue, company.AreaValue, company.Address].join('')
  // The address moves down with the name: it starts at 260 after one line and at 310 after two.
  // Its own second line, 38 further on, then still begins above the code at 370.
  const below = 210 + 50 * lines
  wrapText(pen, place, [375, below], style(400, 26, '#5f6a64'), { width: 640, advance: 38, lines: 2 })
  drawPicture(pen, picture, [135, 370, 480, 480])
  // Dropping an empty contact or phone first keeps the two spaces from standing at an end.
  const contact = [settings.contactor, settings.phone].filter(Boolean).join('  ')
  wrapText(pen, contact, [375, 910], style(400, 28, '#1c2521'), { width: 640, advance: 0, lines: 1 })
  return canvas.toDataURL('image/jpeg', 0.95)
}
