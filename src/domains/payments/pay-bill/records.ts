/** What the bank says of a bill, before it is paid and after. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';

/** What a company wants of the customer. */
export interface OpenBill {
  readonly billAmount: Decimal;
  readonly billDueDate?: Day;
}

export interface BillDetails {
  readonly customerMerchantReferenceDetails?: readonly {
    readonly customerMerchantReferenceCode: string;
    readonly customerMerchantReferenceNumber: string;
    /** What the market calls it. */
    readonly additionalBillReferenceName?: string;
  }[];
  readonly billDetails?: readonly OpenBill[];
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  readonly sourceAccount?: {
    readonly sourceAccountAvailableBalance?: Decimal;
    readonly sourceCurrencyCode?: string;
  };
  /** What has become of a company that was to be remembered. */
  readonly payeeEnrollmentStatus?: Heard<'SUCCESS' | 'REJECTED' | 'DUPLICATE'>;
}
