/** A mobile number in groups that can be read out, on one line: "138 0013 8000". Other numbers stay as they are. */
export function phoneInGroups(phone: string | undefined): string {
  return (phone ?? '').trim().replace(/^(1\d{2})(\d{4})(\d{4})$/, '$1\u00a0$2\u00a0$3')
}
