/** What customers save for, and how far they have come. */
import type Big from 'big.js';
import { addMonths, type Day } from '#base/days';
import type { Market } from '../markets';
import { atPricesOf } from './amounts';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { hadInvested } from './investment-history';

export interface MoneyGoal {
  readonly id: number;
  readonly kind: 'HOME' | 'TRAVEL' | 'STUDIES';
  readonly name: string;
  /** In the market's own currency, as all its amounts. */
  readonly target: Big;
  readonly funded: Big;
  /** What should be there by now. */
  readonly expected: Big;
  readonly dueOn: Day;
}

type Row = readonly [
  kind: MoneyGoal['kind'],
  name: string,
  target: number,
  funded: number,
  expected: number,
  months: number,
];

const rows: readonly Row[] = [
  ['HOME', 'A home of our own', 4_000_000, 1_460_000, 1_400_000, 52],
  ['TRAVEL', 'Three months of travelling', 450_000, 96_000, 150_000, 14],
  ['STUDIES', 'A year of studies', 600_000, 600_000, 600_000, 8],
];

/** Only those who have invested for some time have any. */
export function moneyGoals({ books }: Customer, market: Market): readonly MoneyGoal[] {
  if (!hadInvested(books)) return [];
  return rows.map(([kind, name, target, funded, expected, months], place) => ({
    id: 701 + place,
    kind,
    name,
    dueOn: addMonths(fromFirstDay(0), months),
    target: atPricesOf(market, target),
    funded: atPricesOf(market, funded),
    expected: atPricesOf(market, expected),
  }));
}
