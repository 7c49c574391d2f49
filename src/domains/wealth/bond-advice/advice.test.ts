/*
 * Pins down the rules for advised orders with small made-up records: what stops a buyer, when an
 * order counts as reviewed, what counts as a change, and how amounts add up for each account. The
 * records are partial and cast, so they hold little beyond what the rules read.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { Payer } from '../shared/account-row';
import { changesOf, isReviewed, nextCaution, obstacleTo, settlementsOf } from './advice';
import type { AdvisedOrder, DiscussionSummary } from './records';

const purchase = { transactionType: 'BUY', vcStatus: 'N' } as AdvisedOrder;
const talk = { orders: [purchase], needsProfile: false, knowsBonds: true } as unknown as DiscussionSummary;
/**
 * Every bond is complex unless a row says otherwise, so `vcStatus` alone decides about 'care'.
 */
const rules = { isComplex: () => true, skipsProfile: false };

// The columns are the expected obstacle, the words for the test's name, and what differs from
// `talk` and from `rules`.
it.each([
  [undefined, 'who has said all', {}, {}],
  ['profile', 'whose profile has expired', { needsProfile: true }, {}],
  [undefined, 'whose profile the market does not ask for', { needsProfile: true }, { skipsProfile: true }],
  ['knowledge', 'who has not said what he knows', { knowsBonds: false }, {}],
  ['assessment', 'who has not been assessed', { orders: [{ ...purchase, vcStatus: 'P' }] }, {}],
  [undefined, 'of whom the bank says nothing', { orders: [{ transactionType: 'BUY' }] }, {}],
  ['care', 'who needs care with complex bonds', { orders: [{ ...purchase, vcStatus: 'Y' }] }, {}],
  [
    undefined,
    'who needs care with plain ones',
    { orders: [{ ...purchase, vcStatus: 'Y' }] },
    { isComplex: () => false },
  ],
  [undefined, 'who only sells', { orders: [{ transactionType: 'SELL' }], needsProfile: true }, {}],
])('finds %s in the way of a customer %s', (expected, _, changes, more) => {
  expect(obstacleTo({ ...talk, ...changes } as DiscussionSummary, { ...rules, ...more })).toBe(expected);
});

it('counts an order as reviewed once its customer has heard each warning', () => {
  // The ids are strings, but the numeric key `1` below finds '1' all the same. An order without
  // warnings isn't reviewed while `heeded` has no entry for it.
  const order = { orderId: '1', warningDetails: ['noAdvisoryFlag', 'largeAmountCheck'] } as const;
  expect(nextCaution(order, { 1: ['noAdvisoryFlag'] })).toBe('largeAmountCheck');
  expect(isReviewed(order, { 1: ['noAdvisoryFlag'] })).toBe(false);
  expect(isReviewed(order, { 1: ['largeAmountCheck', 'noAdvisoryFlag'] })).toBe(true);
  expect(isReviewed({ ...order, warningDetails: [] }, {})).toBe(false);
});

it('sees what has changed by its worth', () => {
  const before = {
    quantity: '1000' as Decimal,
    customerPrice: '98.5' as Decimal,
    goodTillDate: '2027-01-04',
  };
  // '1000.00' equals '1000' as a number, though not as text, so only the price may be reported.
  const now = { ...before, quantity: '1000.00' as Decimal, customerPrice: '98.51' as Decimal };
  expect(changesOf(now, before)).toEqual(['customerPrice']);
});

it('adds up what each account pays and gets, where all is known', () => {
  const [dollars, euros] = ['1', '2'].map((accountId) => ({ accountId }) as Payer);
  const order = (transactionType: 'BUY' | 'SELL', settlementAccount: Payer, settlementAmount?: string) => ({
    transactionType,
    settlementAccount,
    settlementAmount: settlementAmount as Decimal | undefined,
  });
  // 0.10 and 0.20 must give exactly '0.30', which sums of floating-point numbers would miss.
  const all = settlementsOf([
    order('SELL', dollars!, '100'),
    order('BUY', dollars!, '0.10'),
    order('BUY', euros!, '7'),
    order('BUY', dollars!, '0.20'),
    order('SELL', euros!, '5'),
    order('SELL', euros!),
  ]);
  // Purchases come before sales, and within a side the accounts keep the order in which they first
  // appear.
  expect(
    all.map(({ transactionType, account, amount }) => [transactionType, account.accountId, amount]),
  ).toEqual([
    ['BUY', '1', '0.30'],
    ['BUY', '2', '7.00'],
    ['SELL', '1', '100.00'],
    // The bank hasn't said what one of them brings.
    ['SELL', '2', undefined],
  ]);
});
