/** What the customer fills in, and when it is complete. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { readPattern } from '#base/pattern';
import type { ApplicationForm } from './application';
import type { Applicant } from './income';

export interface Choice {
  readonly label: string;
  readonly code: string;
}

export interface Entries {
  /** He wants a certain limit. */
  wantsAmount: boolean;
  /** As it reads; nothing for what is no amount. */
  amount?: Decimal;
  passportNo: string;
  employerName: string;
  NOB?: Choice;
  OCC?: Choice;
}

/** Lists to choose from: branches of business, and occupations. */
export type List = 'NOB' | 'OCC';
export type Options = Readonly<Record<List, readonly Choice[]>>;

/** Those of MyInfo; without one, the customer types his data himself. */
type Source = Pick<Applicant, 'isForeigner' | 'employerName'> | undefined;

export const needsPassport = (applicant: Source): boolean => applicant?.isForeigner === true;

export const needsEmployer = (applicant: Source): boolean =>
  !applicant || applicant.isForeigner || !applicant.employerName;

/** Only more than the present limit is a raise. */
export const isRaise = (amount: Decimal, presentLimit = '0'): boolean => new Big(amount).gt(presentLimit);

/** What the bank has no choice of, it does not ask for. */
export const listsIn = (options: Options): readonly List[] =>
  (['NOB', 'OCC'] as const).filter((list) => options[list].length > 0);

export function isComplete(
  entries: Entries,
  applicant: Source,
  presentLimit: string | undefined,
  options: Options,
): boolean {
  const { wantsAmount, amount, passportNo, employerName } = entries;
  return (
    (!wantsAmount || (amount !== undefined && isRaise(amount, presentLimit))) &&
    (!needsPassport(applicant) || passportNo !== '') &&
    (!needsEmployer(applicant) || employerName.trim() !== '') &&
    listsIn(options).every((list) => entries[list] !== undefined)
  );
}

/** Nothing goes along that the customer doesn't see. */
export const formOf = (entries: Entries, applicant: Applicant | undefined): ApplicationForm => ({
  inquiryReferenceId: applicant?.inquiryReferenceId,
  accessToken: applicant?.accessToken,
  preferredCreditLimitAmount: entries.wantsAmount ? entries.amount : undefined,
  passportNo: needsPassport(applicant) ? entries.passportNo : undefined,
  employerName: needsEmployer(applicant) ? entries.employerName.trim() : undefined,
  natureOfBiz: entries.NOB?.code,
  occupation: entries.OCC?.code,
});

/** What a text box keeps of a text: the first match. Without a pattern, all of it. */
export const keepMatch =
  (pattern = '', inCapitals = false) =>
  (typed: string): string => {
    const wanted = pattern && readPattern(pattern);
    if (!wanted) return typed;
    const [match = ''] = wanted.exec(typed) ?? [];
    return inCapitals ? match.toUpperCase() : match;
  };
