/*
 * Checks the plain functions behind referring friends, with no test bed: the customer's type from
 * his profile, the role he is offered, and the text that he sends.
 */
import { expect, it } from 'vitest';
import { getCustomerType } from './customer-type';
import { getOfferRole, referralText } from './referrals';

/**
 * Makes one account for each statement type given; `cluster('3')` therefore has no account at all.
 */
const cluster = (catagoryCode: string, ...stmtTypes: readonly (string | undefined)[]) => ({
  catagoryCode,
  objAccountInfoTab: stmtTypes.map((stmtType, index) => ({ cloakedAccountNo: String(index), stmtType })),
});

// Category '4' holds cards and '3' loans. 'ov' and 'OV' both mark credit lines, so they add
// nothing beside cards, while an account without a type is a loan and gives 'USER_RETAIL'.
it.each([
  ['USER_NONE', undefined],
  ['USER_NONE', { accountClusters: [cluster('7', '')] }],
  ['USER_CREDIT', { isCardOnlyAcc: true, accountClusters: [cluster('1', '')] }],
  ['USER_QJV', { accountClusters: [cluster('4', ''), cluster('1', '')] }],
  ['USER_CREDIT', { accountClusters: [cluster('4', ''), cluster('3', 'ov', 'OV')] }],
  ['USER_RETAIL', { accountClusters: [cluster('3', 'OV', undefined)] }],
  ['USER_NONE', { accountClusters: [cluster('3')] }],
] as const)('tells %s by what a customer has', (type, profile) => {
  expect(getCustomerType(profile)).toBe(type);
});

// Without a segment only the customer's type counts, even against a current 'EMGM_CC'. The unknown
// 'GOLD' gives 'EMGM_OS', since a current 'EMGM_VG' is not kept.
it.each([
  ['EMGM_CC', '', 'USER_CREDIT', undefined],
  ['EMGM_OS', undefined, 'USER_RETAIL', 'EMGM_CC'],
  ['EMGM_OS', 'CARDS', 'USER_QJV', 'EMGM_OS'],
  ['EMGM_CC', 'LOAN', 'USER_QJV', 'EMGM_CC'],
  ['EMGM_ZJQ', 'PELLANDER', 'USER_RETAIL', 'EMGM_OS'],
  ['EMGM_OS', 'GOLD', 'USER_QJV', 'EMGM_VG'],
] as const)('offers %s to the segment "%s"', (role, segment, type, current) => {
  expect(getOfferRole(segment, type, current)).toBe(role);
});

it('puts words of the customer before an address that does not say who has sent it', () => {
  const words = { smsMessage: 'Look:', terms: 'Terms apply.' };
  expect(referralText('https://b', { isReferralCodeSupported: false }, words)).toBe(
    'Look:\n\nhttps://b\n\nTerms apply.',
  );
  expect(referralText('https://b', { isReferralCodeSupported: true }, words)).toBe(
    'https://b\n\nTerms apply.',
  );
});
