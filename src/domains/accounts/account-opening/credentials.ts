import { readPattern } from '#base/pattern';

/** What the bank wants of a user name or a password, as patterns. */
interface CredentialRules {
  readonly regex: string;
  /** Limits how often a sign may follow itself. */
  readonly consRegex: string;
  /** Rows of signs that are easy to guess. */
  readonly seqRegex: string;
}

/** By those that can be read: the bank looks at it, too. */
export const isFit = (text: string, { regex, consRegex, seqRegex }: CredentialRules): boolean =>
  readPattern(regex)?.test(text) !== false &&
  readPattern(consRegex, 'i')?.test(text) !== false &&
  readPattern(seqRegex)?.test(text) !== true;
