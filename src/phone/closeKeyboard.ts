/** Leaves the field that is being typed in, which closes the soft keyboard. */
export function closeKeyboard(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
