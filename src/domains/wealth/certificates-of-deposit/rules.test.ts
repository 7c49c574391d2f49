import { expect, it } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { tenureFormatter } from './facts';
import { obstaclesFor } from './investor';
import { refusalText } from './refusals';
import content from './texts/certificates-of-deposit.en.json';

it.each([
  [-3, 'Matured'],
  [0, 'Matured'],
  [1, '1 day'],
  [59, '59 days'],
  [60, '2 months'],
  [365, '12 months'],
])('tells how long a certificate still runs: %i days are %j', (days, told) => {
  expect(tenureFormatter(days, content.facts)).toBe(told);
});

it.each([
  [{ riskRating: '3', knowsBonds: true }, []],
  [{ riskRating: '2', knowsBonds: false }, ['risk', 'knowledge']],
  [{ riskRating: undefined, knowsBonds: true }, ['profile']],
])('finds what keeps an investor from a certificate of risk 3: %j', (investor, obstacles) => {
  expect(obstaclesFor({ productRiskRating: '3' }, investor)).toEqual(obstacles);
});

const refusal = (code: string) => new CallFailure(200, JSON.stringify({ code }));
const words = content.refusal;

it.each([
  ['one with words', refusal('CLOSED'), `${words.Reasons.CLOSED} ${words.Txt_RelationshipManager}`],
  ['want of a declaration', refusal('zjqvcheckFailed'), words.Txt_Visibility],
  ['one without words', refusal('4711'), words.Txt_Generic],
  ['a broken line', new CallFailure(null, ''), words.Err_Offline],
  ['a fault of the app', new Error(), words.Txt_Generic],
])('says why nothing was ordered, for %s', (_, why, text) => {
  expect(refusalText(why, words)).toBe(text);
});
