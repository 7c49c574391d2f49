import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { faultIn, isSame, type LimitName } from './card-functions';

const amounts = (given: Partial<Record<LimitName, string>>) => given as Partial<Record<LimitName, Decimal>>;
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

it('knows a change from the same amount written otherwise', () => {
  const settled = { amounts: amounts({ daily: '1000.00' }), isContactless: true };
  expect(isSame(settled, { ...settled, amounts: amounts({ daily: '1000' }) })).toBe(true);
  expect(isSame(settled, { ...settled, amounts: amounts({ daily: '1000', monthly: '5000' }) })).toBe(false);
  expect(isSame(settled, { ...settled, isContactless: false })).toBe(false);
});
