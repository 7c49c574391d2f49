/** A payee as the bank lists him. */
export interface Payee {
  readonly payeeInstanceID: string;
  /** What the customer calls him. */
  readonly payeeDesc: string;
  readonly payeeName: string;
  readonly accountNumber: string;
  readonly bankName?: string;
  readonly isActive: boolean;
  /** "biller": a company, whose bills have a bar code. */
  readonly acctType: string;
}

/** What tells him from others of the name: the account, and its bank unless he has to be activated first. */
export const payeeNote = (payee: Payee, inactive: string): string =>
  [payee.payeeName, payee.accountNumber, payee.isActive ? payee.bankName : inactive]
    .filter(Boolean)
    .join(', ');
