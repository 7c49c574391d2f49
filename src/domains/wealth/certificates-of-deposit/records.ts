/** What the bank tells of certificates of deposit, and of those who buy them. What it leaves out is missing here. */
import type { EntryOf, Reply } from '#bank/calls';
import type { BankAmount, Decimal } from '#base/money';
import type { Having } from '#core/calls/reply';
import type { FundAccount } from '../shared/fund-records';

/** By which the bank finds a certificate. Addresses bear it. */
export interface CertificateKey {
  readonly securityCode: string;
  /** Where it is issued. */
  readonly stockMarket: string;
  readonly currencyCode: string;
}

/** One on the list of those that customers can order. */
export type OfferedCertificate = Having<
  'securityCode',
  EntryOf<Reply<'ecd/checkAccountStatus'>['investmentDetails']>
>;
export type CertificateRecord = CertificateKey & NonNullable<Reply<'ecd/getCredIPO'>['investmentDetails']>;

/** What the bank offers to this customer alone. */
export interface CertificateOffer extends Reply<'ecd/getOfferDetail'> {
  readonly offerId: string;
}

export interface CertificateWish {
  readonly investmentAmount: Decimal;
  /** Will hold it. */
  readonly account: FundAccount;
  readonly settlementAccount: FundAccount;
  readonly offerId?: string;
}

/** With the amount as the customer has entered it, or as the bank repeats it. */
type Order<Told extends { readonly investmentAmount?: unknown }> = Omit<Told, 'investmentAmount'> & {
  readonly investmentAmount?: BankAmount;
};

/** What the bank doesn't repeat is as he wants it. */
export interface ReviewedCertificateOrder extends Order<Reply<'ecd/ecdTradePreprocess'>> {
  /** Orders it. */
  readonly controlFlowId: string;
}
/** What the bank has made of an order. */
export type ConfirmedCertificateOrder = Order<Reply<'ecd/ecdTradeConfirmation'>>;
export type PlacedCertificateOrder = Order<Reply<'ecd/getInproccessOrderDetail'>>;
export type CertificateHolding = Having<
  'securityCode',
  EntryOf<Reply<'ecd/getExsitHoldingList'>['investmentDetails']>
>;
