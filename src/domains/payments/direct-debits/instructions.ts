/** Direct debits as the bank tells of them, and what it takes in a new one. */
import { type Heard, lookUp } from '#base/words';
import { type Day, showDay } from '#base/days';
import type { Decimal } from '#base/money';
import type { CallFailure } from '#core/calls/failure';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Suspended direct debits can be taken up again, and banks are chosen without their branch. */
    enableEDDAEnhance: boolean;
    /** Names and references are checked for blanks and for characters that other banks can't read. */
    enableEDDAInputValidation: boolean;
    /** Credit lines can pay. */
    enableEDDAOVAcct: boolean;
    isGbaAccountLinkageSupported: boolean;
  }
}

/**
 * "A": active. "RR": the payee has asked for it. "PR": the payee's bank looks at it. "I": suspended, since nothing was
 * collected for long. "C": cancelled. "E": over. "R": the customer has turned it down.
 */
type SiStatus = 'A' | 'RR' | 'PR' | 'I' | 'C' | 'E' | 'R';

export interface Instruction {
  readonly siKey: string;
  readonly siStatus?: Heard<SiStatus>;
  readonly accountNo: string;
  readonly beneficiaryName: string;
  readonly ddaReferenceNo: string;
}

const sections = {
  RR: 'review',
  PR: 'inactive',
  I: 'inactive',
  C: 'inactive',
  E: 'inactive',
  R: 'invalid',
} as const;

type Section = 'review' | 'active' | 'inactive' | 'invalid';

/** In which part of the list it stands. The customer has no more to do with an invalid one. */
export const sectionOf = ({ siStatus }: Pick<Instruction, 'siStatus'>): Section =>
  lookUp(sections, siStatus, 'active');

export const isSuspended = ({ siStatus }: Instruction): boolean =>
  siStatus !== undefined && ['I', 'PR', 'C'].includes(siStatus);

/** The most that is collected with each payment, or in each such time. */
export const frequencies = ['Per payment', 'Per day', 'Per week', 'Per month', 'Per year'] as const;
export type Frequency = (typeof frequencies)[number];

/** The last day of what holds until the customer cancels it. */
export const never: Day = '9999-12-31';

export const dayText = (day: Day | undefined): string => showDay(day, 'DD MMM YYYY');

/** What the bank doesn't say of it is missing. */
export interface InstructionDetails {
  readonly siKey: string;
  readonly standingInstructionStatusCode?: Heard<SiStatus>;
  readonly beneficiaryName: string;
  /** A merchant has neither. */
  readonly beneficiaryBankName?: string;
  readonly externalBeneficiaryAccountNo?: string;
  readonly ddaReferenceNo: string;
  readonly sourceOfFundAccountTitle: string;
  readonly accountNo: string;
  readonly standingInstructionAmount?: Decimal;
  readonly standingInstructionAmountCurrencyCode?: string;
  readonly standingInstructionFrequencyCode?: Heard<Frequency>;
  readonly standingInstructionExpiryDate?: Day;
  readonly creationDate?: Day;
}

export interface SourceAccount {
  readonly name: string;
  readonly acctNumber: string;
  readonly currencyCode: string;
  readonly balance?: Decimal;
}

/** By which one account is told from the others: the bank has no id for them. */
export type AccountMarks = Partial<Omit<SourceAccount, 'balance'>>;

/** Those of the account that pays now. */
export const payingMarks = (details: InstructionDetails): AccountMarks => ({
  acctNumber: details.accountNo,
  currencyCode: details.standingInstructionAmountCurrencyCode,
  name: details.sourceOfFundAccountTitle,
});

/** Whether these marks can be those of the account. */
export const isMeant = (account: SourceAccount, marks: AccountMarks): boolean =>
  (['acctNumber', 'currencyCode', 'name'] as const).every(
    (mark) => !marks[mark] || marks[mark] === account[mark],
  );

/** A company that collects by its own number. */
export interface Merchant {
  readonly merchantID: string;
  readonly merchantName: string;
}

/** What the scheme collects. */
export const isCollected = ({ currencyCode }: SourceAccount): boolean =>
  ['HKD', 'CNY', 'CNH'].includes(currencyCode);

/** What the customer has entered, from the first screen to the outcome. */
export interface Entries {
  payeeMarchantName: string;
  bankName: string;
  bankId: string;
  branchName: string;
  accountNumber: string;
  refNumber: string;
  maxDebitAmount?: Decimal;
  /** Of one that is changed, as the bank has it. */
  frequency?: Heard<Frequency>;
  endOn?: Day;
}

export const noEntries = (): Entries => ({
  payeeMarchantName: '',
  bankName: '',
  bankId: '',
  branchName: '',
  accountNumber: '',
  refNumber: '',
  maxDebitAmount: undefined,
  frequency: 'Per payment',
  endOn: never,
});

/** Other banks read no others. */
const blockCNRegEx = /^[ -~]*$/;

/** What is wrong with a name or a reference. */
export function faultOf(text: string, checksCharacters = false): 'empty' | 'space' | 'character' | undefined {
  if (!text.trim()) return 'empty';
  if (/\s$/.test(text)) return 'space';
  return checksCharacters && !blockCNRegEx.test(text) ? 'character' : undefined;
}

interface EntryRules {
  /** Otherwise a name and a reference only have to be there. */
  readonly checksInput: boolean;
  readonly wantsBranch: boolean;
}

const isGood = (fault: ReturnType<typeof faultOf>, { checksInput }: Pick<EntryRules, 'checksInput'>) =>
  !fault || (fault !== 'empty' && !checksInput);

export const isReference = (text: string, rules: Pick<EntryRules, 'checksInput'>): boolean =>
  isGood(faultOf(text, true), rules);

export const isComplete = (
  { payeeMarchantName, bankId, bankName, branchName, accountNumber, refNumber }: Entries,
  rules: EntryRules,
): boolean =>
  isGood(faultOf(payeeMarchantName), rules) &&
  isReference(refNumber, rules) &&
  // Some banks go by their names alone.
  Boolean((bankId || bankName) && accountNumber && (branchName.trim() || !rules.wantsBranch));

const EDDA_DUPLICATE_RECORD = 'DUPLICATE_RECORD';

/** There is such a direct debit already, which the title says in place of a failure. */
export const isSetUpAlready = (why?: Pick<CallFailure, 'customCode'>): boolean =>
  why?.customCode === EDDA_DUPLICATE_RECORD;
