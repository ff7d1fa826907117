/** Passwords that the phone remembers. */
export type SecretName =
  /** The login's remembered password, for the start page. */
  | 'Password'
  /** The account's password, which the pay API's sign-in asks for again. */
  | 'accountPassword'

/** The protected store: encrypted under a key that can't be exported. A phone browser that has none keeps nothing. */
export interface Secrets {
  get(name: SecretName): Promise<string | undefined>
  set(name: SecretName, value: string): Promise<void>
  remove(...names: SecretName[]): Promise<void>
}
