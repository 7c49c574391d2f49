/** What is known of those whom cards pay, of the cards, and of what it costs. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { EasyPaymentPlan } from './enrolments';

/** Somebody who is paid through the network of merchants. */
export interface AxsMerchant {
  readonly merchantId: string;
  readonly merchantName: string;
  readonly merchantCategory: string;
}

/** One thing that such a merchant wants to know of his customer. */
export interface RequiredDetail {
  readonly fieldName?: string;
  /** "numeric" for digits. */
  readonly fieldValue?: string;
  readonly listFieldName?: string;
  /** The choices, joined by "|". */
  readonly listFieldValue?: string;
  readonly fieldMinimumLength?: number;
  readonly fieldMaximumLength?: number;
  /** Such as "0-9|'.'". */
  readonly allowedCharacters?: string;
}

/** In the first layout each place has one detail, in the second a list of them. */
export interface AxsMerchantDetail {
  readonly merchantDetails: Pick<AxsMerchant, 'merchantId' | 'merchantName'>;
  readonly accountIdentifierData?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataFirst?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataSecond?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataThird?: RequiredDetail | readonly RequiredDetail[];
  readonly billReferenceDataFour?: RequiredDetail | readonly RequiredDetail[];
}

export interface Condominium {
  readonly condominiumName: string;
  readonly estateManagementName: string;
}

export interface EpscoMerchant {
  readonly merchantNumber: string;
  readonly merchantName: string;
}

export interface BillType {
  readonly billTypeCode: string;
  readonly englishBillDescription: string;
}

/** Whom the customer has paid before. */
export interface RegisteredPayee {
  readonly payeeId: string;
  readonly payeeName: string;
  readonly payeeNickname?: string;
  /** "BILL_PAYMENT" and "JOMPAY" for companies that send bills. All others have a bank account. */
  readonly paymentType: string;
  readonly displayAccountNumber: string;
  /** Of a company that sends bills. */
  readonly merchantNumber?: string;
}

/** Companies that send bills are found by their group. */
export const hasAccount = ({ paymentType }: RegisteredPayee): boolean =>
  !['BILL_PAYMENT', 'JOMPAY'].includes(paymentType);

export interface PayeeDetails {
  readonly payeeName: string;
  readonly payeeAccountNumber: string;
  readonly payeeBankName: string;
  readonly payeeBankCode: string;
}

/** How a company that sends bills knows the customer. */
export interface BillPaymentPayee {
  readonly payeeAccountNumber: string;
  readonly billTypeCode?: string;
}

/** A card that can pay, and what it earns by it. */
export interface PayingCard {
  readonly cardId: string;
  readonly cardName: string;
  readonly displayCardNumber: string;
  /** The name of the programme. */
  readonly rewardCategory: string;
  /** For one payment. */
  readonly rewardPoints?: Decimal;
  /** What the money is for where the phone has offered the payment. */
  readonly crossSellPurposeOfTransfer?: string;
}

export type Frequency = 'WEEKLY' | 'BIWEEKLY' | 'MONTHLY' | 'QUARTERLY' | 'SEMI_ANNUALLY' | 'ANNUALLY';

/** What fees depend on. */
export interface FeeQuestion {
  readonly startDate: Day;
  readonly endDate?: Day;
  readonly frequency?: Frequency;
  readonly cardId: string;
  readonly purposeOfPayment: string;
  readonly amount: Decimal;
}

/** The bank gets it back as it has offered it. */
export interface InstalmentPlan extends EasyPaymentPlan {
  readonly loanBookingFee?: Decimal;
  /** The booking fee in percent of the payment. */
  readonly oneTimeServiceFee?: Decimal;
  readonly totalRepaymentAmount?: Decimal;
  readonly initialFee?: Decimal;
}

export interface Fees {
  /** Of a single payment. */
  readonly serviceFee?: Decimal;
  /** With each of several payments, or once for all of them. */
  readonly recurringFeeAmount?: Decimal;
  readonly lumpSumFeeAmount?: Decimal;
  readonly easyPaymentPlans?: readonly InstalmentPlan[];
}

export interface Instalment {
  readonly installmentNumber: number;
  readonly installmentAmount?: Decimal;
  readonly installmentInterestAmount?: Decimal;
}
