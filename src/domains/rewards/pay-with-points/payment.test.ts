/*
 * Pins down how points are shared out among purchases and how the bank's list of unpaid ones is
 * read, with plain values and neither bank nor page. The cases vary one purchase and one set of
 * terms. A purchase is priced by its rate of 1.15 unless a test adds a price; points are rounded
 * up, and parts down to a step.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import {
  cheaperWhole,
  type Choice,
  choiceOn,
  isOpen,
  isPayable,
  leastPartOf,
  offerFor,
  payingAmong,
  paymentBy,
  pointsOf,
  type Purchase,
  toggled,
  withAmount,
} from './payment';
import { failedOf } from './pay-with-points-service';

const terms = { most: 2, isPartAllowed: true, step: 1 };

const purchase = (id: string, amount: string): Purchase => ({
  transactionReferenceId: id,
  transactionDescription: 'Summit Sports',
  transactionAmount: amount as Decimal,
  currencyCode: 'RUB',
  programConversionRate: '1.15' as Decimal,
  minimumRedemptionAmount: '100.00' as Decimal,
});

/**
 * Has no reference, and its amount is a number where the purchase has text, so a match must
 * compare values and not spelling.
 */
const named = { transactionDescription: 'Summit Sports', transactionAmount: 894.3 };

// The least part, 100.00, takes 115 points, so 114 pay nothing. 99.00 lies below that least,
// however many points there are. For 250.00, 120 points are worth 104.347, cut to 104 or 104.34 by
// the step; either costs 120 once rounded up.
it.each([
  // In binary fractions, 1.15 times 100 is less than 115.
  ['100.00', 115, terms, { points: 115, amount: '100.00', isWhole: true }],
  ['100.00', 114, terms, undefined],
  ['100.00', undefined, terms, undefined],
  ['99.00', 1000, terms, undefined],
  ['250.00', 120, terms, { points: 120, amount: '104', isWhole: false }],
  ['250.00', 120, { ...terms, step: 0.01 }, { points: 120, amount: '104.34', isWhole: false }],
  ['250.00', 120, { ...terms, isPartAllowed: false }, undefined],
])('pays of %s what %s points are worth', (amount, available, market, expected) => {
  expect(paymentBy(available, purchase('1', amount), market)).toEqual(expected);
});

it('goes by what the bank asks for a purchase, and by the rate for a part of it', () => {
  const one = { ...purchase('1', '200.00'), pointsToRedeem: 300 };
  expect(paymentBy(300, one, terms)).toEqual({ points: 300, amount: '200.00', isWhole: true });
  // By the rate, 299 points are worth 260, more than the purchase itself. The part therefore stops
  // one step below the whole, at 199, which costs 228.85, rounded up to 229.
  expect(paymentBy(299, one, terms)).toEqual({ points: 229, amount: '199', isWhole: false });
  expect(paymentBy(299, { ...one, programConversionRate: undefined }, terms)).toBeUndefined();
});

it('pays a small purchase at the price that the bank names, and a part to the cent with what is as good as money', () => {
  const small = { ...purchase('1', '5.00'), pointsToRedeem: 100 };
  const inWhole = { ...terms, isPartAllowed: false };
  expect([99, 100].map((available) => paymentBy(available, small, inWhole)?.points)).toEqual([
    undefined,
    100,
  ]);
  // Of the least part, 100.00, each costs 1.15.
  expect([114, 115].map((available) => paymentBy(available, small, terms)?.points)).toEqual([undefined, 100]);
  // With cents, 437.85 points are worth 380.739, cut to 380.73. That costs 437.8395, rounded up to
  // 437.84 and not to a whole 438, which would exceed the balance.
  const large = { ...purchase('1', '500.00'), isPaidInCents: true };
  expect(paymentBy(437.85, large, { ...terms, step: 0.01 })).toMatchObject({
    amount: '380.73',
    points: 437.84,
  });
});

it('pays no part that is less than a step, or none that the market takes', () => {
  const one = { ...purchase('1', '200.00'), minimumRedemptionAmount: undefined };
  // One point is worth 0.86, which rounds down to no step at all.
  expect(paymentBy(1, one, terms)).toBeUndefined();
  expect(isPayable('0' as Decimal, one, choiceOn({ balance: 100 }), terms)).toBe(false);
  const least = { ...one, minimumRedemptionAmount: '12.50' as Decimal };
  expect(leastPartOf(least, terms).toFixed()).toBe('13');
});

