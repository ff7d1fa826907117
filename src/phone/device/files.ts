interface Choice {
  /** Media types: "image/*". Any file without it. */
  accept?: string
  several?: boolean
  /** Opens the phone's camera in place of its files. */
  camera?: 'environment'
}

/** The files that the user chooses; none when the chooser is closed without one. */
export function chooseFiles({ accept = '', several = false, camera }: Choice = {}): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), {
      type: 'file',
      accept,
      multiple: several,
      hidden: true,
    })
    if (camera) input.capture = camera
    const finish = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    document.body.append(input)
    input.click()
  })
}
