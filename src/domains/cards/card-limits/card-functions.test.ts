/*
 * Runs faultIn and changeOf through tables of cases, with amounts given as plain strings. In the
 * first table the cases share the same maxima; in the second, the wanted values are laid over the
 * settled ones and the resulting change is compared with the expected one.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { changeOf, faultIn, type LimitName } from './card-functions';

/**
 * The cast changes only the type. The strings reach the functions as written, so '1000.00' and
 * '1000' stay two spellings of one amount.
 */
const amounts = (given: Partial<Record<LimitName, string>>) => given as Partial<Record<LimitName, Decimal>>;
/**
 * Without an entry for withdrawal there is no maximum to hold it against: 900000 passes, while 0
 * is still out of range.
 */
const highest = amounts({ daily: '50000', dailyNotPresent: '50000' });

it.each([
  ['daily', { daily: '50000' }, undefined],
  ['daily', { daily: '50001' }, 'range'],
  ['daily', { daily: '0' }, 'range'],
  ['daily', { daily: '10.5' }, 'range'],
  ['daily', {}, 'range'],
  ['dailyNotPresent', { daily: '900', dailyNotPresent: '1000' }, 'part'],
  ['dailyNotPresent', { daily: '1000', dailyNotPresent: '1000' }, undefined],
  ['withdrawal', { withdrawal: '900000' }, undefined],
  ['withdrawal', { withdrawal: '0' }, 'range'],
] as const)('finds what is wrong with the %s limit among %j: %s', (name, given, fault) => {
  expect(faultIn(name, amounts(given), highest)).toBe(fault);
});

const settled = { amounts: amounts({ daily: '1000.00' }), hasMonthlyLimits: false, isContactless: true };

it.each([
  ['the same amount, written otherwise', settled, { amounts: amounts({ daily: '1000' }) }, undefined],
  [
    'another amount',
    settled,
    { amounts: amounts({ daily: '900' }) },
    { amounts: { daily: '900' }, removed: [] },
  ],
  ['a switch', settled, { isContactless: false }, { amounts: {}, removed: [], isContactless: false }],
  ['nothing, where the bank tells nothing', { amounts: {} }, {}, undefined],
  [
    'a limit that is taken away, where the bank tells nothing',
    { amounts: {} },
    { hasMonthlyLimits: false },
    { amounts: {}, removed: ['monthly', 'monthlyNotPresent'] },
  ],
] as const)('sends of a change only what is new: %s', (_, before, wanted, change) => {
  // What a case leaves out stays as it was before, so only its own fields can count as a change.
  expect(changeOf(before, { ...before, ...wanted })).toEqual(change);
});
