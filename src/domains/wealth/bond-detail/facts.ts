import Big from 'big.js';
import { type Day } from '#base/days';
import { type Decimal, showPercent } from '#base/money';
import { joined } from '#base/text';
import { lookUp } from '#base/words';
import type { AppUtils } from '#core/market/app-utils';
import { showBondDay } from '../shared/bond-days';
import { type BondAmounts, type BondSide, priceFault } from '../shared/bond-limits';
import { isSamePrice, showExactPrice, showNominal, showPrice, showUpTo } from '../shared/bond-prices';
import type { AgencyRatings, BondCosts, BondOrderWish, BondRecord } from '../shared/bond-records';
import type { Texts } from './texts';
import type { Words as BondWords } from './words';

type Words = BondWords['facts'];
type Money = Pick<AppUtils, 'format' | 'formatCurrencyHelper'>;

export interface Fact {
  /** What the bank's reports call it, where that isn't its label. */
  readonly name?: string;
  readonly label: string;
  readonly value: string;
  /** What it means. */
  readonly about?: string;
  /** In its place: what a help page calls the section that says so. */
  readonly help?: string;
}

/** Several facts under one title. */
interface FactGroup {
  readonly label: string;
  readonly about: string;
  readonly facts: readonly Fact[];
}

/** Nothing where there is nothing to say. */
export const fact = (
  {
    Name: name,
    Label: label,
    About: about,
  }: { readonly Name?: string; readonly Label: string; readonly About?: string },
  value: string | undefined,
): readonly Fact[] => (value ? [{ name, label, value, about }] : []);

type Yields = Pick<BondCosts, 'yieldToMaturity' | 'yieldToCall'>;

/** At today's price. */
const yieldsNow = (bond: BondRecord, side: BondSide): Yields =>
  side === 'BUY'
    ? { yieldToMaturity: bond.yieldToMaturityAskPrice, yieldToCall: bond.yieldToCallAskPrice }
    : { yieldToMaturity: bond.yieldToMaturityBidPrice, yieldToCall: bond.yieldToCallBidPrice };

/** Where the bank doesn't say what an order yields, one at today's price yields what the bond does. */
export function yieldsFor(
  { yieldToMaturity, yieldToCall }: Yields,
  bond: BondRecord,
  side: BondSide,
  { customerPrice }: BondAmounts,
): Yields {
  if (yieldToMaturity ?? yieldToCall) return { yieldToMaturity, yieldToCall };
  const fault = priceFault(bond, side, customerPrice);
  return fault === undefined || fault === 'needless' ? yieldsNow(bond, side) : {};
}

/** What a bond brings in a year, for who keeps it. */
export function yieldsOf(
  { yieldToMaturity, yieldToCall }: Yields,
  words: Words,
  { format }: Money,
): readonly Fact[] {
  const percent = (rate?: Decimal) => rate && showPercent(rate, format);
  return [
    fact(words.YieldToMat, percent(yieldToMaturity)),
    fact(words.YieldToCall, percent(yieldToCall)),
  ].flat();
}

/**
 * The price of an order as the bank has reviewed it. Who offers more than the market asks, or asks for less than it
 * gives, gets the market's price: his own is a limit.
 */
export function pricesOf(
  { quantity, customerPrice }: BondAmounts,
  { principalAmount }: Pick<BondCosts, 'principalAmount'>,
  words: Pick<Texts['eBondsCosts'], 'Price' | 'Limit'>,
  currency: string | undefined,
  utils: Money,
): readonly Fact[] {
  if (!quantity || !customerPrice) return [];
  const price = principalAmount
    ? (new Big(principalAmount).times(100).div(quantity).toFixed(2) as Decimal)
    : customerPrice;
  const wish = showExactPrice(currency, customerPrice, utils);
  if (isSamePrice(price, customerPrice)) return fact(words.Price, wish);
  return [...fact(words.Price, showPrice(currency, price, utils)), ...fact(words.Limit, wish)];
}

