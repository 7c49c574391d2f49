/*
 * Checks which obstacle is found first for a customer, and which failure codes count as a verdict
 * on suitability.
 */
import { expect, it } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { obstacleOf, resultIn } from './suitability';

// The first row can still order monthly, yet is stopped: only `once` counts. Ratings 1 and 2 lie
// on either side of the lowest one allowed.
it.each([
  [{ canOrder: { once: false, monthly: true }, riskRating: '4', knowsFunds: true }, 'NO_ORDERS'],
  [{ hasProfile: false, knowsFunds: true }, 'NO_RISK_PROFILE'],
  [{ riskRating: '1', knowsFunds: true }, 'P2PCheckFailed'],
  [{ riskRating: '2', knowsFunds: false }, 'K&ECheckFailed'],
  [{ riskRating: '2', knowsFunds: true }, undefined],
])('finds what stands against a portfolio for %j', (relationship, obstacle) => {
  // Spread first, so a row overrides it.
  const able = { canOrder: { once: true, monthly: true }, hasProfile: true };
  expect(obstacleOf({ ...able, ...relationship })).toBe(obstacle);
});

// `BUSY` lacks the ending `CheckFailed`, so it gives nothing.
it.each([
  ['P2PCheckFailed', true, 'P2PCheckFailed'],
  ['AgeCheckFailed', false, 'TenorCheckFailed'],
  ['AgeCheckFailed', true, undefined],
  ['BUSY', false, undefined],
])('tells from "%s" whether no portfolio suits the customer (digital wealth: %s)', (code, isKrq, result) => {
  const failure = new CallFailure(200, JSON.stringify({ rs: { errorData: { code } } }));
  expect(resultIn(failure, isKrq)).toBe(result);
});
