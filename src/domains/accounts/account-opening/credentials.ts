/** What the bank wants of a user name or a password, as patterns. */
export interface CredentialRules {
  readonly regex: string;
  /** The same sign may follow itself only so often. */
  readonly consRegex: string;
  /** Rows of signs that are easy to guess. */
  readonly seqRegex: string;
}

export const isFit = (text: string, { regex, consRegex, seqRegex }: CredentialRules): boolean =>
  new RegExp(regex).test(text) && new RegExp(consRegex, 'i').test(text) && !new RegExp(seqRegex).test(text);
