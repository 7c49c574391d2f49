/*
 * Checks how `limitsIn` joins the bank's limits with those the customer has set, and what
 * `faultOf` and `areAllOfBank` make of the result.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { areAllOfBank, faultOf, limitsIn } from './limits';

/**
 * The commas are deliberate input: '9,000' has to come out as '9000', and '5,000' as '5000'.
 */
const bankLimit = (limitType: string, minimumAmount = '0') => ({
  limitType,
  minimumAmount: minimumAmount as never,
  maximumAmount: '9,000' as never,
  defaultAmount: '5,000' as never,
});
const own = (customerCurrentLimitType: string, amount: string) => ({
  customerCurrentLimitType,
  customerCurrentLimitAmount: amount as never,
});

// A minimum of 0 from the bank gives way to the rules, where the kind's own 50 goes before the
// general 100. A bank minimum of 80 goes before both.
it.each([
  ['0', undefined, '0'],
  ['0', { defaultMiniAmount: 100 }, '100'],
  ['0', { defaultMiniAmount: 100, TAXPAY: [{ minimumAmount: 50 }] }, '50'],
  ['80', { defaultMiniAmount: 100, TAXPAY: [{ minimumAmount: 50 }] }, '80'],
])('with %s from the bank and the rules %j, the least is %s', (fromBank, rules, least) => {
  const inquiry = { bankLimitCheck: [bankLimit('TAXPAY', fromBank)], customerLimitCheck: [] };
  expect(limitsIn(inquiry, rules)).toMatchObject([{ minLimit: least }]);
});

it('has the customer’s own limit before the bank’s, and passes over kinds that the app does not know', () => {
  // 'toString' is a name that every plain object inherits, so a careless lookup would take it for
  // a known kind. ADHOC comes from the customer's list alone and is kept.
  const limits = limitsIn({
    bankLimitCheck: ['SMEDAYCAS', 'toString', 'DOMXFERONL'].map((type) => bankLimit(type)),
    customerLimitCheck: [own('SMEDAYCAS', '700'), own('ADHOC', '90')],
  });
  expect(limits.map(({ limitType, current }) => [limitType, current])).toEqual([
    ['DOMXFERONL', '5000'],
    ['SMEDAYCAS', '700'],
    ['ADHOC', '90'],
  ]);
  expect(areAllOfBank(limits)).toBe(true);
});

// DOMXFERONL and FASTTRANDL stand at 5000 here and SMEDAYCAS at 700, so 4999, 699 and 5001 each
// lie one step past another kind's limit. The amount 5 is also below the minimum of 10, yet the
// fault between limits is expected first.
it.each([
  ['DOMXFERONL', '4999', 'Lbl_SubsetOLTL_Error1'],
  ['DOMXFERONL', '5', 'Lbl_SubsetOLTL_Error1'],
  ['DOMXFERONL', '5000', undefined],
  ['FASTTRANDL', '699', 'Lbl_SubseTfast_Error2'],
  ['FASTTRANDL', '5001', 'Err_sublimitCheckFailed'],
  ['SMEDAYCAS', '9', 'minimum'],
  ['SMEDAYCAS', '9000.01', 'maximum'],
])('against a limit %s of %s speaks %s', (type, amount, fault) => {
  const limits = limitsIn({
    bankLimitCheck: ['DOMXFERONL', 'FASTTRANDL', 'SMEDAYCAS'].map((one) => bankLimit(one, '10')),
    customerLimitCheck: [own('SMEDAYCAS', '700')],
  });
  const limit = limits.find(({ limitType }) => limitType === type)!;
  expect(faultOf(amount as Decimal, limit, limits)).toBe(fault);
});

// Either list may be missing, but with no limit at all `limitsIn` throws instead of returning an
// empty list.
it('lets the customer change what he has set where the bank leaves out its own limits', () => {
  expect(limitsIn({ customerLimitCheck: [own('TAXPAY', '700')] })).toMatchObject([{ current: '700' }]);
  expect(() => limitsIn({ customerLimitCheck: [] })).toThrow();
});

it('calls no limit the customer’s or the bank’s where the bank does not tell those that he has set', () => {
  // With the customer's list left out, `current` stays undefined and doesn't fall back to the
  // bank's default of 5000.
  const limits = limitsIn({ bankLimitCheck: [bankLimit('TAXPAY')] });
  expect(limits).toMatchObject([{ limitType: 'TAXPAY', current: undefined, maxLimit: '9000' }]);
  expect(areAllOfBank(limits)).toBe(false);
});
