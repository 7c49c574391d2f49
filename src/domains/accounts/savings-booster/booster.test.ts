/*
 * Tests the sums and rules behind the savings booster: rates as text, the two bars, what past
 * months have paid, and which months and criteria count as done. It also covers how `historyIn`
 * reads the bank's reply. Several records hold only the fields under test and are cast to the full
 * type, so a function that starts to read another field will find it undefined here.
 */
import { expect, it } from 'vitest';
import { type Decimal, moneyFormat } from '#base/money';
import { activityInterest, earnedIn, isDone, isOpen, meterOf, progressOf } from './booster';
import type { Activity, BoosterMonth, BoosterTracker, MonthCriterion } from './records';
import { historyIn } from './readers';

const decimal = (text: string) => text as Decimal;
const money = { format: moneyFormat('HK') };
/**
 * The percent sign brings its own space, which the expected texts below therefore contain.
 */
const signs = { Symbol_Plus: '+', Symbol_Percentage: ' %' };

it('shows what each activity brings, and the base interest without a plus sign', () => {
  const shown = (isOldLayout: boolean, interestRateLimit?: Decimal) =>
    (['BASEIN', 'PAYROL'] as const).map((criteriaCode) =>
      activityInterest({ criteriaCode, interestRateLimit }, money, signs, isOldLayout),
    );
  // Two decimals in the new layout, and a plus for PAYROL but not for BASEIN.
  expect(shown(false, decimal('0.5'))).toEqual(['0.50 %', '+0.50 %']);
  // The old layout keeps the rate as the bank gives it and puts a plus before both.
  expect(shown(true, decimal('0.5'))).toEqual(['+0.5 %', '+0.5 %']);
  // Without a rate there is only a dash, and no plus even for PAYROL.
  expect(shown(false)).toEqual(['–', '–']);
});

// The two shares never exceed 100 together: 900 and 250 make 115 percent, which is cut to 100, so
// 10 remain beside the 90. With 1200 the bar is full already, and nothing is left for the payments
// on their way.
it.each([
  ['500', '250', { posted: 50, pending: 25 }],
  ['900', '250', { posted: 90, pending: 10 }],
  ['1200', '250', { posted: 100, pending: 0 }],
])('fills the bar with %s of 1000, and %s on their way', (achieved, authorizedAmount, shares) => {
  const progressBar = { unit: 'SGD', achieved: decimal(achieved), target: decimal('1000') };
  expect(progressOf({ progressBar, authorizedAmount } as Activity)).toEqual(shares);
});

it('adds the bonus of the next month to the rate', () => {
  const tracker = {
    currentMonthInterestRate: '1.2',
    targetInterestRate: '4',
    bonustInterestRateDetails: { nextMonth: { tacticalOfferName: '', tacticalInterestRate: '0.8' } },
  } as BoosterTracker;
  // 1.2 of 4 is 30 percent. With the bonus the rate is 1.2 + 0.8 = 2, which is 50 percent.
  expect(meterOf(tracker)).toEqual({
    activityValue: 30,
    totalBarWidth: 50,
    totalBarValue: '2',
    hasTacticalInterest: true,
  });
  expect(meterOf({ ...tracker, targetInterestRate: undefined })).toBeUndefined();
  // One that goes on is in the rate already.
  const bonus = tracker.bonustInterestRateDetails.nextMonth;
  // The same bonus in both months is taken off and added again: 1.2 - 0.8 + 0.8 = 1.2.
  const goesOn = { ...tracker, bonustInterestRateDetails: { currentMonth: bonus, nextMonth: bonus } };
  expect(meterOf(goesOn)?.totalBarValue).toBe('1.2');
});

it('counts what past months have brought, and waits for the open one', () => {
  const month = (historyFlag: boolean | undefined, amount?: string) =>
    ({ historyFlag, boosterInterestAmount: amount }) as BoosterMonth;
  const months = [
    month(true, '1.10'),
    month(true, '0'),
    month(true, '2.20'),
    month(false, '0'),
    month(undefined, '0'),
  ];
  // 1.10 + 0 + 2.20 makes 3.30. The extra month is over but has no amount, so it adds nothing.
  expect(earnedIn([...months, month(true)])?.toFixed(2)).toBe('3.30');
  // Undefined rather than 0, since the bank has told no amount at all.
  expect(earnedIn([month(true)])).toBeUndefined();
  // Only the fourth is open: it has the flag `false` and an amount of zero. The last has zero,
  // too, but no flag.
  expect(months.map(isOpen)).toEqual([false, false, false, true, false]);
});

it('says that there are no months yet only where the bank does', () => {
  // Either a count of zero or an empty list is enough, and the other is filled in.
  expect([{ numberOfMonths: 0 }, { monthlyTracker: [] }].map(historyIn)).toEqual([
    { numberOfMonths: 0, monthlyTracker: [] },
    { numberOfMonths: 0, monthlyTracker: [] },
  ]);
  expect(() => historyIn({ numberOfMonths: 3, monthlyTracker: [{}] })).toThrow();
  // A reply that says nothing must fail, or it would pass for a history without months.
  expect(() => historyIn({})).toThrow();
});

it('knows a month that is over however the bank writes that', () => {
  // A missing flag stays undefined and doesn't become `false`, which would make the month an
  // upcoming one.
  const monthlyTracker = ['Y', false, undefined].map((historyFlag) => ({ month: 'JAN 2026', historyFlag }));
  const { monthlyTracker: months } = historyIn({ monthlyTracker });
  expect(months.map(({ historyFlag }) => historyFlag)).toEqual([true, false, undefined]);
});

it('tells a customer that he has missed something only where the bank has a word for it', () => {
  const outcomes = ['UNLOCKED', 'LOCKED', 'INCOMPLETE', undefined] as MonthCriterion['outcome'][];
  // Both LOCKED and INCOMPLETE count as not done, while no outcome at all gives no answer.
  expect(outcomes.map((outcome) => isDone({ outcome }))).toEqual([true, false, false, undefined]);
});
