/*
 * Builds customers from clusters of accounts and checks which type their mix of cards, deposits,
 * loans and credit lines gives them.
 */
import { expect, it } from 'vitest';
import { customerTypeOf } from './customer-type';

const cards = { catagoryCode: '4', objAccountInfoTab: [{ cloakedAccountNo: 'a' }] };
const deposits = { catagoryCode: '1', objAccountInfoTab: [{ cloakedAccountNo: 'b' }] };
const loan = { catagoryCode: '3', objAccountInfoTab: [{ cloakedAccountNo: 'c' }] };
/**
 * Same category as the loan, so only the statement type can mark it as a credit line.
 */
const line = { catagoryCode: '3', objAccountInfoTab: [{ cloakedAccountNo: 'd', stmtType: 'OV' }] };

it.each([
  [[cards], 'CARDONLY'],
  [[cards, line], 'CARDONLY'],
  [[cards, deposits], 'QJV'],
  [[loan, line], 'RETAILONLY'],
  [[line], 'OVONLY'],
  [[{ ...line, catagoryCode: '4' }], 'OVONLY'],
  [[], undefined],
])('calls a customer with %j %s', (accountClusters, type) => {
  expect(customerTypeOf({ accountClusters })).toBe(type);
});
