/** What the bank tells of certificates of deposit, and of those who buy them. What it leaves out is missing here. */
import type { EntryOf, Reply } from '#bank/calls';
import type { Decimal } from '#base/money';

/** By which the bank finds a certificate. Addresses bear it. */
export interface CertificateKey {
  readonly securityCode: string;
  /** Where it is issued. */
  readonly stockMarket: string;
  readonly currencyCode: string;
}

/** One on the list of those that customers can order. */
export type OfferedCertificate = EntryOf<Reply<'ecd/checkAccountStatus'>['investmentDetails']>;
export type CertificateRecord = CertificateKey & NonNullable<Reply<'ecd/getCredIPO'>['investmentDetails']>;

/** What the bank offers to this customer alone. */
export interface CertificateOffer extends Reply<'ecd/getOfferDetail'> {
  readonly offerId: string;
}

export interface CertificateWish {
  readonly securityCode: string;
  readonly investmentAmount: Decimal;
  /** Will hold it. */
  readonly accountId: string;
  readonly settlementAccountId: string;
  readonly offerId?: string;
}

export interface ReviewedCertificateOrder extends Reply<'ecd/ecdTradePreprocess'> {
  /** Orders it. */
  readonly controlFlowId: string;
}
/** What the bank has made of an order. */
export type ConfirmedCertificateOrder = Reply<'ecd/ecdTradeConfirmation'>;
export type PlacedCertificateOrder = Reply<'ecd/getInproccessOrderDetail'>;
export type CertificateHolding = EntryOf<Reply<'ecd/getExsitHoldingList'>['investmentDetails']>;
