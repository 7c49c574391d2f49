/** The rules for the purchase of a fund on screens, beyond those of all purchases. */
import { type Day, today } from '#base/days';
import { isPositive } from '#base/money';
import { reachedOn, usualFirstDay } from '../shared/cash-plan';
import type { FundRules } from '../shared/fund-rules';
import type { ReviewedPurchase } from '../shared/fund-records';
import type { Warning } from './parts/order-warnings';
import { type FundOrder, isMoneyMarket, steps } from './road';

/** By way of a warning, where the order would put too much into one place and the market wants it said. */
export function stepAfter(
  { concentrationCheckResult: { once, monthly } }: ReviewedPurchase,
  { reviewStep }: Pick<FundOrder, 'reviewStep'>,
  { showXQBConcentrationCheckScreen, ifSupportConcentrationCheck }: FundRules,
): string {
  if (once.length + monthly.length === 0) return reviewStep;
  if (showXQBConcentrationCheckScreen) return steps.concentrationSummary;
  return ifSupportConcentrationCheck ? steps.concentration : reviewStep;
}

/** The day on which he has what he saves for. Nothing if his savings plan ends before that. */
export const goalDayOf = ({
  goal: target,
  once: { amount: once },
  monthly: { amount: monthly },
  monthlyStartDate = usualFirstDay(),
  monthlyEndDate,
}: FundOrder): Day | undefined => {
  const firstDay = isPositive(monthly) ? monthlyStartDate : today();
  const day = target && reachedOn({ target, once, monthly, firstDay });
  return day && monthlyEndDate && day > monthlyEndDate ? undefined : day;
};

/** What the buyer has to hear before he confirms. */
export const warningsFor = (order: FundOrder): readonly Warning[] => [
  ...(order.reviewed?.investmentTimeHorizonFlag ? (['horizon'] as const) : []),
  ...(isMoneyMarket(order) && order.reviewed?.orderApplicableInNextCycleFlag ? (['nextCycle'] as const) : []),
];

/** A whole address: at least two letters after the last dot, or four groups of digits in brackets. */
const address =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,})$/;

export const isEmailAddress = (text: string): boolean => address.test(text);
