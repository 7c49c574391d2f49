/*
 * Checks the membership numbers at the edges of their permitted length, and the joining of
 * partners with the numbers kept on a card.
 */
import { expect, it } from 'vitest';
import { faultIn, type Partner, withNumbers } from './partners';

const partner = {
  affinityPartnerId: 'LKS',
  minLength_membership: 8,
  maxLength_membership: 10,
} as Partner;

it.each([
  ['', 'length'],
  ['LC12-45', 'length'],
  ['LC123456', undefined],
  ['LC12345678', undefined],
  ['LC123456789', 'length'],
  ['LC-123456', 'characters'],
])('finds in the membership number "%s" this fault: %s', (number, fault) => {
  // "LC12-45" has 7 characters and a hyphen, and the length is reported first; "LC-123456" has 9,
  // so only the hyphen counts.
  expect(faultIn(number, partner)).toBe(fault);
});

it('knows the numbers that the customer has kept, and passes over unknown partners', () => {
  const partnerList = [
    { partnerCode: 'GONE', partnerCustomerId: '1' },
    { partnerCode: 'LKS', partnerCustomerId: '2' },
  ];
  expect(withNumbers([partner], { partnerList })).toEqual([{ ...partner, partnerCustomerId: '2' }]);
  // A card without a partnerList leaves the partners as they were.
  expect(withNumbers([partner], {})).toEqual([partner]);
});
