import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

/** Whether the money has stood at the bank for a while, or has come from elsewhere lately. */
export type FundType = 'EXISTING_FUND' | 'NEW_FUND';

/** An account that can pay for a deposit, and get its money back. */
export interface DebitAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly accountCurrencyCode: string;
  /** Where the bank doesn't tell it, it judges by itself whether there is enough. */
  readonly currentBalanceAmount?: Decimal;
  readonly localCurrencyCurrentBalanceAmount: Decimal;
  /** False while it sleeps. */
  readonly activeFlag: boolean;
}

export interface DepositRelationship {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly accountDetails: readonly DebitAccount[];
}

/** How long a deposit runs, such as "M03" or "D07", and what it earns: percent a year. */
export interface TenorRate {
  readonly tenor: string;
  readonly interestRate: Decimal;
}

/** What happens when a deposit is due: it is renewed, or paid out. */
export interface Instructions {
  readonly payOutAccountId?: string;
  readonly rolloverTenor?: string;
}

export interface DepositRecord extends Instructions {
  readonly depositId: string;
  readonly relationshipId?: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  readonly principalAmount?: Decimal;
  readonly interestRate?: Decimal;
  readonly interestAmount?: Decimal;
  readonly valueDate?: Day;
  readonly maturityDate?: Day;
  /** It has been paid for, and begins on its value date. */
  readonly pendingDepositFlag?: boolean;
  /** How it came about, as the bank's own people note it. */
  readonly remarks: string;
  /** Percent a year that it is promised for the renewal; zero without such a promise. */
  readonly rolloverLockRate?: Decimal;
  readonly rolloverRates: readonly TenorRate[];
}

export interface DepositOverview {
  /** Without them nobody knows whether he can book one, or from which account. */
  readonly relationshipDetails?: readonly DepositRelationship[];
  /** Where the bank doesn't list them, he can still book one. */
  readonly depositDetails?: readonly DepositRecord[];
  /** In which deposits are taken; the market's own first. */
  readonly currencyCodes: readonly string[];
}

/** What deposits earn within these amounts. */
export interface RateTier {
  readonly currency: string;
  /** Missing, it holds for both. */
  readonly fundType?: FundType;
  readonly minimumTierAmount: Decimal;
  readonly maximumTierAmount?: Decimal;
  /** Else the next tier begins at the maximum. */
  readonly includesMaximum: boolean;
  readonly tenorRates: readonly TenorRate[];
}

export interface DepositRates {
  readonly rateDetails: readonly RateTier[];
  /** What one unit of the paying account's currency buys of the deposit's. The bank may not say. */
  readonly fxRate?: Decimal;
  /**
   * All that stands in the accounts in the paying currency, and what of it is new. Missing where that doesn't matter, or
   * the bank can't say.
   */
  readonly totalBalanceAmount?: Decimal;
  readonly newFundAmount?: Decimal;
}

export interface DepositOffer {
  readonly offerId?: string;
  readonly offerName: string;
  readonly promotionDetails: {
    readonly unlockedOfferFlag: boolean;
    /** What unlocks it. */
    readonly activity: string;
    readonly endDate?: Day;
    /** How often the customer can still use it, or for how much. */
    readonly residualCount?: number;
    readonly residualAmount?: Decimal;
  };
  readonly rateDetails: { readonly preferentialRate?: Decimal; readonly tenorCode: string };
  /** For which money it holds. Where the bank doesn't say, it judges by itself. */
  readonly offerList?: readonly { readonly limitOfFundType: FundType; readonly currency: string }[];
}

export interface DepositWish {
  readonly accountId: string;
  /** In the account's currency. */
  readonly transactionAmount: Decimal;
  /** Of the deposit. */
  readonly currencyCode: string;
  readonly tenor: string;
  readonly fundType: FundType;
  /** As the customer has seen it. The bank refuses if it has changed. Missing where nobody knows the tier. */
  readonly interestRate?: Decimal;
  readonly offerId?: string;
}

/** What the bank makes of a wish. It waits under its `controlFlowId`. */
export interface Simulation {
  readonly controlFlowId: string;
  readonly debitAmount: Decimal;
  readonly debitCurrencyCode: string;
  readonly depositAmount?: Decimal;
  readonly currencyCode: string;
  readonly tenor: string;
  readonly interestRate: Decimal;
  readonly interestAmount?: Decimal;
  readonly valueDate?: Day;
  readonly maturityDate?: Day;
  readonly offerName?: string;
}

export interface BookedDeposit {
  readonly transactionReferenceId?: string;
}
