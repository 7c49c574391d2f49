/*
 * Checks where a reviewed order leads under different rules, and which texts pass as an email
 * address.
 */
import { expect, it } from 'vitest';
import type { ReviewedPurchase } from '../shared/fund-records';
import { isEmailAddress, stepAfter } from './purchase';
import { steps } from './road';

it.each([
  [{}, steps.review],
  [{ ifSupportConcentrationCheck: true }, steps.concentration],
  [{ ifSupportConcentrationCheck: true, showXQBConcentrationCheckScreen: true }, steps.concentrationSummary],
])('warns of much in one place under %j at %s', (rules, expected) => {
  // `stepAfter` reads only these two lists of the review and their lengths, so an empty object
  // will do as a finding.
  const checks = (once: readonly object[]) =>
    ({ concentrationCheckResult: { once, monthly: [] } }) as unknown as ReviewedPurchase;
  const order = { reviewStep: steps.review };
  expect(stepAfter(checks([{}]), order, rules)).toBe(expected);
  expect(stepAfter(checks([]), order, rules)).toBe(steps.review);
});

// Asterisks pass, so a masked address is valid; a one-letter ending is not.
it.each([
  ['d***@example.com', true],
  ['"a b"@example.com', true],
  ['me@[10.0.0.1]', true],
  ['me@example.c', false],
  ['me@example', false],
  ['me you@example.com', false],
])('takes %s for an address: %s', (text, expected) => {
  expect(isEmailAddress(text)).toBe(expected);
});
