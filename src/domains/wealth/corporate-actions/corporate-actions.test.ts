/*
 * Checks when an option can be chosen, when a reply can be sent, and how a bond without a name is
 * shown. The cases vary one offer: 2000 nominal in lots of 1000, with one option for the whole and
 * one for a part.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { canChoose, canConfirm, entryIn, repliedTo } from './corporate-actions';
import type { EntitlementDetails } from './records';

/**
 * The cast checks nothing, so the text must be a number that `Big` can read.
 */
const amount = (text: string) => text as Decimal;
const all = { optionSequenceNumber: 1, optionDescription: 'All', optionPartialIndicator: 'N' } as const;
const part = { optionSequenceNumber: 2, optionDescription: 'A part', optionPartialIndicator: 'Y' } as const;
const offer: EntitlementDetails = {
  entitlementNumber: 'C1',
  securityType: 'Bonds',
  actionType: 'buyBack',
  description: 'An offer',
  oldSecurityName: 'City Transit',
  oldSecurityCurrencyCode: 'USD',
  responseDate: '2030-01-31',
  account: { accountName: 'Investments', displayAccountNumber: '1234' },
  currentHoldings: amount('2000'),
  nominalAmount: amount('2000'),
  lotSize: amount('1000'),
  options: [all, part],
  doc: [{ documentName: 'Offer', documentUrl: '/offer.pdf' }],
};

// The amounts lie around the limits: 0 is not above zero, 2000 equals the nominal amount and still
// passes, 3000 is three whole lots but too much, and 500 leaves a remainder of 500 when divided by
// 1000.
it.each([
  ['nothing', {}, false],
  ['what needs no amount', { option: all }, true],
  ['a part without an amount', { option: part }, false],
  ['nothing of it', { option: part, quantity: amount('0') }, false],
  ['what he holds', { option: part, quantity: amount('2000') }, true],
  ['more than he holds', { option: part, quantity: amount('3000') }, false],
  ['half a lot', { option: part, quantity: amount('500') }, false],
])('can be chosen or not: %s', (_, election, isPossible) => {
  expect(canChoose(offer, election)).toBe(isPossible);
});

it('knows no lots where the bank names none', () => {
  expect(canChoose({ ...offer, lotSize: undefined }, { option: part, quantity: amount('500') })).toBe(true);
});

/**
 * Number 2 is that of `part`, so `repliedTo` gives this option with 1000 and 'Soon'. `canConfirm`
 * compares options by identity, which works here because both offers hold the same option objects.
 */
const replied = { ...offer, responseSequenceNumber: 2, responseQuantity: amount('1000'), remarks: 'Soon' };
const election = { option: all, remarks: '' };

it.each([
  ['a first reply', offer, { election }, true],
  ['one to terms that he has not accepted', offer, { election, hasAgreed: false }, false],
  ['one to an offer that he has not read', offer, { election, hasRead: false }, false],
  ['one where there is nothing to read', { ...offer, doc: [] }, { election, hasRead: false }, true],
  ['what he has said before', replied, { election: repliedTo(replied) }, false],
  ['another amount', replied, { election: { ...repliedTo(replied), quantity: amount('2000') } }, true],
  ['another reply to what he has read by then', replied, { election, hasRead: false }, true],
])('can be sent or not: %s', (_, details, agreement, isPossible) => {
  // Each case names only what differs, as its agreement is spread over the two that are true.
  expect(canConfirm(details, { hasAgreed: true, hasRead: true, ...agreement })).toBe(isPossible);
});

it('knows a bond by its ISIN, where the bank tells no more of it', () => {
  // No profile is given, so the account would have an empty name and number; the case looks only
  // at what the ISIN replaces.
  const entry = entryIn({ entitlementNumber: 'C1', isinCode: 'XS1234567890' }, undefined);
  expect(entry).toMatchObject({ securityType: 'Bonds', oldSecurityName: 'XS1234567890' });
});
