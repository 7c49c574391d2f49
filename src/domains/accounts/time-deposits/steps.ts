/*
 * Ties the page ids and provider names of time deposits to constants, so that other code refers to
 * a page or provider without repeating its raw string. The map toBooking is keyed by outcome
 * codes, with plan beside them for the page of the plan.
 */
import { open, provider } from '#lumora/builders';

export const td = provider('TimeDeposit');
export const offers = provider('TimeDepositOffers');
export const review = provider('TimeDepositReview');
export const managed = provider('ManagedTimeDeposits');

export const start = open('lvq-pg-timedeposit-intro');
export const list = open('lvq-pg-managedeposit-list');
export const failure = open('lvq-pg-timedeposit-failed');

/** To the plan, by the choice of a relationship where there is one. */
export const toBooking = {
  NO_ACTIVE_ACCOUNT_ERROR: open('lvq-pg-timedeposit-no-active-account'),
  NO_CALL_DEPOSIT_ERROR: open('lvq-pg-timedeposit-no-call-deposit'),
  LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING_LIST: open('lvq-pg-timedeposit-relationship'),
  LUMORA_KTREFRESH_TIME_DEPOSIT_ERROR: open('lvq-pg-timedeposit-unavailable'),
  plan: open('lvq-pg-timedeposit-plan'),
} as const;
