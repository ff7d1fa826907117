interface WaysOn {
  reload: () => void
  back?: () => void
}

/** What stands in place of a page that could not load or start. It needs none of the parts that may have failed. */
export function showFailure(element: HTMLElement, { reload, back }: WaysOn): void {
  const text = (tag: string, words: string) =>
    Object.assign(document.createElement(tag), { textContent: words })
  const box = Object.assign(document.createElement('div'), { className: 'view-failure', role: 'alert' })
  box.append(text('h2', '页面没有打开'), text('p', '请检查网络后重新加载。'))
  const again = text('button', '重新加载')
  again.onclick = reload
  box.append(again)
  if (back) {
    const leave = text('button', '返回')
    leave.className = 'quiet'
    leave.onclick = back
    box.append(leave)
  }
  element.replaceChildren(box)
}