/** What an order is made of. The total stands with whoever knows what else there is to say of it. */
export function costsOf(
  wish: Pick<BondOrderWish, 'quantity' | 'customerPrice'>,
  costs: BondCosts,
  words: Texts['eBondsCosts'],
  currency: string | undefined,
  utils: Money,
): readonly Fact[] {
  const money = (amount?: Decimal) => amount && utils.formatCurrencyHelper(currency, amount);
  return [
    fact(words.Amount, money(wish.quantity)),
    pricesOf(wish, costs, words, currency, utils),
    fact(words.Principal, money(costs.principalAmount)),
    fact(words.Accrued, money(costs.accruedInterestAmount)),
    fact(words.Fee, money(costs.feeAmount)),
  ].flat();
}

/** At what price the bank sells a bond. Not everywhere it explains what a yield is. */
export function offerOf(
  bond: BondRecord,
  words: Words,
  utils: Money,
  explainsYields: boolean,
): readonly Fact[] {
  const { securityCurrencyCode, askPrice } = bond;
  return [
    ...fact(words.AskPrice, askPrice && showPrice(securityCurrencyCode, askPrice, utils)),
    ...yieldsOf(yieldsNow(bond, 'BUY'), words, utils).map((one) =>
      explainsYields ? one : { ...one, about: undefined },
    ),
  ];
}

/** What the customer has of it, and at what price the bank buys. */
export function holdingOf(bond: BondRecord, held: Decimal, words: Words, utils: Money): readonly Fact[] {
  const { securityCurrencyCode, bidPrice } = bond;
  return [
    ...fact(words.Held, utils.formatCurrencyHelper(securityCurrencyCode, held)),
    ...fact(words.BidPrice, bidPrice && showPrice(securityCurrencyCode, bidPrice, utils)),
    // What they are is explained above.
    ...yieldsOf(yieldsNow(bond, 'SELL'), words, utils).map(({ label, value }) => ({ label, value })),
  ];
}

/** "4.25% fixed". */
export function couponIn(
  { couponRate, securitySubtype }: Pick<BondRecord, 'couponRate' | 'securitySubtype'>,
  { CouponTypes }: Words,
  format: Money['format'],
): string {
  const rate = securitySubtype === 'ZERO_COUPON' ? undefined : couponRate && showPercent(couponRate, format);
  return joined(' ', rate, lookUp(CouponTypes, securitySubtype, undefined));
}

export function overviewOf(bond: BondRecord, words: Words, utils: Money): readonly Fact[] {
  const { format } = utils;
  const { securityCurrencyCode: currency, isPerpetual, yearsToMaturity } = bond;
  const money = (amount?: Decimal) => amount && utils.formatCurrencyHelper(currency, amount);
  const whole = (amount?: Decimal) => showNominal(currency, amount, utils);
  const day = (date?: Day) => date && showBondDay(date);
  const { nextCallPriceAmount: callPrice } = bond;
  return [
    fact(words.CpTyp, couponIn(bond, words, format)),
    fact(words.NextCoupDate, day(bond.nextCouponDate)),
    fact(words.CpnFreq, lookUp(words.Frequencies, bond.couponFrequency, undefined)),
    fact(words.MaturityDate, isPerpetual ? words.Txt_Perpetual : day(bond.maturityDate)),
    fact(
      words.YearsToMat,
      isPerpetual ? words.Txt_Perpetual : yearsToMaturity && showUpTo(2, yearsToMaturity, utils),
    ),
    fact(words.AmtRcvdatMAT, money(bond.maturityAmount)),
    fact(words.EstdAnnCoupon, money(bond.estimatedAnnualCoupon)),
    fact(words.NextCallDate, day(bond.nextCallDate)),
    fact(words.NextCallPrice, callPrice && showPrice(currency, callPrice, utils)),
    fact(words.RankDebtSec, lookUp(words.Ranks, bond.debtSeniority, undefined)),
    fact(words.MinAmt, whole(bond.minimumTradingLot)),
    fact(words.MinInc, whole(bond.lotSize)),
  ].flat();
}

/** What is only good to know. Nothing of what the app doesn't know itself. */
export const featuresOf = ({ features }: BondRecord, known: BondWords['features']) =>
  features.flatMap((feature) => lookUp(known, feature, []));

/** What the agencies think of the bond, and of who owes it. */
export function ratingsOf(
  bond: BondRecord,
  words: BondWords['ratings'],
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
