/*
 * Checks which typed addresses `FundMail` accepts, and when it answers with an empty string.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { FundMail } from './fund-mail';

// The pattern allows no asterisk, no space, no empty part between dots, and no domain without a
// dot.
it.each([
  [true, 'robin.sample@mail.example.com'],
  [false, 'r***@example.com'],
  [false, 'robin..sample@example.com'],
  [false, 'robin@example'],
  [false, 'robin@example..com'],
  [false, 'robin sample@example.com'],
])('says %s to the address %s', (expected, address) => {
  expect(TestBed.inject(FundMail).addressIn(address) !== undefined).toBe(expected);
});

// An empty string leaves the address to the bank, while undefined refuses the input. The masked
// address passes when retyped because it is compared before the pattern is tried.
it.each([
  ['r***@example.com', '', ''],
  ['r***@example.com', 'r***@example.com', ''],
  ['r***@example.com', ' jordan@home.example ', 'jordan@home.example'],
  ['r***@example.com', 'jordan', undefined],
  // The bank has none to which it could send them.
  ['', '', undefined],
  [undefined, '', undefined],
  [undefined, 'jordan@home.example', 'jordan@home.example'],
])('with %s at the bank, sends what is for "%s" to "%s"', (maskedEmailId, typed, address) => {
  TestBed.inject(AppStore)._setCustomerProfile({ customerID: '7', maskedEmailId });
  expect(TestBed.inject(FundMail).addressIn(typed)).toBe(address);
});
