/** What a customer has paid from his credit card to somebody who takes no cards, as the bank tells of it. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The enrolment that is being set up again. */
    ManagePayee: Enrolment;
    /** What has been fetched of the customer's enrolments. Whoever changes them drops it. */
    tollwayManagePaymentEnrollmentList: Readonly<Partial<Record<InquiryType, EnrolmentPage>>>;
  }
}

/** What is still to be paid, what is over, what was cancelled; where the market knows no difference, nothing. */
export type InquiryType = 'A' | 'O' | 'C' | '';

export interface EnrolmentPage {
  readonly enrollments: readonly Enrolment[];
  /** Where the next page begins, if there is one. */
  readonly nextStartIndex?: string;
}

/** "FUTURE_DATE" is a single payment, "FUTURE_DATE_RECURRING" one each month. */
export type ScheduleType =
  | 'FUTURE_DATE'
  | 'FUTURE_DATE_RECURRING'
  | 'WEEKLY'
  | 'BIWEEKLY'
  | 'QUARTERLY'
  | 'SEMI_ANNUALLY'
  | 'ANNUALLY';

/** With each payment, once for all of them, or in instalments. Who pays no fee earns nothing. */
export type FeeOption =
  'ONE_TIME' | 'MONTHLY_RECURRING' | 'DISCOUNTED_LUMPSUM' | 'NO_FEE_NO_REWARD' | 'EPP' | 'NONE';

/** One of the things by which a merchant knows what is paid. */
export interface MerchantDetail {
  readonly listFieldName: string;
  readonly listFieldValue: string;
}

export interface EasyPaymentPlan {
  /** Months. */
  readonly tenor: number;
  readonly monthlyInstallment?: Decimal;
  /** Percent a year. */
  readonly effectiveInterestRate?: Decimal;
  readonly nominalInterestRate?: Decimal;
  readonly reducingBalanceInterestRate?: Decimal;
}

export interface Enrolment {
  readonly enrollmentReferenceNumber: string;
  /** "AXS_MERCHANT", "EPSCO", or for a payment to a bank account what it is for. */
  readonly paymentTransferType: string;
  readonly merchantId?: string;
  readonly merchantName?: string;
  readonly merchantDetails?: readonly MerchantDetail[];
  /** Of a payment to a bank account. */
  readonly payeeAccountDetails?: {
    readonly payeeName: string;
    readonly payeeBankName: string;
    /** Its last digits. The bank knows the rest by the enrolment. */
    readonly displayPayeeAccountNumber: string;
    readonly BeneficiaryBankIdentificationCode: string;
  };
  readonly paymentScheduleType?: Heard<ScheduleType>;
  readonly futureDatedTransaction?: { readonly scheduleDate?: Day };
  readonly standingInstruction?: {
    /** Missing once all is paid. */
    readonly nextPaymentDate?: Day;
    readonly standingInstructionStartDate?: Day;
    readonly standingInstructionEndDate?: Day;
    /** How many payments there are. */
    readonly standingInstructionDuration?: number;
  };
  readonly paymentScheduleDates?: readonly { readonly paymentScheduleDate: Day }[];
  readonly transactionAmount?: Decimal;
  readonly transactionFee?: Decimal;
  readonly transactionFeeOption?: Heard<FeeOption>;
  readonly creditCard: { readonly cardId: string };
  readonly easyPaymentPlan?: EasyPaymentPlan;
  readonly paymentDescription?: string;
  readonly disbursementIndicator?: string | number | boolean;
}
