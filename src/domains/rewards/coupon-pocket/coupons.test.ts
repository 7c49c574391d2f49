/*
 * Checks the borders of sectionOf, with 22 January 2027 as today: a coupon still counts on its
 * last day, and seven days left are no longer few.
 */
import { expect, it } from 'vitest';
import { sectionOf } from './coupons';

it.each([
  ['2027-01-20', '2027-01-21', 'expired'],
  ['2027-01-20', '2027-01-22', 'expiring'],
  ['2027-01-20', '2027-01-28', 'expiring'],
  ['2027-01-20', '2027-01-29', 'recentlyAwarded'],
  ['2027-01-15', '2027-01-29', 'current'],
])('awarded on %s and good until %s: %s', (awardedOn, expiresOn, section) => {
  const coupon = { merchantName: '', offer: '', promoCode: '', awardedOn, expiresOn };
  expect(sectionOf(coupon, '2027-01-22')).toBe(section);
});
