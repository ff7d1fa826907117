/*
 * Finds the downloads that belong to a family by its category. An entry for a category also covers
 * those below it, because ids are compared by their beginning, so one family may get several
 * files.
 */
import type { Attachment } from '../../src/platform/goods.ts'
import type { Family } from './model.ts'
import { categoryNamed } from './samples/categories.ts'

/** What customers download with the goods of a category. */
const files: { category: string; name: string; size: number; picture: string }[] = [
  { category: '窗饰', name: '量窗尺寸图.svg', size: 412_000, picture: 'measure' },
  { category: '窗饰/轨道与配件', name: '轨道安装步骤.svg', size: 1_572_864, picture: 'mount' },
  {
    category: '收纳/置物架',
    name: '置物架承重与安装说明（含膨胀管选型对照表）2026版.svg',
    size: 836_000,
    picture: 'mount',
  },
]

/**
 * Numbers count only the files that matched: family 10001 gets 1000171, then 1000172.
 */
export const filesOf = ({ id, category, manufacturer }: Family): Attachment[] =>
  files
    .filter((file) => category.startsWith(categoryNamed(file.category).id))
    .map(({ name, size, picture }, index) => ({
      IdStr: `${id}7${index + 1}`,
      ItemIdStr: id,
      SaveName: `${picture}.svg`,
      OldName: name,
      Size: size,
      ImgWebUrl: `/web/Upload/file/${picture}.svg`,
      ManufacturersId: manufacturer,
      Category: 2,
    }))
