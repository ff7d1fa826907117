/*
 * Checks where a notice's file is found and how its size is written. Only system notices get a
 * built address; others use the one that came with the file.
 */
import { expect, it } from 'vitest'
import { fileSize } from '@/shared/files/fileSize.ts'
import { noticeFileAddress } from './noticeFile.ts'

it('finds the files of a notice, and writes their size in megabytes', () => {
  const file = { SaveName: '价格 表.xlsx', ImgWebUrl: 'https://files.example.com/7.xlsx' }
  expect(noticeFileAddress(file, '59', 'notice', 'https://sys.example.com')).toBe(file.ImgWebUrl)
  // The Chinese name and its space have to come out percent-encoded.
  expect(noticeFileAddress(file, '59', 'sys', 'https://sys.example.com')).toBe(
    'https://sys.example.com/Notice_Sys_Description/59/59/%E4%BB%B7%E6%A0%BC%20%E8%A1%A8.xlsx',
  )
  expect([0, 524_288, 1_572_864].map(fileSize)).toEqual(['0.00M', '0.50M', '1.50M'])
})
