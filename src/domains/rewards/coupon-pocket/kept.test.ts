import { expect, it } from 'vitest';
import { sectionOf } from './kept';

it.each([
  ['2027-01-20', '2027-01-21', 'N', 'expired'],
  ['2027-01-20', '2027-01-22', 'N', 'expiring'],
  ['2027-01-20', '2027-01-28', 'N', 'expiring'],
  ['2027-01-20', '2027-01-29', 'N', 'recentlyAwarded'],
  ['2027-01-15', '2027-01-29', 'N', 'current'],
  ['2027-01-20', '2027-01-21', 'Y', 'used'],
] as const)('awarded on %s, good until %s, used: %s. It is %s', (awardedOn, expiresOn, isUsed, section) => {
  const one = { id: '', kind: 'Coupon', merchantName: '', offer: '', terms: '', promoCode: '' } as const;
  expect(sectionOf({ ...one, awardedOn, expiresOn, isUsed }, '2027-01-22')).toBe(section);
});
