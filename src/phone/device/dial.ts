import { toast } from '../dialogs.ts'
import { phoneNumberIn } from './phoneNumber.ts'

/** Opens the phone's dialler with the first number in the text; the user presses call. */
export function dial(text: string): void {
  const number = phoneNumberIn(text)
  if (number) location.href = 'tel:' + number
  else toast('没有可拨打的电话号码')
}
