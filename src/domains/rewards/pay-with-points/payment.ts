/** What the points of a card pay: which of its purchases, and how much of each. Screens and pages choose by these rules. */
import Big from 'big.js';
import { type Decimal, isPositive } from '#base/money';
import type { CardTransaction } from '#business/cards/records';
import type { RewardCard } from '../shared/reward-cards';

/** What the market allows. */
export interface Terms {
  /** So many purchases are paid at once. */
  readonly most: number;
  /** Points may pay a part of a purchase, in steps of so much. */
  readonly isPartAllowed: boolean;
  readonly step: number;
  /** No part has decimals, not even the largest. */
  readonly isPartWhole?: boolean;
}

/** A purchase that points can pay, from the card's own list or from the bank's choice for points. */
export interface Purchase extends Pick<
  CardTransaction,
  | 'transactionReferenceId'
  | 'transactionDescription'
  | 'transactionAmount'
  | 'currencyCode'
  | 'programConversionRate'
  | 'minimumRedemptionAmount'
  | 'discountedTwpRequiredPoints'
> {
  readonly transactionDateFormatted?: string;
  /** What all of it takes, if the bank says so. Otherwise it goes by the rate. */
  readonly pointsToRedeem?: number;
  /** What the card earns has cents, as money has. */
  readonly isPaidInCents?: boolean;
}

interface PointsPayment {
  readonly points: number;
  readonly amount: Decimal;
  readonly isWhole: boolean;
  /** So many points fewer than it would take for another purchase. */
  readonly saved?: number;
}

/** What the customer has chosen of one purchase. */
export interface PaidPart extends PointsPayment {
  readonly transaction: Purchase;
}

/** Purchases that are to be paid by the points of one card. */
export interface Choice {
  readonly balance: number;
  readonly parts: readonly PaidPart[];
}

/** Nothing yet. Where the bank doesn't say how many points there are, it alone decides what they pay. */
export const choiceOn = ({ balance = Infinity }: Pick<RewardCard, 'balance'>): Choice => ({
  balance,
  parts: [],
});

/** Those whose points can pay purchases. Where the bank marks none of them, one way or the other, its list of purchases tells. */
export function payingAmong<Card extends Pick<RewardCard, 'payWithPointsEligibleFlag'>>(
  cards: readonly Card[],
): readonly Card[] {
  const isTold = cards.some(({ payWithPointsEligibleFlag: flag }) => flag !== undefined);
  return isTold ? cards.filter(({ payWithPointsEligibleFlag: flag }) => flag) : cards;
}

const isOf =
  ({ transactionReferenceId }: Purchase) =>
  ({ transaction }: PaidPart) =>
    transaction.transactionReferenceId === transactionReferenceId;

const byRate = ({ programConversionRate: rate, isPaidInCents }: Purchase, amount: Decimal) =>
  rate === undefined
    ? undefined
    : new Big(rate)
        .times(amount)
        .round(isPaidInCents ? 2 : 0, Big.roundUp)
        .toNumber();

/**
 * What it costs in points to pay so much of it; nothing where the bank says no price, and for a refund. The discount on a journey is for
 * all of it only.
 */
export function paymentOf(transaction: Purchase, amount: Decimal): PointsPayment | undefined {
  const { pointsToRedeem, discountedTwpRequiredPoints, transactionAmount } = transaction;
  const isWhole = new Big(amount).eq(transactionAmount);
  const points = (isWhole ? pointsToRedeem : undefined) ?? byRate(transaction, amount);
  if (!points || points < 0) return undefined;
  const discounted = (isWhole && discountedTwpRequiredPoints) || points;
  return discounted < points
    ? { points: discounted, amount, isWhole, saved: points - discounted }
    : { points, amount, isWhole };
}

/** All of it, where the bank asks less for that than for this part. */
export function cheaperWhole(transaction: Purchase, part: Decimal): PointsPayment | undefined {
  const whole = paymentOf(transaction, transaction.transactionAmount);
  return whole && whole.points < Number(paymentOf(transaction, part)?.points) ? whole : undefined;
}

/** The smallest part of it that is a whole number of steps. */
export function leastPartOf({ minimumRedemptionAmount: least }: Purchase, { step }: Terms): Big {
  return isPositive(least) ? new Big(least).div(step).round(0, Big.roundUp).times(step) : new Big(step);
}

