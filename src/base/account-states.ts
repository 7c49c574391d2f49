/** What kind of account or card it is, and what can be done with it, by the bank's codes. */

export interface Product {
  /** The bank's own word, by which the market's rules and the phone go. `accountKind` says what it means. */
  readonly productType?: string;
  /** "1": deposits, "2": investments, "3": loans and credit lines, "4": cards. */
  readonly categoryCode?: string;
  /** "OV", in capitals or not: a revolving credit line. */
  readonly stmtType?: string;
}

/** What the accounts of each category are, unless the bank is more precise. */
const usualKinds: Readonly<Record<string, string>> = {
  1: 'CHECKING',
  2: 'INVESTMENT',
  3: 'LOAN',
  4: 'CREDIT_CARD',
};

const kinds = [...Object.values(usualKinds), 'SAVINGS', 'TIME_DEPOSIT', 'CREDIT_LINE', 'BNPL'];

/** By its category where the bank has another word for it, or none. Empty where nobody knows. */
export function accountKind({ productType = '', categoryCode = '', stmtType }: Product): string {
  if (kinds.includes(productType)) return productType;
  const kind = usualKinds[categoryCode] ?? '';
  return kind === 'LOAN' && isCreditLine({ stmtType }) ? 'CREDIT_LINE' : kind;
}

/** Its money is tied up until its day. */
export const isTimeDeposit = (account: Product): boolean => accountKind(account) === 'TIME_DEPOSIT';

/** The customer owes what is on it: a balance below zero is in his favour. */
export const isDebt = (account: Product): boolean =>
  ['CREDIT_CARD', 'CREDIT_LINE', 'LOAN', 'BNPL'].includes(accountKind(account));

/** Of a loan: the customer draws on it as he needs. */
export const isCreditLine = ({ stmtType }: Product): boolean => stmtType?.toUpperCase() === 'OV';

/** By the bank's code for the state of an account or a card. */
export const isDormant = (status?: string): boolean => status === 'DORM' || status === 'DORMANT';

const cardsOutOfUse = ['NOC', 'CLS', 'LSR-ACT', 'RPLC-ACT', 'RPLC-INACT'];

/** Its holder has locked the card himself: nobody can pay with it, and all else goes on. */
export const isCardLocked = (status = ''): boolean => ['LOCK', 'LSR-UNLCK', 'RPLC-UNLCK'].includes(status);

/** By the bank's code for the state of a credit card. It has several for one in use, or says nothing. */
export const isCardInUse = (status?: string): boolean =>
  !status || !(isDormant(status) || cardsOutOfUse.includes(status));

export const canCardPay = (status?: string): boolean => isCardInUse(status) && !isCardLocked(status);

interface Listed {
  readonly productAccountStatusCode?: string;
  /** Not empty: it is blocked. */
  readonly blockAccountStatus?: string;
}

/** Why it can't be used as it stands, for whoever lists it. Nothing where it can, or where the bank's code is another. */
export function whyUnused({
  productAccountStatusCode: status,
  blockAccountStatus,
}: Listed): 'isNew' | 'isAsleep' | 'isLocked' | 'isBlocked' | undefined {
  if (blockAccountStatus) return 'isBlocked';
  if (status === 'NOC') return 'isNew';
  if (isDormant(status)) return 'isAsleep';
  return isCardLocked(status) ? 'isLocked' : undefined;
}
