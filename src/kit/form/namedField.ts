/** How much of a label a text repeats, in letters: "手机格式不正确" has 2 of "手机号码". */
function shared(label: string, text: string): number {
  for (let length = label.length; length > 1; length--)
    for (let start = 0; start + length <= label.length; start++)
      if (text.includes(label.slice(start, start + length))) return length
  return 0
}

/** The index of the label that a message is about, such as "*客户名称不能为空"; -1 for none. */
export function namedField(text: string, labels: readonly string[]): number {
  const scores = labels.map((label) => shared(label.replace(/[^\p{L}\d]/gu, ''), text))
  const best = Math.max(0, ...scores)
  return best ? scores.indexOf(best) : -1
}
