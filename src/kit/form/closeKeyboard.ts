export { closeKeyboard } from '@/phone/closeKeyboard.ts'
