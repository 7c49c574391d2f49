/*
 * Checks how the remaining term, a refusal and the service fee are put into words, with the app's
 * own English texts. Rewording those texts can therefore break the patterns here.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { CallFailure } from '#core/calls/failure';
import { orderFacts, tenureFormatter } from './facts';
import { refusalText } from './refusals';
import content from './texts/certificates-of-deposit.en.json';

const texts = content.eCD;

// The cases sit at the borders: 0 is the last that has matured, 1 takes the singular, 59 is the
// last told in days and 60 the first in months.
it.each([
  [-3, 'Matured'],
  [0, 'Matured'],
  [1, '1 day'],
  [59, '59 days'],
  [60, '2 months'],
  [365, '12 months'],
])('tells how long a certificate still runs: %i days are %j', (days, told) => {
  expect(tenureFormatter(days, texts)).toBe(told);
});

/**
 * The call itself went well, with status 200; the refusal lies in the code in its body.
 */
const refusal = (code: string) => new CallFailure(200, JSON.stringify({ code }));

// A null status means that there was no connection. A plain `Error` is no `CallFailure`, so it
// ends in the general words.
it.each([
  ['one with words', refusal('CLOSED'), /^The reason: .* your relationship manager will help you\.$/],
  ['want of a declaration', refusal('zjqvcheckFailed'), texts.Txt_Visibility],
  ['want of a code', refusal('CHALLENGE_OVER'), /^The reason: You haven't confirmed it/],
  ['one without words', refusal('4711'), /^Please try again later/],
  ['a broken line', new CallFailure(null, ''), texts.Err_Offline],
  ['a fault of the app', new Error(), /^Please try again later/],
])('says why nothing was ordered, for %s', (_, why, text) => {
  expect(refusalText(why, texts)).toMatch(text);
});

// A number is used as it is, "STANDARD" is looked up among the texts, and "NEW" has no text there,
// so no fee is told.
it.each([
  ['0.25', 'Once 0.25% of the amount'],
  ['STANDARD', 'Once 0.5% of the amount'],
  ['NEW', undefined],
])('tells the fee of an order for which the bank says %s', (serviceFeeRate, told) => {
  // A copy, so that the added rate doesn't reach the other tests.
  const market = { ...texts, Txt_ServiceFee_STANDARD: '0.5' };
  const facts = orderFacts({ serviceFeeRate }, market, { format: moneyFormat('HK') });
  expect(facts.find(({ label }) => label === texts.Txt_BuyCDConfirm_ServiceFee)?.value).toBe(told);
});
