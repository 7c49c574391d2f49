/*
 * Checks that AutoNavigationService hands out a place once, and only to its own tab.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AutoNavigationService, type Place } from './auto-navigation-service';

const sofa: Place = { tab: 'transactions', transactionId: 'sofa' };

it('has the customer find once what he has left, but from some roads only if he goes back', () => {
  const navigation = TestBed.inject(AutoNavigationService);
  const find = () => navigation.take('transactions');
  navigation.leave(sofa);
  expect([navigation.take('statements'), find(), find()]).toEqual([undefined, sofa, undefined]);
  navigation.leave(sofa, false);
  // Until goBack the `tab` getter gives undefined, so this take finds nothing and leaves the place
  // stored.
  expect(find()).toBeUndefined();
  navigation.goBack();
  expect(find()).toEqual(sofa);
});
