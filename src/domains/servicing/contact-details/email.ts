import type { EmailKind } from './records';
import type { DemographicRules } from './rules';

/** The patterns are the market's. */
export function isValidEmail(address: string, pattern: string, rules: DemographicRules): boolean {
  if (!new RegExp(pattern).test(address)) return false;
  const { demographic_ExceptCharNumRegex: allowed, demographic_EmailSameCharValid: forbiddenRest } = rules;
  if (!allowed || !forbiddenRest) return true;
  return !new RegExp(forbiddenRest).test(address.split(new RegExp(allowed)).join(''));
}

export type EmailFault = 'Empty' | 'WrongFormat';

export function emailFault(
  kind: EmailKind,
  address: string,
  rules: DemographicRules,
): EmailFault | undefined {
  const { demographic_PrimaryEmailMandatory: isMandatory, demographic_EmailValidRegExp: pattern = '' } =
    rules;
  const text = address.trim();
  if (!text) return kind === 'primary' && isMandatory ? 'Empty' : undefined;
  return isValidEmail(text, pattern, rules) ? undefined : 'WrongFormat';
}
