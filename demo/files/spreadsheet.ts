/*
 * Builds an xlsx workbook in memory from rows of text and numbers. `spreadsheet` writes the XML
 * parts that the format asks for, and `zip` packs them into one archive. While it walks through
 * the files, `zip` collects the entries and the directory side by side and counts the bytes so
 * far, because the directory must say where each entry starts.
 */
import { crc32 } from 'node:zlib'

type Cell = string | number

const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>'
const office = 'http://schemas.openxmlformats.org'
const relation = (id: string, type: string, target: string) =>
  `<Relationship Id="${id}" Type="${office}/officeDocument/2006/relationships/${type}" Target="${target}"/>`
const relations = (inner: string) =>
  `${head}<Relationships xmlns="${office}/package/2006/relationships">${inner}</Relationships>`
const sheetType = 'application/vnd.openxmlformats-officedocument.spreadsheetml'

/**
 * One pass turns "&" into "&#38;", and the new "&" isn't escaped again.
 */
const escaped = (text: string) => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`)
/**
 * Text stands inside the cell, so no part for shared strings is needed. Cells carry no reference
 * and take their column from their order; an empty one must be passed as "" to hold its place.
 */
const cell = (value: Cell) =>
  typeof value === 'number'
    ? `<c><v>${value}</v></c>`
    : `<c t="inlineStr"><is><t xml:space="preserve">${escaped(value)}</t></is></c>`

/** An xlsx file with one sheet. */
export function spreadsheet(rows: Cell[][]): Blob {
  const lines = rows.map((row) => `<row>${row.map(cell).join('')}</row>`).join('')
  const space = `xmlns="${office}/spreadsheetml/2006/main"`
  return zip({
    '[Content_Types].xml': `${head}<Types xmlns="${office}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/xl/workbook.xml" ContentType="${sheetType}.sheet.main+xml"/><Override PartName="/xl/worksheets/sheet1.xml" ContentType="${sheetType}.worksheet+xml"/></Types>`,
    '_rels/.rels': relations(relation('rId1', 'officeDocument', 'xl/workbook.xml')),
    'xl/workbook.xml': `${head}<workbook ${space} xmlns:r="${office}/officeDocument/2006/relationships"><sheets><sheet name="预售单" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relations(relation('rId1', 'worksheet', 'worksheets/sheet1.xml')),
    'xl/worksheets/sheet1.xml': `${head}<worksheet ${space}><sheetData>${lines}</sheetData></worksheet>`,
  })
}

/** Files as they are, without compression. */
function zip(files: Record<string, string>): Blob {
  // Each file adds exactly four buffers here, which the count of entries at the end relies on.
  const parts: Buffer[] = []
  const directory: Buffer[] = []
  let offset = 0
  for (const [path, text] of Object.entries(files)) {
    // Sizes and offsets count bytes, not characters, so they are taken from the buffers; a Chinese
    // character takes three bytes in UTF-8.
    const [name, content] = [Buffer.from(path), Buffer.from(text)]
    // Version, flags (names are UTF-8), method, time, day, checksum, both sizes, length of the name, no extra field.
    const facts = Buffer.alloc(26)
    facts.writeUInt16LE(20, 0)
    facts.writeUInt16LE(0x800, 2)
    facts.writeUInt16LE(0x21, 8)
    facts.writeUInt32LE(crc32(content), 10)
    facts.writeUInt32LE(content.length, 14)
    facts.writeUInt32LE(content.length, 18)
    facts.writeUInt16LE(name.length, 22)
    // Fields that only the directory has; they stay zero except the last, the start of the entry.
    const place = Buffer.alloc(14)
    place.writeUInt32LE(offset, 10)
    parts.push(Buffer.from('PK\x03\x04'), facts, name, content)
    directory.push(Buffer.from('PK\x01\x02\x14\0'), facts, place, name)
    // Must match what went into `parts`: for "[Content_Types].xml" that is 4 + 26 + 19 = 49 bytes
    // before the content.
    offset += 4 + facts.length + name.length + content.length
  }
  const index = Buffer.concat(directory)
  const end = Buffer.alloc(18)
  // Twenty buffers make five entries. The format wants the number twice, for this disk and in
  // total.
  end.writeUInt16LE(parts.length / 4, 4)
  end.writeUInt16LE(parts.length / 4, 6)
  end.writeUInt32LE(index.length, 8)
  // After the loop `offset` is the length of all entries, and so the place where the directory
  // begins.
  end.writeUInt32LE(offset, 12)
  const whole = Buffer.concat([...parts, index, Buffer.from('PK\x05\x06'), end])
  return new Blob([Uint8Array.from(whole)], { type: `${sheetType}.sheet` })
}
