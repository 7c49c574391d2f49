/*
 * Checks which account `DashboardVisit` names for a relationship, and for its funds, once `take`
 * has stored the list.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import type { FundRelationship } from '../shared/fund-records';
import { DashboardVisit } from './visit';

it('presumes no account for a fund of people who have several', () => {
  startApp();
  const visit = TestBed.inject(DashboardVisit);
  const [one, other] = [{ accountId: 'a' }, { accountId: 'b' }];
  // The second has two `once` accounts: `accountOf` still names the first, "a", while
  // `fundAccountOf` gives an empty string.
  visit.take([
    { relationshipId: '1', accounts: { once: [one], monthly: [] } },
    { relationshipId: '2', accounts: { once: [one, other], monthly: [] } },
  ] as unknown as FundRelationship[]);
  expect(['1', '2'].map((id) => [visit.accountOf(id), visit.fundAccountOf(id)])).toEqual([
    ['a', 'a'],
    ['a', ''],
  ]);
});
