/** What a customer wants of the money market: a calculator leaves it for the purchase that follows. */
import Big from 'big.js';
import { addDays, addMonths, type Day, dayNumberOf, monthOf, today } from '#base/days';
import type { Decimal } from '#base/money';

export type CashAim =
  | {
      readonly flowIdentifier: 'maximizeInterest';
      readonly initialAmount: Decimal;
      readonly monthlyAmount: Decimal;
    }
  | { readonly flowIdentifier: 'emergencyFund'; readonly targetAmount: Decimal }
  | {
      readonly flowIdentifier: 'largePurchase';
      readonly targetAmount: Decimal;
      readonly targetDate: Day;
      readonly reccMonthlyContribution: Decimal;
    };

type CashPlan = CashAim & {
  /** Of all its amounts. */
  readonly currency: string;
};

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank needs time before a savings plan that is begun or changed can buy. */
    isRSPT2EnhancementEnabled: boolean;
  }
}

declare module '#core/stores/values' {
  interface CustomerValues {
    KrqMmfEducationalFlowData: CashPlan;
  }
}

interface Beginning {
  /** The market lets savings plans begin as soon as they can. */
  readonly isSoon?: boolean;
  /** The bank needs time before it can buy. */
  readonly needsTime?: boolean;
}

/** A savings plan begins in a month, if the customer doesn't choose, or soon. No month lacks its day. */
export function usualFirstDay(
  { isSoon = false, needsTime = false }: Beginning = {},
  from: Day = today(),
): Day {
  const nextMonth = addMonths(from, 1);
  if (!isSoon) return dayNumberOf(nextMonth) > 28 ? `${nextMonth.slice(0, 8)}28` : nextMonth;
  const [day, first] = [dayNumberOf(from), addMonths(monthOf(from), 1)];
  if (day >= 28) return needsTime ? addDays(first, 1) : first;
  return day === 27 && needsTime ? first : addDays(from, needsTime ? 2 : 1);
}

/** On a day of the month that he chooses, it begins in the next month, or as soon as it can. No month lacks one of the first 28. */
export function firstDayOn(
  day: number,
  { isSoon = false, needsTime = false }: Beginning = {},
  from: Day = today(),
): Day {
  const inNextMonth = addDays(addMonths(monthOf(from), 1), day - 1);
  const possible = isSoon ? [addDays(monthOf(from), day - 1), inNextMonth] : [inNextMonth];
  const first = firstDebitDay(needsTime, from);
  return possible.find((one) => one >= first) ?? addMonths(inNextMonth, 1);
}

/** From when on a plan that is begun or changed can buy. Time is a day, and more at the end of a month. */
export function firstDebitDay(needsTime: boolean, from: Day = today()): Day {
  if (!needsTime) return addDays(from, 1);
  const day = dayNumberOf(from);
  if (day < 27) return addDays(from, 2);
  return addDays(addMonths(monthOf(from), 1), day === 27 ? 1 : 2);
}

/** On these days between the two, no savings plan buys: some month lacks them. */
export function daysWithoutPlans(first: Day, last: Day): readonly Day[] {
  const days: Day[] = [];
  for (let day = first; day <= last; day = addDays(day, 1)) if (dayNumberOf(day) > 28) days.push(day);
  return days;
}

interface Savings {
  readonly target: Decimal;
  readonly once?: Decimal;
  readonly monthly?: Decimal;
  /** Of the monthly payments, or the day of the only one. */
  readonly firstDay: Day;
}

/** The day of the payment with which the customer has it all, interest left aside. Nothing if he never will. */
export function reachedOn({ target, once = '0' as Decimal, monthly, firstDay }: Savings): Day | undefined {
  const missing = new Big(target).minus(once);
  if (missing.lte(0)) return firstDay;
  if (!monthly || new Big(monthly).lte(0)) return undefined;
  const payments = missing.div(monthly).round(0, Big.roundUp).toNumber();
  return addMonths(firstDay, payments - 1);
}
