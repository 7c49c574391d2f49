/** What the bank tells of certificates of deposit, and of those who buy them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { ConcentrationItem } from '../shared/fund-records';
import type { VcStatus } from '../shared/special-assessments';

/** One that customers can order. Rates are in percent a year. */
export interface CertificateRecord {
  readonly securityCode: string;
  readonly securityName: string;
  readonly currencyCode: string;
  readonly yieldRate: string;
  /** From "1", the most careful, to "6". */
  readonly productRiskRating: string;
  /** In months. */
  readonly originalTenure: number;
  readonly minimumSubscriptionAmount: Decimal;
  /** Whoever wants more of it adds so much, or a multiple. */
  readonly subscriptionStep: Decimal;
  /** The last on which it can be ordered. */
  readonly ipoEndDate: Day;
  /** On which it is paid, and begins to earn. */
  readonly valueDate: Day;
  readonly maturityDate: Day;
  /** Payments of interest a year. "0": all of it in the end. */
  readonly couponFrequency: string;
  readonly seniorityOfDebt: string;
  /** Their addresses. */
  readonly documents: Readonly<Record<'Prospectus' | 'Termsheet', string>>;
}

/** What the bank offers to this customer alone. */
export interface CertificateOffer {
  readonly offerId: string;
  readonly campaignId: string;
  readonly waveId: string;
  readonly offerExpiryDate: Day;
  /** The code of the certificate that he gets without a fee. */
  readonly ecdOffer?: string;
}

export interface CertificateWish {
  readonly securityCode: string;
  readonly investmentAmount: Decimal;
  /** Will hold it. */
  readonly accountId: string;
  readonly settlementAccountId: string;
  readonly offerId?: string;
  /** He has read its documents. */
  readonly documentsRead: boolean;
}

interface OrderAccount {
  readonly currencyCode: string;
  readonly displayAccountName: string;
  readonly displayAccountNumber: string;
}

export interface CertificateOrder {
  readonly securityName: string;
  readonly investmentAmount: Decimal;
  readonly investmentAmountCurrencyCode: string;
  /** Holds the certificate. */
  readonly tradeAccount: OrderAccount;
  readonly settlementAccount: OrderAccount;
  readonly ipoEndDate: Day;
  readonly valueDate: Day;
  readonly transactionDate: Day;
  /** For 100 of it. */
  readonly askPrice: Decimal;
  readonly yieldRate: string;
  /** With the fee, in the currency of the account that pays. */
  readonly settlmentAmount: Decimal;
  readonly settlmentAmountCurrencyCode: string;
  /** What that account lacks, until the value date. */
  readonly topUpAmount?: Decimal;
  readonly orderType: string;
  /** In percent. */
  readonly serviceFeeRate: string;
  readonly transactionClassificationIndicator: string;
  readonly transactionSuitabilityIndicator: string;
}

export interface CertificateConcentration extends ConcentrationItem {
  /** What he would have of it then, in percent. */
  readonly concentration: number;
}

export interface ReviewedCertificateOrder extends CertificateOrder {
  readonly controlFlowId: string;
  readonly concentrationCheckResult: readonly CertificateConcentration[];
  /** What somebody should have at least who invests so much in one certificate. */
  readonly liquidNetWorthInfo?: { readonly currencyCode: string; readonly liquidNetWorth: Decimal };
  readonly vcStatus: VcStatus;
}

export interface PlacedCertificateOrder extends CertificateOrder {
  readonly orderReferenceId?: string;
  /** "REJECTED": the others have bought all of it. */
  readonly orderStatus: 'PLACED' | 'REJECTED';
}

export interface CertificateHolding {
  readonly securityCode: string;
  readonly securityName: string;
  readonly securityCurrencyCode: string;
  readonly nominalAmount: Decimal;
  /** For 100 of it, as the price. */
  readonly averageUnitCost: Decimal;
  readonly referencePrice: Decimal;
  readonly referencePriceCurrency: string;
  readonly unrealizedGainOrLossPercentage: string;
  readonly nextCouponDate?: Day;
  readonly maturityDate: Day;
  /** In days. None, or less: it has matured. */
  readonly remainingTenure: number;
}
