/** What kind of account or card it is, and what can be done with it, by the bank's codes. */

/** What the accounts of each category of the customer's profile are, unless the bank is more precise. */
const usualTypes: Readonly<Record<string, string>> = {
  1: 'CHECKING',
  2: 'INVESTMENT',
  3: 'LOAN',
  4: 'CREDIT_CARD',
};

const productTypes = [...Object.values(usualTypes), 'SAVINGS', 'TIME_DEPOSIT', 'CREDIT_LINE', 'BNPL'];

/** By its category where the bank has another word for an account's type, or none. */
export function productTypeOf(
  { productType = '', stmtType }: { readonly productType?: string; readonly stmtType?: string },
  category: string | number,
): string | undefined {
  if (productTypes.includes(productType)) return productType;
  const type = usualTypes[category];
  return type === 'LOAN' && isCreditLine({ stmtType }) ? 'CREDIT_LINE' : type;
}

/** Of a loan: the customer draws on it as he needs. */
export const isCreditLine = ({ stmtType }: { readonly stmtType?: string }): boolean =>
  stmtType?.toUpperCase() === 'OV';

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