/** All of it, or as much as the points pay. Nothing when they are too few, or can't pay it at all. */
export function paymentBy(
  available: number | undefined,
  transaction: Purchase,
  terms: Terms,
): PointsPayment | undefined {
  const { isPartAllowed, step } = terms;
  const { pointsToRedeem, programConversionRate: rate, minimumRedemptionAmount: least } = transaction;
  const all = transaction.transactionAmount;
  const whole = paymentOf(transaction, all);
  if (!whole || !available) return undefined;
  // One with a price is paid as the bank says, however small it is.
  if (pointsToRedeem === undefined && least && new Big(all).lt(least)) return undefined;
  if (isPartAllowed && rate && least && available < new Big(rate).times(least).toNumber()) return undefined;
  if (whole.points <= available) return whole;
  if (!isPartAllowed || !isPositive(rate)) return undefined;
  const worth = new Big(available).div(rate);
  // A part may cost less by the rate than the bank asks for all of it.
  const most = worth.lt(all) ? worth : new Big(all).minus(step);
  const part = most.div(step).round(0, Big.roundDown).times(step);
  return part.lt(leastPartOf(transaction, terms))
    ? undefined
    : paymentOf(transaction, part.toFixed() as Decimal);
}

export const pointsOf = (parts: readonly PaidPart[]): number =>
  parts.reduce((all, { points }) => all.plus(points), new Big(0)).toNumber();

/** What is left to spend, exactly. */
export const balanceAfter = ({ balance, parts }: Choice): number =>
  Number.isFinite(balance) ? new Big(balance).minus(pointsOf(parts)).toNumber() : balance;

export const amountOf = (parts: readonly PaidPart[]): Decimal =>
  parts.reduce((all, { amount }) => all.plus(amount), new Big(0)).toFixed() as Decimal;

/** As the customer changes it. */
export const writtenPart = ({ amount }: PointsPayment, { isPartWhole }: Terms): Decimal =>
  isPartWhole ? (new Big(amount).round(0, Big.roundDown).toFixed() as Decimal) : amount;

export const partOf = (transaction: Purchase, { parts }: Choice): PaidPart | undefined =>
  parts.find(isOf(transaction));

/** What is left for it, besides all else that is chosen. */
const availableFor = (transaction: Purchase, { balance, parts }: Choice): number =>
  balanceAfter({ balance, parts: parts.filter((part) => !isOf(transaction)(part)) });

/** The most that points pay of it. */
export const offerFor = (transaction: Purchase, choice: Choice, terms: Terms): PointsPayment | undefined =>
  paymentBy(availableFor(transaction, choice), transaction, terms);

/** Points can be enough for all of it and too few for a part: the bank may ask less for the whole. */
export const isTooDear = (amount: Decimal, transaction: Purchase, choice: Choice): boolean =>
  Number(paymentOf(transaction, amount)?.points) > availableFor(transaction, choice);

/** What is chosen can always be taken out. */
export const isOpen = (transaction: Purchase, choice: Choice, terms: Terms): boolean =>
  partOf(transaction, choice) !== undefined ||
  (choice.parts.length < terms.most && offerFor(transaction, choice, terms) !== undefined);

export function toggled(transaction: Purchase, choice: Choice, terms: Terms): readonly PaidPart[] {
  const { parts } = choice;
  if (partOf(transaction, choice)) return parts.filter((part) => !isOf(transaction)(part));
  const offer = isOpen(transaction, choice, terms) && offerFor(transaction, choice, terms);
  return offer ? [...parts, { ...offer, transaction }] : parts;
}

/** So much of it instead of what was chosen before. */
export function withAmount(transaction: Purchase, amount: Decimal, { parts }: Choice): readonly PaidPart[] {
  const payment = paymentOf(transaction, amount);
  return payment
    ? parts.map((part) => (isOf(transaction)(part) ? { ...payment, transaction } : part))
    : parts;
}

/** Between the least that points pay of it and the most. Between these two, only whole steps. */
export function isPayable(
  amount: Decimal | undefined,
  transaction: Purchase,
  choice: Choice,
  terms: Terms,
): amount is Decimal {
  const offer = offerFor(transaction, choice, terms);
  if (!amount || !offer || isTooDear(amount, transaction, choice)) return false;
  const sought = new Big(amount);
  const isBetween = sought.gte(leastPartOf(transaction, terms)) && sought.lt(offer.amount);
  return sought.eq(offer.amount) || (isBetween && sought.mod(terms.step).eq(0));
}
