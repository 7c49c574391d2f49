/** What a purchase takes with its fees. Amounts are the bank's, in the fund's currency. */
import Big from 'big.js';
import { currencyDecimals, type Decimal, isMoreThan } from '#base/money';
import type { FundDraft, PricedOrder } from './fund-draft';
import type { FundFee, FundTerms, ReviewedPurchase, SettlementAccount } from './fund-records';
import type { Half } from './investment-methods';

/** What the bank will take for it, in the end to the cent. */
export const feeFor = ({ fundCurrencyCode }: FundTerms, percentage: string, amount: Decimal): Decimal =>
  new Big(amount).times(percentage).div(100).toFixed(currencyDecimals(fundCurrencyCode)) as Decimal;

/** Percent: with an offer, that of what is left of the fee. */
export const rateOf = (
  { feePercentage, discountedFeeAmount }: FundFee,
  { offer }: Pick<FundTerms, 'offer'>,
): Decimal | undefined => (discountedFeeAmount && offer?.feePercentage) ?? feePercentage;

/** All commissions of one half, as one. */
export function feeOf({ fees }: ReviewedPurchase, half: Half): FundFee | undefined {
  const [first, ...others] = fees[half].filter(({ kind }) => kind === 'commission');
  return first && others.reduce(added, first);
}

const added = (fee: FundFee, other: FundFee): FundFee => ({
  ...other,
  feeAmount: sumOf(fee.feeAmount, other.feeAmount),
  discountedFeeAmount:
    fee.discountedFeeAmount || other.discountedFeeAmount
      ? sumOf(fee.discountedFeeAmount ?? fee.feeAmount, other.discountedFeeAmount ?? other.feeAmount)
      : undefined,
});

const sumOf = (one: Decimal, other: Decimal): Decimal => new Big(one).plus(other).toFixed() as Decimal;

export const taxesOf = ({ fees }: ReviewedPurchase, half: Half): readonly FundFee[] =>
  fees[half].filter(({ kind }) => kind === 'tax');

/** What one half takes with all its fees, in the fund's currency. */
const costOf = (reviewed: ReviewedPurchase, half: Half, amount: Decimal): Decimal =>
  reviewed.fees[half].reduce(
    (all, { feeAmount, discountedFeeAmount = feeAmount }) => sumOf(all, discountedFeeAmount),
    amount,
  );

/** What one half takes, and what it would without the offer, if that is more. */
export interface HalfCost {
  readonly amount: Decimal;
  readonly fullAmount?: Decimal;
}

/** Nothing where the bank names no fee: nobody knows whether there is one. */
export function costWithFees(reviewed: ReviewedPurchase, half: Half, amount: Decimal): HalfCost | undefined {
  if (reviewed.fees[half].length === 0) return undefined;
  const cost = costOf(reviewed, half, amount);
  const fullAmount = reviewed.fees[half].reduce((all, { feeAmount }) => sumOf(all, feeAmount), amount);
  return { amount: cost, fullAmount: new Big(fullAmount).gt(cost) ? fullAmount : undefined };
}

/** Its money has to be changed: only the bank can tell how much of it an order takes. */
export const hasOtherCurrency = (
  { currencyCode }: SettlementAccount,
  { fundCurrencyCode }: FundTerms,
): boolean => currencyCode !== '' && currencyCode !== fundCurrencyCode;

type Priced = FundDraft<FundTerms> & Pick<PricedOrder, 'reviewed'>;

/**
 * The account of this half and what it takes, where that is more than the account has. Of one in another currency, or
 * without a balance, only the bank can tell.
 */
export function lackFor(half: Half, { fund, reviewed, ...order }: Priced) {
  const { payer: account, amount } = order[half];
  if (!reviewed || !account || !amount) return undefined;
  const cost = costOf(reviewed, half, amount);
  const isShort = isMoreThan(
    { amount: cost, currency: fund?.fundCurrencyCode },
    { amount: account.availableBalance, currency: account.currencyCode },
  );
  return isShort ? { account, cost } : undefined;
}

export const shortHalfOf = (order: Priced) => lackFor('once', order) ?? lackFor('monthly', order);