it('leaves it to the bank what the points pay, where it does not say how many there are', () => {
  const whole = { points: 230, amount: '200.00', isWhole: true };
  // A missing balance counts as infinite, so the whole price always fits.
  expect(offerFor(purchase('1', '200.00'), choiceOn({}), terms)).toEqual(whole);
});

it('takes fewer points for a journey, if they pay all of it', () => {
  const journey = { ...purchase('1', '200.00'), discountedTwpRequiredPoints: 200 };
  const whole = { points: 200, amount: '200.00', isWhole: true, saved: 30 };
  expect(paymentBy(200, journey, terms)).toEqual(whole);
  // One point short of the discounted price, the rate applies again: 173 costs 198.95, rounded up
  // to 199.
  expect(paymentBy(199, journey, terms)).toEqual({ points: 199, amount: '173', isWhole: false });
  const payable = ['200', '190', '180'].map((one) =>
    isPayable(one as Decimal, journey, choiceOn({ balance: 210 }), terms),
  );
  // With 210 points, all of it costs 200 and 180 costs 207, but 190 would cost 219. The payable
  // amounts thus have a gap below the whole.
  expect(payable).toEqual([true, false, true]);
  expect(cheaperWhole(journey, '180' as Decimal)?.points).toBe(200);
  expect(cheaperWhole(journey, '170' as Decimal)).toBeUndefined();
});

it('shares the points out among the chosen purchases', () => {
  const [first, second, third] = [purchase('1', '200.00'), purchase('2', '300.00'), purchase('3', '100.00')];
  let choice: Choice = { balance: 400, parts: [] };
  // The balance stays at 400 throughout; what is left is worked out from the parts each time.
  const choose = (parts: Choice['parts']) => (choice = { ...choice, parts });

  choose(toggled(first, choice, terms));
  expect(isOpen(second, choice, terms)).toBe(true);
  choose(toggled(second, choice, terms));
  expect(choice.parts.map(({ amount, isWhole }) => [amount, isWhole])).toEqual([
    ['200.00', true],
    ['147', false],
  ]);
  expect(pointsOf(choice.parts)).toBe(230 + 170);

  // Less of the first leaves more for the second, whose own points count as free.
  choose(withAmount(first, '100' as Decimal, choice));
  expect(offerFor(second, choice, terms)?.amount).toBe('247');
  // The first now takes 115, which leaves 285. 247 costs just that and 248 one more; 100.5 is no
  // whole step, and 99 is below the least part.
  expect(
    ['247', '248', '100.5', '99'].map((one) => isPayable(one as Decimal, second, choice, terms)),
  ).toEqual([true, false, false, false]);

  // The 115 points left would pay this one, so only the limit of two purchases keeps it closed.
  expect(isOpen(third, choice, terms)).toBe(false);
  // A refused choice gives back the very same array, not a copy.
  expect(toggled(third, choice, terms)).toBe(choice.parts);
  expect(toggled(second, choice, terms)).toHaveLength(1);
});

// A single flag, even false, makes the flags count, and unmarked cards then drop out. With no flag
// at all, the cards all stay.
it.each([
  [[true, false, undefined], [true]],
  [[false], []],
  [
    [undefined, undefined],
    [undefined, undefined],
  ],
])('lets points pay with the cards that the bank marks, if it marks any: %o', (flags, paying) => {
  const cards = flags.map((payWithPointsEligibleFlag) => ({ payWithPointsEligibleFlag }));
  expect(payingAmong(cards).map(({ payWithPointsEligibleFlag }) => payWithPointsEligibleFlag)).toEqual(
    paying,
  );
});

it.each([
  ['a number', [{ transactionReferenceId: 102 }], ['102']],
  ['what was bought', [named], ['101']],
  ['their number', [named, { ...named, transactionDateFormatted: '02/01/2027' }], ['101', '102']],
  ['nothing', undefined, []],
])('knows the purchases that were not paid by %s', (_, told, failed) => {
  // Alike but for the reference, so one failure without a reference falls to the first. Two of
  // them equal the number of purchases and mean both, even though a day doesn't match.
  const purchases = [purchase('101', '894.30'), purchase('102', '894.30')];
  expect(failedOf(purchases, told as unknown as Parameters<typeof failedOf>[1])).toEqual(failed);
});
