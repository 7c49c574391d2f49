/** What a customer's points are worth for one transaction. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { CardTransaction } from '#business/cards/records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    commonRule_enablePayWithPoints: boolean;
    /** Points may pay a part of a transaction. Markets know the rule by either name. */
    commonRule_enablePartialPWP: boolean;
    commonRule_isPartialPWPEnabled: boolean;
  }
}

export interface PointsPayment {
  readonly points: number;
  readonly amount: Decimal;
  readonly isWhole: boolean;
}

/** All of it, or as much as the points pay. Nothing when they are too few, or can't pay it at all. */
export function paymentBy(
  available: number | undefined,
  { programConversionRate, minimumRedemptionAmount = '0' as Decimal, transactionAmount }: CardTransaction,
  isPartAllowed: boolean,
): PointsPayment | undefined {
  if (!programConversionRate || !available) return undefined;
  const rate = new Big(programConversionRate);
  if (rate.times(minimumRedemptionAmount).round(0, Big.roundDown).gt(available)) return undefined;
  const whole = rate.times(transactionAmount).round(0, Big.roundUp);
  if (whole.lte(available)) return { points: whole.toNumber(), amount: transactionAmount, isWhole: true };
  if (!isPartAllowed) return undefined;
  const part = new Big(available).div(rate).round(0, Big.roundDown);
  return {
    points: part.times(rate).round(0, Big.roundUp).toNumber(),
    amount: part.toFixed() as Decimal,
    isWhole: false,
  };
}
