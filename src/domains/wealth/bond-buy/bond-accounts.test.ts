/*
 * Each row gives openedIn a reply with one status and no accounts, so a missing status yields
 * 'taken' rather than 'open'.
 */
import { expect, it } from 'vitest';
import type { Reply } from '#bank/calls';
import { openedIn } from './bond-accounts';

it.each([
  ['BOOKED', 'open'],
  ['PENDING', 'waits'],
  ['FAILED', 'refused'],
  [undefined, 'taken'],
])('takes an application that is %s for an account that is %j', (applicationStatus, state) => {
  const reply = { applicationStatus } as Reply<'ebonds/eBondsAccountOpening'>;
  expect(openedIn(reply).state).toBe(state);
});
