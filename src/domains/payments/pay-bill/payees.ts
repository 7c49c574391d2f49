/** Whom bills are paid to, and how they are listed. */
import { maskNumber } from '#base/text';
import type { FunctionsEligible, GlobalConfig } from '#core/stores/global-config';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Payees of the scheme that knows a customer by two references. */
    enableJomPay?: boolean;
    /** The companies are too many to be listed: the bank searches them. */
    payBillLongListSearch?: boolean;
    payBillShowBillerCode?: boolean;
    payBillAllowBillerCodeSearch?: boolean;
    /** Unless it is off, only the end of a reference shows. */
    maskRefNumber?: boolean;
    /** The reference of a payee can be another for the coming payment. */
    editableRefNumber?: boolean;
    custRefNumberReq?: boolean;
    displaybillType?: boolean;
    /** The bank says what a payment costs before it is made, and knows the open bills. */
    billPaymentMPayFee?: boolean;
    /** What is shown in the empty field for an amount. */
    paybillDefaultAmount?: string;
  }
  interface LumoraRules {
    readonly payBill?: { readonly isBillPaymentDisclaimer?: boolean };
  }
}

type PaymentType = 'BILL_PAYMENT' | 'JOMPAY';

/** One of the customer's payees, as the bank lists him. */
export interface RegisteredPayee {
  readonly payeeId: string;
  readonly payeeNickname: string;
  readonly payeeName: string;
  readonly merchantNumber: string;
  readonly billTypeCode?: string;
  readonly paymentType?: string;
  readonly payeeStatus?: string;
  /** His first reference. */
  readonly displayAccountNumber?: string;
  readonly additionalBillReferenceNumber?: string;
  readonly payeeAccountCurrencyCode?: string;
}

/** A company that takes payments. */
export interface Biller {
  readonly merchantID: string;
  readonly merchantName: string;
  readonly payeeLongName?: string;
  readonly billerCode?: string;
}

export interface BillType {
  readonly billTypeCode: string;
  readonly billDescription: string;
}

/** Who gets the money, and how he knows the customer. */
export interface Recipient {
  /** One of the payees; a company that becomes one; or one that is paid this once. */
  readonly payeeType: 'existing' | 'new' | 'adhoc';
  readonly paymentType: PaymentType;
  /** The payee's, else the company's. */
  readonly id: string;
  readonly merchantId: string;
  readonly billerCode?: string;
  /** The company's name. */
  readonly billingOrg: string;
  /** What the customer calls it. */
  readonly nickName: string;
  readonly refNo1: string;
  readonly refNo2: string;
  readonly billType: string;
}

export function canBePaid(
  { paymentType, payeeStatus = '' }: RegisteredPayee,
  { enableJomPay }: FunctionsEligible,
): boolean {
  const isKnown = paymentType === 'BILL_PAYMENT' || (paymentType === 'JOMPAY' && enableJomPay === true);
  return isKnown && ['1', 'ACTIVE'].includes(payeeStatus);
}

/** The list of companies knows the better name, where there is one. */
export function recipientOf(payee: RegisteredPayee, billers: readonly Biller[] = []): Recipient {
  const biller = billers.find(({ merchantID }) => merchantID === payee.merchantNumber);
  return {
    payeeType: 'existing',
    paymentType: payee.paymentType === 'JOMPAY' ? 'JOMPAY' : 'BILL_PAYMENT',
    id: payee.payeeId,
    merchantId: payee.merchantNumber,
    billerCode: biller?.billerCode,
    billingOrg: biller?.merchantName || payee.payeeName,
    nickName: payee.payeeNickname || payee.payeeName,
    refNo1: payee.displayAccountNumber?.trim() ?? '',
    refNo2: payee.additionalBillReferenceNumber ?? '',
    billType: payee.billTypeCode ?? '',
  };
}

export const isJomPay = ({ paymentType }: Recipient): boolean => paymentType === 'JOMPAY';

/** As it shows anywhere but in the field where it is typed. */
export const shownReference = (reference: string, config: GlobalConfig): string =>
  (config.functionsEligible.maskRefNumber ?? true)
    ? maskNumber(reference, config.getMaskCharacter())
    : reference;

interface ReferenceTexts {
  readonly Lbl_PayBillRefNo: string;
  readonly Lbl_PayBillJomPayRef1: string;
  readonly Lbl_PayBillJomPayRef2: string;
}

/** What a list says of a payee below his nickname. */
export function linesOf(recipient: Recipient, config: GlobalConfig, texts: ReferenceTexts): string[] {
  const { merchantId, billingOrg, refNo1, refNo2, billType } = recipient;
  const { editableRefNumber, payBillShowBillerCode, displaybillType } = config.functionsEligible;
  const [first, second] = [shownReference(refNo1, config), shownReference(refNo2, config)];
  const withName = (text: string) => [text, billingOrg].filter(Boolean).join(' | ');
  const labelled = `${texts.Lbl_PayBillJomPayRef1} ${first}`;

  let lines = [withName(first)];
  if (editableRefNumber) lines = [withName(merchantId), first && `${texts.Lbl_PayBillRefNo} ${first}`];
  else if (payBillShowBillerCode) lines = [withName(merchantId), labelled];
  else if (isJomPay(recipient))
    lines = [
      withName(merchantId),
      second ? `${labelled}  |  ${texts.Lbl_PayBillJomPayRef2} ${second}` : labelled,
    ];
  if (displaybillType) lines.push(billType);
  return lines.filter(Boolean);
}

/** A single character finds everything. */
export function isMatch(typed: string, lines: readonly (string | undefined)[]): boolean {
  const wanted = typed.trim().toLocaleLowerCase();
  return wanted.length < 2 || lines.some((line) => line?.toLocaleLowerCase().includes(wanted));
}
