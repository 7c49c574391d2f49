/*
 * Judges an address by the market's rules and names the fault, which the form turns into a text.
 */
import { readPattern } from '#base/pattern';
import type { EmailKind } from './records';
import type { DemographicRules } from './rules';

/** The patterns are the market's. One that can't be read refuses nothing. */
function isValidEmail(address: string, pattern: string, rules: DemographicRules): boolean {
  if (readPattern(pattern)?.test(address) === false) return false;
  const { demographic_ExceptCharNumRegex: allowed, demographic_EmailSameCharValid: forbiddenRest } = rules;
  const taken = allowed && readPattern(allowed);
  if (!taken || !forbiddenRest) return true;
  // What `taken` matches is cut out, and the rest must not match `forbiddenRest`. If letters are
  // taken, `a#b` leaves `#`.
  return readPattern(forbiddenRest)?.test(address.split(taken).join('')) !== true;
}

type EmailFault = 'Empty' | 'WrongFormat';

export function emailFault(
  kind: EmailKind,
  address: string,
  rules: DemographicRules,
): EmailFault | undefined {
  const { demographic_PrimaryEmailMandatory: isMandatory, demographic_EmailValidRegExp: pattern = '' } =
    rules;
  const text = address.trim();
  // Blank, spaces included, is a fault only for a mandatory primary address.
  if (!text) return kind === 'primary' && isMandatory ? 'Empty' : undefined;
  return isValidEmail(text, pattern, rules) ? undefined : 'WrongFormat';
}
