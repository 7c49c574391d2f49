/*
 * Follows a link's choice to the account with which a room begins. The choice is made first, and
 * accountIn then reads it.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { AppStore } from '#core/stores/app-store';
import { ChosenInvestor } from './chosen-investor';

/**
 * Two accounts have the same owners, so naming the owners gives the first of these, while naming
 * the account gives exactly that one.
 */
const owners = { own: 'him', theirs: 'both', other: 'both' };
const accounts = Object.keys(owners).map((accountId) => ({ accountId }));

it.each([
  ['nothing', {}, 'own'],
  ['those with whom he invests', { relationshipId: 'both' }, 'theirs'],
  ['an account', { accountId: 'other' }, 'other'],
  ['an account that this room has not', { accountId: 'elsewhere' }, 'own'],
])('begins with the right account after a link that names %s', (_, link, begins) => {
  startApp();
  const objAccountInfoTab = Object.entries(owners).map(([cloakedAccountNo, cloakedRelNo]) => ({
    cloakedAccountNo,
    cloakedRelNo,
  }));
  // The accounts passed in don't say whose they are, so their owners must be found in this
  // profile.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '2', objAccountInfoTab }],
  });
  const investor = TestBed.inject(ChosenInvestor);
  investor.choose(link);
  expect(investor.accountIn(accounts)?.accountId).toBe(begins);
});
