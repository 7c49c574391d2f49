/** What a new time deposit earns: by its time, by its amount, and by whether the money is new to the bank. */
import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween } from '#base/days';
import { leastIn, type Months, rateFor } from './deposits';
import type { Term } from './records';

/** "M03": three months. "D07": seven days, for which the rate goes by that of a month. */
const lengths = { D07: 1, M01: 1, M03: 3, M06: 6, M12: 12 } as const satisfies Record<string, Months>;
export type Tenor = keyof typeof lengths;
export const tenors = Object.keys(lengths) as readonly Tenor[];

const countIn = (tenor: Tenor) => Number(tenor.slice(1));

export function tenorText(tenor: Tenor): string {
  const unit = tenor === 'D07' ? 'day' : 'month';
  return `${String(countIn(tenor))} ${unit}${countIn(tenor) === 1 ? '' : 's'}`;
}

export const endOf = (openedOn: Day, tenor: Tenor): Day =>
  tenor === 'D07' ? addDays(openedOn, countIn(tenor)) : addMonths(openedOn, countIn(tenor));

const daysInMonth = 30.4;

export function tenorOf({ openedOn, maturesOn }: Pick<Term, 'openedOn' | 'maturesOn'>): Tenor {
  const months = Math.round(daysBetween(openedOn, maturesOn) / daysInMonth);
  return tenors.find((tenor) => tenor !== 'D07' && countIn(tenor) === months) ?? 'D07';
}

/** Percent a year. */
const [lessForDays, moreForNewMoney] = ['0.4', '0.2'];

/** From so many times the least amount on, a deposit earns so much more. */
const steps = [
  { times: 1, more: '0' },
  { times: 20, more: '0.1' },
] as const;

export interface Tier {
  readonly minimum: Big;
  /** The next one begins there. */
  readonly maximum?: Big;
  readonly rates: readonly { readonly tenor: Tenor; readonly rate: Big }[];
}

export const tiersIn = (currency: string, isNewMoney: boolean): readonly Tier[] =>
  steps.map(({ times, more }, index) => {
    const next = steps[index + 1];
    return {
      minimum: leastIn(currency).times(times),
      ...(next && { maximum: leastIn(currency).times(next.times) }),
      rates: tenors.map((tenor) => ({
        tenor,
        rate: new Big(rateFor(currency, lengths[tenor]))
          .minus(tenor === 'D07' ? lessForDays : 0)
          .plus(isNewMoney ? moreForNewMoney : 0)
          .plus(more),
      })),
    };
  });

/**
 * Nothing for less than the bank takes.
 * @param includesMaximum of a tier, which otherwise belongs to the next one.
 */
export const ratesFor = (
  amount: Big,
  currency: string,
  isNewMoney = false,
  includesMaximum = false,
): Tier['rates'] | undefined =>
  tiersIn(currency, isNewMoney).findLast(
    ({ minimum }, index) => amount.gt(minimum) || (amount.eq(minimum) && (index === 0 || !includesMaximum)),
  )?.rates;
