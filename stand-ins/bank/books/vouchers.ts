/** What points buy: one catalogue for every page that shows it. */
import { addDays, today } from '#base/days';
import { put } from './coupons';
import type { Customer } from './customers';
import { takePoints } from './points';
import type { Account } from './records';

/**
 * The keys are the values that a voucher's kind may have, so a new kind has to be added here
 * before the catalogue can use it. The words become the category of the coupon that buyVouchers
 * puts.
 */
export const kindsOfVouchers = {
  dining: 'Eating out',
  leisure: 'Going out',
  shopping: 'Shopping',
  travel: 'Travelling',
} as const;

export interface Voucher {
  /**
   * Begins the promo code of each coupon bought: BAKERY is followed by a dash and the last four
   * characters of a new id.
   */
  readonly itemId: string;
  readonly kind: keyof typeof kindsOfVouchers;
  readonly merchantName: string;
  readonly offer: string;
  /**
   * The price of one voucher. buyVouchers multiplies it by the quantity.
   */
  readonly points: number;
  /** For which it can be used once it is bought. */
  readonly days: number;
  readonly terms: string;
}

/**
 * Ends the terms of the two restaurants. It has to stand above the catalogue, whose texts are put
 * together as soon as the module loads.
 */
const table = 'Please book a table, and say that you pay with a voucher.';

/** Those that most customers want come first. */
export const vouchersOnOffer: readonly Voucher[] = [
  {
    itemId: 'STARLIGHT',
    kind: 'leisure',
    merchantName: 'Starlight Cinema',
    offer: 'Two seats',
    points: 2400,
    days: 180,
    terms: 'For any film, on any day. Seats in the last row cost extra.',
  },
  {
    itemId: 'JUNIPER',
    kind: 'dining',
    merchantName: 'Juniper Coffee',
    offer: 'A month of coffee',
    points: 4500,
    days: 90,
    terms: 'One cup a day for 30 days. The month begins when you show the code.',
  },
  {
    itemId: 'SOLE',
    kind: 'dining',
    merchantName: 'Trattoria Sole',
    offer: 'Dinner for two',
    points: 9000,
    days: 180,
    terms: `Three courses and a bottle of water. ${table}`,
  },
  {
    itemId: 'SUMMIT',
    kind: 'shopping',
    merchantName: 'Summit Sports',
    offer: 'A pair of running shoes',
    points: 14_000,
    days: 365,
    terms: 'Any pair in the shop. What is reduced already is left out.',
  },
  {
    itemId: 'MIRAMAR',
    kind: 'travel',
    merchantName: 'Hotel Miramar',
    offer: 'A weekend',
    points: 60_000,
    days: 365,
    terms: 'Two nights for two, with breakfast. Please book four weeks ahead.',
  },
  {
    itemId: 'PAGEONE',
    kind: 'shopping',
    merchantName: 'Page One Books',
    offer: 'A book of your choice',
    points: 1800,
    days: 365,
    terms: 'Any paperback in the shop.',
  },
  {
    itemId: 'GRILL',
    kind: 'dining',
    merchantName: 'Harbour Grill',
    offer: 'Lunch for two',
    points: 5200,
    days: 120,
    terms: `On weekdays until three in the afternoon. ${table}`,
  },
  {
    itemId: 'BAKERY',
    kind: 'dining',
    merchantName: 'The Corner Bakery',
    offer: 'A box of pastries',
    points: 900,
    days: 60,
    terms: 'Six pieces, for as long as there are some.',
  },
  {
    itemId: 'SKYLINE',
    kind: 'travel',
    merchantName: 'Skyline Tours',
    offer: 'A day in the mountains',
    points: 7500,
    days: 240,
    terms: 'For one person. From April to October.',
  },
];

/** Each has a code of its own. Whoever asks for them has seen that the card has the points. Gives the reference. */
export function buyVouchers(customer: Customer, card: Account, voucher: Voucher, quantity: number): string {
  // The quantity should be a whole number from 1 on. With 0, no coupon would be put, yet
  // takePoints would still be called, for 0 points.
  const { itemId, kind, merchantName, offer, terms, points, days } = voucher;
  // One coupon a round, each with a newId of its own, so three boxes of pastries give three codes,
  // and each runs for 60 days from today.
  for (let bought = 0; bought < quantity; bought++)
    put(customer, {
      merchantName,
      category: kindsOfVouchers[kind],
      offer,
      terms,
      promoCode: `${itemId}-${customer.books.newId().slice(-4)}`,
      expiresOn: addDays(today(), days),
    });
  // One gives "Juniper Coffee, 1 voucher", two give "Juniper Coffee, 2 vouchers".
  const detail = `${merchantName}, ${quantity} voucher${quantity > 1 ? 's' : ''}`;
  // The points go in one booking, however many coupons there are: two months of coffee take 4500 *
  // 2 = 9000, and the one reference stands for both.
  return takePoints(card, points * quantity, offer, detail);
}
