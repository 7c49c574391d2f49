/*
 * Checks how the bank's entries are read, placed in sections, ordered and split by kind. Wherever
 * a day matters, today is 22 January 2027. Some tests build entries by hand, others send raw ones
 * through keptIn, so that the reading of dates and of the bank's yes and no is covered as well.
 */
import { expect, it } from 'vitest';
import { carouselItems } from '#business/api/rewards-api';
import { isTold, type Kept, keptIn, ofKind, sectionOf, sorted } from './kept';

/**
 * The type leaves out the days and isUsed, so each test has to give them itself.
 */
const one: Omit<Kept, 'awardedOn' | 'expiresOn' | 'isUsed'> = {
  id: '',
  kind: 'Coupon',
  merchantName: '',
  category: '',
  offer: '',
  terms: '',
  promoCode: '',
};

it.each([
  ['2027-01-20', '2027-01-21', 'N', 'expired'],
  ['2027-01-20', '2027-01-22', 'N', 'expiring'],
  ['2027-01-20', '2027-01-28', 'N', 'expiring'],
  ['2027-01-20', '2027-01-29', 'N', 'recentlyAwarded'],
  ['2027-01-15', '2027-01-29', 'N', 'current'],
  ['2027-01-20', '2027-01-21', 'Y', 'used'],
] as const)('awarded on %s, good until %s, used: %s. It is %s', (awardedOn, expiresOn, isUsed, section) => {
  expect(sectionOf({ ...one, awardedOn, expiresOn, isUsed }, '2027-01-22')).toBe(section);
});

// Juniper ended on 21 January and stands last under each rule. By Latest, Sole leads because it
// was awarded two days ago, Ada twenty; by EndingSoon, Ada's 30 January comes before Sole's 20
// February.
it.each([
  ['Latest', ['Sole', 'Ada', 'Juniper']],
  ['EndingSoon', ['Ada', 'Sole', 'Juniper']],
  ['Merchant', ['Ada', 'Sole', 'Juniper']],
] as const)('sorted by %s, what is of use stands first', (rule, names) => {
  const kept = (merchantName: string, awardedOn: string, expiresOn: string): Kept => ({
    ...one,
    merchantName,
    awardedOn,
    expiresOn,
    isUsed: 'N',
  });
  const all = [
    kept('Juniper', '2027-01-20', '2027-01-21'),
    kept('Ada', '2027-01-02', '2027-01-30'),
    kept('Sole', '2027-01-20', '2027-02-20'),
  ];
  expect(sorted(all, rule, '2027-01-22').map(({ one: { merchantName } }) => merchantName)).toEqual(names);
});

// Without a last day, an entry neither expires nor is about to.
it.each([
  ['21/01/2027', 'expired'],
  ['22 Jan 2027', 'expiring'],
  ['', 'current'],
])('knows how long something is good that ends on "%s"', (expiresOn, section) => {
  const kept = keptIn({ carousels: [{ carouselItems: carouselItems({ offer: 'Cake', expiresOn }) }] });
  expect(kept.map((one) => sectionOf(one, '2027-01-22'))).toEqual([section]);
});

// A word that isn't known as a yes leaves the coupon usable.
it.each([
  ['Y', 'used'],
  ['true', 'used'],
  ['1', 'used'],
  ['false', 'current'],
  ['?', 'current'],
])('knows what was used by the bank\'s "%s"', (isUsed, section) => {
  const kept = keptIn({ carousels: [{ carouselItems: carouselItems({ offer: 'Cake', isUsed }) }] });
  expect(kept.map((one) => sectionOf(one, '2027-01-22'))).toEqual([section]);
});

// An empty list is an answer, a missing one isn't. Blank entries alone tell nothing, but one
// usable entry beside them is enough.
it.each([
  [{}, false],
  [{ carousels: [{}] }, false],
  [{ carousels: [{ carouselItems: [{}] }] }, false],
  [{ carousels: [{ carouselItems: [...carouselItems({ promoCode: 'CAKE' }), {}] }] }, true],
  [{ carousels: [] }, true],
  [{ carousels: [{ carouselItems: [] }] }, true],
])('knows whether %j says what the customer has', (vouchers, isKnown) => {
  expect(isTold(vouchers)).toBe(isKnown);
});

// The entry of unknown kind is counted on both sides.
it('says that there is no voucher only where the bank says of each thing that it is a coupon', () => {
  const kept = [
    { ...one, id: 'cake' },
    { ...one, id: 'unknown', kind: undefined },
  ].map((each) => ({ ...each, awardedOn: undefined, expiresOn: undefined, isUsed: undefined }));
  expect(ofKind('Voucher', kept).map(({ id }) => id)).toEqual(['unknown']);
  expect(ofKind('Coupon', kept)).toHaveLength(2);
});
