/** What the screens know of certificates of deposit, and of orders for them. What the bank leaves out is missing here. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { FundAccount } from '../shared/fund-records';
import type { VcStatus } from '../shared/special-assessments';

/** By which the bank finds a certificate. Addresses bear it. */
export interface CertificateKey {
  readonly securityCode: string;
  /** Where it is issued. */
  readonly stockMarket: string;
  readonly currencyCode: string;
}

/** One on the list of those that customers can order. Rates are in percent a year. */
export interface OfferedCertificate extends CertificateKey {
  readonly securityName?: string;
  readonly yieldRate?: Decimal;
  readonly minimumSubscriptionAmount?: Decimal;
  /** The last day on which it can be ordered. */
  readonly ipoEndDate?: Day;
}

export interface CertificateRecord extends OfferedCertificate {
  /** From "1", the most careful, to "6". */
  readonly productRiskRating?: string;
  /** In months. */
  readonly originalTenure?: number;
  /** On which it is paid, and begins to earn. */
  readonly valueDate?: Day;
  readonly maturityDate?: Day;
  /** Payments of interest a year. "0": all of it in the end. */
  readonly couponFrequency?: string;
  readonly seniorityOfDebt?: string;
}

/** What the bank offers to this customer alone. */
export interface CertificateOffer {
  readonly offerId: string;
  /** The code of the certificate that he gets without a fee. */
  readonly ecdOffer?: string;
  readonly offerExpiryDate?: Day;
}

export interface CertificateWish {
  readonly investmentAmount: Decimal;
  /** Will hold it. */
  readonly account: FundAccount;
  readonly settlementAccount: FundAccount;
  readonly offerId?: string;
}

export interface CertificateOrder {
  /** Missing until it is placed. */
  readonly orderId?: string;
  readonly securityName?: string;
  readonly investmentAmount?: Decimal;
  readonly investmentAmountCurrencyCode?: string;
  /** Holds the certificate. */
  readonly tradeAccount?: {
    readonly currencyCode?: string;
    readonly displayAccountName?: string;
    readonly displayAccountNumber?: string;
  };
  /** Pays for it. */
  readonly settlementAccount?: { readonly displayAccountNumber?: string };
  readonly ipoEndDate?: Day;
  readonly valueDate?: Day;
  readonly transactionDate?: Day;
  /** For 100 of it. */
  readonly askPrice?: Decimal;
  readonly yieldRate?: Decimal;
  /** With the fee. */
  readonly settlmentAmount?: Decimal;
  readonly settlmentAmountCurrencyCode?: string;
  /** In percent, or a code for which the market's texts have the rate. */
  readonly serviceFeeRate?: string;
  readonly orderType?: string;
  readonly transactionClassificationIndicator?: string;
  readonly transactionSuitabilityIndicator?: string;
  /** What the account that pays lacks, until the value date. */
  readonly topUpAmount?: Decimal;
}

/** What the bank makes of a wish. */
export interface ReviewedCertificateOrder extends CertificateOrder {
  /** Orders it. */
  readonly controlFlowId: string;
  /** How much of what the customer has it would make up. */
  readonly concentrationItems: readonly {
    /** "1": this certificate, "2": all certificates, "3": all from its issuer. */
    readonly categoryCode?: string;
    /** The limit, and what he would have of it then. Both are in percent. */
    readonly thresholdAdjustmentAmount?: Decimal;
    readonly concentration?: Decimal;
  }[];
  /** What somebody should have at least who invests so much in one certificate. */
  readonly liquidNetWorthInfo?: { readonly currencyCode?: string; readonly liquidNetWorth?: Decimal };
  readonly vcStatus?: Heard<VcStatus>;
}

export interface ConfirmedCertificateOrder extends CertificateOrder {
  /** "REJECTED": the others have bought all of it. */
  readonly orderStatus?: Heard<'PLACED' | 'REJECTED'>;
}

export interface CertificateHolding {
  readonly securityCode: string;
  readonly securityName?: string;
  readonly securityCurrencyCode?: string;
  readonly nominalAmount?: Decimal;
  /** For 100 of it, as the price. */
  readonly averageUnitCost?: Decimal;
  readonly referencePrice?: Decimal;
  readonly referencePriceCurrency?: string;
  readonly unrealizedGainOrLossPercentage?: Decimal;
  readonly nextCouponDate?: Day;
  readonly maturityDate?: Day;
  /** In days. None, or less: it has matured. */
  readonly remainingTenure?: number;
}
