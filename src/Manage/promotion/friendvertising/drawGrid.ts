import { placeholders } from '@/kit/picture/placeholders.ts'
import type { Session } from '@/kit/session/session.ts'
import type { PickedGoods } from '@/kit/session/storage.ts'
import { drawPicture, fillBox, newPoster } from '@/shared/share/poster/canvas.ts'
import { loadPicture } from '@/shared/share/poster/loadPicture.ts'
import { createStaffCode } from '@/shared/share/staffShare.ts'
import { gridCells } from './grid.ts'

const slot = 750
/** Width of a picture. The rest of its slot is the white gap to the next one. */
const side = 740

/** Goods and the code that leads to them, as one square picture. Fails without the code. */
export async function drawGrid(session: Session, picked: readonly PickedGoods[]): Promise<string> {
  const code = await createStaffCode(session, { pid: picked.map(({ id }) => id).join(',') })
  const { canvas, pen } = newPoster(3 * slot, 3 * slot)
  fillBox(pen, [0, 0, 3 * slot, 3 * slot], '#fff')
  await Promise.all(
    gridCells(picked.length).map(async (cell, index) => {
      if (cell === 'add') return
      const isCode = cell === 'code'
      // Only goods have a placeholder: without the code the picture would lead nowhere.
      const picture = await (isCode ? loadPicture(code) : loadPicture(picked[cell]?.img, placeholders.goods))
      const [x, y] = [slot * (index % 3), slot * Math.floor(index / 3)]
      drawPicture(pen, picture, [x, y, side, side])
    }),
  )
  return canvas.toDataURL('image/jpeg')
}
