/** What the bank says of currencies, and of the accounts between which they are exchanged. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Timed } from '#business/live-quote';

/** The currency that is sold, and the one that is bought. */
export interface CurrencyPair {
  readonly baseCurrencyCode: string;
  readonly alternateCurrencyCode: string;
}

export interface TradingAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** Where the bank doesn't tell it, it judges by itself whether there is enough. */
  readonly availableBalance?: Decimal;
  /** It belongs to several people. */
  readonly isJoint: boolean;
}

export interface TradingTerms {
  readonly accounts: readonly TradingAccount[];
  /** All that the bank deals in. */
  readonly currencies: readonly string[];
}

/** What one of the dearer currency costs in the other, which is how people say it. */
export interface Price {
  readonly unitCurrencyCode: string;
  readonly priceCurrencyCode: string;
  readonly price: Decimal;
}

/** The bank may not tell it of what waits for a rate. */
export type ToldPrice = Omit<Price, 'price'> & { readonly price?: Decimal };

export interface PairRate extends Price, Timed {}

export interface PastPrice {
  readonly date: Day;
  readonly price: Decimal;
}

/** What leaves the one account, and what arrives in the other. */
export interface Amounts {
  readonly sourceAmount: Decimal;
  readonly destinationAmount: Decimal;
}

/** Stands until its time is over. */
export interface ExchangeQuote extends PairRate, Amounts {
  readonly controlFlowId: string;
  /** The bank has said for how long. */
  readonly isPromised: boolean;
  /** Rate or amounts are those of the market's last rate, as the bank hasn't told them. */
  readonly isReckoned: boolean;
}

/** In whose currency the customer has said how much. */
export type Side = 'SOURCE' | 'DESTINATION';

interface ExchangeWish {
  readonly sourceAccountId: string;
  readonly destinationAccountId: string;
  readonly amount: Decimal;
  readonly side: Side;
}

export interface QuoteWish extends ExchangeWish {
  /** The currencies of these accounts. */
  readonly pair: CurrencyPair;
}

export interface FutureWish extends ExchangeWish {
  readonly targetRate: Decimal;
  readonly goodTillDate: Day;
}

export interface Exchanged {
  readonly transactionReferenceId?: string;
}

export interface OrderPlaced {
  readonly orderReferenceId?: string;
  readonly sourceAmount?: Decimal;
  readonly destinationAmount?: Decimal;
}

/** The rate is a `Price`, whichever of the two currencies the customer wants. */
export interface NewAlert {
  readonly offerCurrencyCode: string;
  readonly bidCurrencyCode: string;
  readonly targetBuyRate: Decimal;
  readonly buyRateExpiryDate: Day;
}

export interface RateEnquiry {
  readonly baseCurrency: string;
  readonly instrumentType?: string;
}

/** What the bank pays for one of a currency, and what it takes for one, in the base currency. */
interface ListedRate {
  readonly currencyCode: string;
  readonly buyRate?: Decimal;
  readonly sellRate?: Decimal;
}

export interface RateList {
  /** The kinds of exchange, and of which these rates are. */
  readonly instruments: readonly string[];
  readonly selectedInstType?: string;
  readonly rates: readonly ListedRate[];
}

export interface PriceAlert {
  readonly callAlertReferenceId: string;
  /** "ACTIVE": waits for the rate, "MATCHED": has seen it. */
  readonly rateAlertStatus: string;
  readonly offerCurrencyCode: string;
  readonly bidCurrencyCode: string;
  /** The rate for which it waits, as it was saved, ... */
  readonly buyTargetRate?: Decimal;
  readonly buyRateExpiryTimeStamp?: string;
  /** ... or what one of the currency that is sold has to bring. */
  readonly sellTargetRate?: Decimal;
  readonly sellRateExpiryTimeStamp?: string;
}

export interface FutureOrder {
  readonly orderReferenceId: string;
  readonly orderWatchSequenceNumber: string;
  readonly orderUuid: string;
  readonly offerCurrencyCode: string;
  readonly bidCurrencyCode: string;
  /** The target rate is what one of it costs in the other currency. */
  readonly unitCurrencyCode: string;
  readonly targetRate?: Decimal;
  /** Leaves the one account. */
  readonly offerAmount?: Decimal;
  /** Arrives in the other. */
  readonly bidAmount?: Decimal;
  readonly offerAccount: string;
  readonly bidAccount: string;
  readonly expiryDate: string;
  /** Why nothing was exchanged when the market had reached the rate. */
  readonly failureCode?: string;
}
