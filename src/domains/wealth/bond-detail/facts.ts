import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, showAmount, showPercent } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import type { AgencyRatings, BondCosts, BondOrderWish, BondRecord } from '../shared/bond-records';
import type { Texts } from './texts';

type Words = Texts['bondFacts'];
type Money = Pick<AppUtils, 'format' | 'formatCurrencyHelper'>;

export interface Fact {
  readonly label: string;
  readonly value: string;
  /** What it means. */
  readonly about?: string;
}

/** Several facts under one title. */
export interface FactGroup {
  readonly label: string;
  readonly about: string;
  readonly facts: readonly Fact[];
}

/** Nothing where there is nothing to say. */
export const fact = (
  { Label: label, About: about }: { readonly Label: string; readonly About?: string },
  value: string | undefined,
): readonly Fact[] => (value ? [{ label, value, about }] : []);

/** What a bond brings in a year, for who keeps it. */
export function yieldsOf(
  { yieldToMaturity, yieldToCall }: { readonly yieldToMaturity?: string; readonly yieldToCall?: string },
  words: Words,
  { format }: Money,
): readonly Fact[] {
  const percent = (rate?: string) => rate && showPercent(rate, format);
  return [
    fact(words.YieldToMat, percent(yieldToMaturity)),
    fact(words.YieldToCall, percent(yieldToCall)),
  ].flat();
}

/**
 * What an order is made of. Who offers more than the market asks pays the market's price: his own is a limit.
 * The total stands with whoever knows what else there is to say of it.
 */
export function costsOf(
  { quantity, customerPrice }: Pick<BondOrderWish, 'quantity' | 'customerPrice'>,
  costs: BondCosts,
  words: Texts['bondCosts'],
  money: (amount: Decimal) => string,
): readonly Fact[] {
  const price = new Big(costs.principalAmount).times(100).div(quantity).toFixed(2) as Decimal;
  return [
    fact(words.Amount, money(quantity)),
    fact(words.Price, money(price)),
    fact(words.Limit, new Big(price).lt(customerPrice) ? money(customerPrice) : undefined),
    fact(words.Principal, money(costs.principalAmount)),
    fact(words.Accrued, money(costs.accruedInterestAmount)),
    fact(words.Fee, money(costs.feeAmount)),
  ].flat();
}

/** At what price the bank sells a bond. */
export function offerOf(bond: BondRecord, words: Words, utils: Money): readonly Fact[] {
  if (bond.buyStop === 'NO_PRICE') return [];
  const { securityCurrencyCode, askPrice, yieldToMaturityAskPrice, yieldToCallAskPrice } = bond;
  const yields = { yieldToMaturity: yieldToMaturityAskPrice, yieldToCall: yieldToCallAskPrice };
  return [
    ...fact(words.AskPrice, utils.formatCurrencyHelper(securityCurrencyCode, askPrice)),
    ...yieldsOf(yields, words, utils),
  ];
}

/** What the customer has of it, and at what price the bank buys. */
export function holdingOf(bond: BondRecord, held: Decimal, words: Words, utils: Money): readonly Fact[] {
  const { securityCurrencyCode, bidPrice, yieldToMaturityBidPrice, yieldToCallBidPrice } = bond;
  const yields = { yieldToMaturity: yieldToMaturityBidPrice, yieldToCall: yieldToCallBidPrice };
  return [
    ...fact(words.Held, utils.formatCurrencyHelper(securityCurrencyCode, held)),
    ...fact(words.BidPrice, utils.formatCurrencyHelper(securityCurrencyCode, bidPrice)),
    // What they are is explained above.
    ...yieldsOf(yields, words, utils).map(({ label, value }) => ({ label, value })),
  ];
}

export function overviewOf(
  bond: BondRecord,
  words: Words,
  { format, formatCurrencyHelper }: Money,
  cutoffTime?: string,
): readonly Fact[] {
  const { securityCurrencyCode: currency, couponFrequency, maturityDate, yearsToMaturity } = bond;
  const money = (amount?: Decimal) => amount && formatCurrencyHelper(currency, amount);
  const whole = (amount: Decimal) => `${currency} ${showAmount(amount, format, 0)}`;
  const day = (date?: string) => date && showDay(date);
  const rate = couponFrequency > 0 ? `${showPercent(bond.couponRate, format)} ` : '';
  return [
    fact(words.CpTyp, rate + words.CouponTypes[bond.securitySubtype]),
    fact(words.NextCoupDate, day(bond.nextCouponDate)),
    fact(words.CpnFreq, words.Frequencies[String(couponFrequency) as keyof Words['Frequencies']]),
    fact(words.MaturityDate, day(maturityDate) ?? words.Txt_Perpetual),
    fact(words.YearsToMat, yearsToMaturity && showAmount(yearsToMaturity, format)),
    fact(words.AmtRcvdatMAT, money(bond.maturityAmount)),
    fact(words.EstdAnnCoupon, money(bond.estimatedAnnualCoupon)),
    fact(words.NextCallDate, day(bond.nextCallDate)),
    fact(words.NextCallPrice, money(bond.nextCallPriceAmount)),
    fact(words.RankDebtSec, words.Ranks[bond.debtSeniority]),
    fact(words.MinAmt, whole(bond.minimumTradingLot)),
    fact(words.MinInc, whole(bond.lotSize)),
    fact(words.Cutoff, cutoffTime),
  ].flat();
}

/** What the agencies think of the bond, and of who owes it. */
export function ratingsOf(
  bond: BondRecord,
  words: Texts['bondRatings'],
  isShowFitch: boolean,
): readonly FactGroup[] {
  const group = ({ Label, About }: { Label: string; About: string }, ratings: AgencyRatings): FactGroup => ({
    label: Label,
    about: About,
    facts: [
      fact({ Label: words.Lbl_SP }, ratings.sAndpRating),
      fact({ Label: words.Lbl_Moodys }, ratings.moodysRating),
      fact({ Label: words.Lbl_Fitch }, isShowFitch ? ratings.fitchRating : undefined),
    ].flat(),
  });
  return [
    group(words.DebtSecRating, bond.longTermRatingAgency),
    group(words.DebtSecOut, bond.longTermRatingOutlookAgency),
    group(words.IssuerRating, bond.longTermIssuerRatingAgency),
  ].filter(({ facts }) => facts.length > 0);
}
