import type { EntryOf, StepReply } from '#bank/calls';
import { isSet, listedOrNone } from '#base/told';
import { paymentTexts } from './texts';

type Listed = StepReply<'payeeMgmt/ktro_pmt_viewPayee', 'viewPayees'>['payees'];

export interface Payee extends EntryOf<Listed> {
  readonly payeeInstanceID: string;
  readonly payeeDesc: string;
  readonly isActive: boolean;
  /** The bank doesn't say whether he has been activated. */
  readonly mayWait: boolean;
}

/** By which a company knows the customer. */
export const customerNumber = { fieldKey: 'ACCOUNTNUMBER', fieldLabel: paymentTexts.customerNumber };

/** What the bank has to know of somebody new, where it doesn't say that itself. He may have his account here. */
export const newPayeeFields = (isCompany: boolean) => [
  { fieldKey: 'PAYEENAME' },
  ...(isCompany
    ? [customerNumber]
    : [{ fieldKey: 'SORTCODE', isOptional: true }, { fieldKey: 'ACCOUNTNUMBER' }]),
];

/** Who sends bills. */
export const isCompany = ({ acctType }: { readonly acctType?: string }): boolean => acctType === 'biller';

/** The payees of a reply. Of whom it says nothing else, he can be paid. */
export const payeesIn = (listed: Listed): readonly Payee[] =>
  listedOrNone('payeeInstanceID', listed).map(({ payeeDesc, isActive, ...payee }) => ({
    ...payee,
    isActive: isSet(isActive) !== false,
    mayWait: isSet(isActive) === undefined,
    // The customer need not give him a name of his own.
    payeeDesc: payeeDesc || payee.payeeName || payee.accountNumber || '',
  }));

type Company = EntryOf<StepReply<'payeeMgmt/ktro_pmt_viewPayee', 'viewPayees'>['merchants']>;

/** A company that sends bills. */
export interface Merchant extends Company {
  readonly merchantNum: string;
  readonly merchantName: string;
}

export const merchantsIn = <Listed extends Company>(
  listed?: ArrayLike<Listed>,
): readonly (Listed & Merchant)[] =>
  listedOrNone('merchantNum', listed).map((company) => ({
    ...company,
    merchantName: company.merchantName ?? '',
  }));

/** What tells him from others of the name: the account, and its bank unless he has to be activated first. */
export const payeeNote = ({ payeeDesc, payeeName, ...payee }: Payee, inactive: string): string =>
  [payeeName !== payeeDesc && payeeName, payee.accountNumber, payee.isActive ? payee.bankName : inactive]
    .filter(Boolean)
    .join(', ');
