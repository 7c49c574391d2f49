/** How the customer is known to a company that is none of his payees. */
import type { Biller, BillType, Recipient } from './payees';

export interface Details {
  readonly reference: string;
  /** It becomes one of his payees. */
  readonly rmbPayee: boolean;
  readonly nickName: string;
  readonly billType: string;
}

export const noDetails: Details = { reference: '', rmbPayee: false, nickName: '', billType: '' };

/** Without a reference there is nobody to remember. */
export const withReference = (details: Details, reference: string): Details =>
  reference.trim() ? { ...details, reference } : { ...details, reference, rmbPayee: false };

/** Companies read no other characters in a nickname or a note. */
export const isFreeText = (text: string): boolean => /^[A-Za-z\d .,@#&*()'/-]*$/.test(text);

export const isComplete = (
  { reference, rmbPayee, nickName, billType }: Details,
  types: readonly BillType[],
): boolean =>
  reference.trim() !== '' &&
  (!rmbPayee || (nickName.trim() !== '' && isFreeText(nickName))) &&
  (types.length === 0 || billType !== '');

export const newRecipient = (
  { merchantID, merchantName, billerCode }: Biller,
  { reference, rmbPayee, nickName, billType }: Details,
): Recipient => ({
  payeeType: rmbPayee ? 'new' : 'adhoc',
  paymentType: 'BILL_PAYMENT',
  id: merchantID,
  merchantId: merchantID,
  billerCode,
  billingOrg: merchantName,
  nickName: rmbPayee ? nickName.trim() : merchantName,
  refNo1: reference.trim(),
  refNo2: '',
  billType,
});

/** While nobody types in its field: only the last four characters show. */
export const hidden = (reference: string, mask: string): string =>
  reference.replace(/.(?=.{4})/gu, mask.charAt(0) || '•');
