/** What shops and sites offer all customers of the bank for a while. */
import { today } from '#base/days';
import { fromFirstDay } from './first-day';

/**
 * An offer ends by a count of days and not by a date, so all of them move along with the bank's
 * first day. The last day still counts: with 12 days, it is current on day 12 and gone on day 13.
 */
export interface SpecialOffer {
  readonly code: string;
  /** The kind of shop, as in `shopKinds`. */
  readonly kind: keyof typeof shopKinds;
  /**
   * The name is also a key: `shopOf` finds the address by its exact spelling, and `merchantIdOf`
   * makes the id from it, as "OAK-PINE" from "Oak & Pine". Another spelling here changes the id
   * and loses the shop.
   */
  readonly merchant: string;
  readonly deal: string;
  /**
   * Only words for the customer: `currentOffers` looks at the days alone, so an offer for Mondays
   * is listed all week.
   */
  readonly terms: string;
  /** For which it still held when the bank started. */
  readonly days: number;
  /**
   * Missing where the offer holds in the shop only. The inner code is what the customer enters on
   * the site, not the code of the offer, and it is missing where the site asks for none, as with
   * Skyline Tours.
   */
  readonly site?: { readonly address: string; readonly code?: string };
}

/**
 * The keys are the type of an offer's `kind`, so a kind has to be added here before an offer can
 * use it. Several kinds share a group by the same text: cafés and restaurants are both "Dining".
 */
export const shopKinds = {
  CAFE: { name: 'Cafés', group: 'Dining' },
  RESTAURANT: { name: 'Restaurants', group: 'Dining' },
  BOOKS: { name: 'Books', group: 'Shopping' },
  HOME: { name: 'Home and garden', group: 'Shopping' },
  SPORT: { name: 'Sports', group: 'Shopping' },
  HOTEL: { name: 'Hotels', group: 'Travel' },
  TRIP: { name: 'Trips', group: 'Travel' },
  CINEMA: { name: 'Cinemas', group: 'Leisure' },
} as const;

/** By which the phone knows a shop, too. */
export const merchantIdOf = (merchant: string): string => merchant.toUpperCase().replace(/[^A-Z]+/g, '-');

const withCard = 'Pay with any card of the bank.';

/**
 * `currentOffers` keeps this order. One offer alone has to have the fewest days, or the test that
 * counts them after the shortest has ended fails.
 */
export const specialOffers: readonly SpecialOffer[] = [
  {
    code: 'JUNIPER-CUP',
    kind: 'CAFE',
    merchant: 'Juniper Coffee',
    deal: 'The second cup for half the price',
    terms: `${withCard} The cheaper cup counts as the second.`,
    days: 33,
  },
  {
    code: 'SOLE-DESSERT',
    kind: 'RESTAURANT',
    merchant: 'Trattoria Sole',
    deal: 'A free dessert with each main course',
    terms: `${withCard} From Sundays to Thursdays.`,
    days: 19,
  },
  {
    code: 'GRILL-LUNCH',
    kind: 'RESTAURANT',
    merchant: 'Harbour Grill',
    deal: '15% off lunch on weekdays',
    terms: `${withCard} For tables of up to six.`,
    days: 47,
  },
  {
    code: 'GREEN-BOWLS',
    kind: 'RESTAURANT',
    merchant: 'Green Bowl',
    deal: 'Two salads for the price of one',
    terms: `${withCard} On Mondays in the shop, and on any day online.`,
    days: 26,
    site: { address: 'https://greenbowl.example/order', code: 'BOWL2' },
  },
  {
    code: 'CORNER-ROLLS',
    kind: 'CAFE',
    merchant: 'The Corner Bakery',
    deal: 'Six rolls for the price of five',
    terms: withCard,
    days: 61,
  },
  {
    code: 'OWL-EVENING',
    kind: 'CAFE',
    merchant: 'Night Owl Tea House',
    deal: '10% off after eight in the evening',
    terms: withCard,
    days: 40,
  },
  {
    code: 'PAGE-THREE',
    kind: 'BOOKS',
    merchant: 'Page One Books',
    deal: 'Three paperbacks for the price of two',
    terms: `${withCard} The cheapest is free.`,
    days: 54,
    site: { address: 'https://pageone.example/', code: 'THREE4TWO' },
  },
  {
    code: 'OAK-CHAIRS',
    kind: 'HOME',
    merchant: 'Oak & Pine',
    deal: '10% off tables and chairs',
    terms: `${withCard} Delivery is not included.`,
    days: 12,
  },
  {
    code: 'SUMMIT-SOCKS',
    kind: 'SPORT',
    merchant: 'Summit Sports',
    deal: 'Free socks with each pair of shoes',
    terms: withCard,
    days: 30,
  },
  {
    code: 'MIRAMAR-MORNING',
    kind: 'HOTEL',
    merchant: 'Hotel Miramar',
    deal: 'Breakfast included',
    terms: `${withCard} For stays of two nights and more.`,
    days: 88,
    site: { address: 'https://miramar.example/stay', code: 'MORNING' },
  },
  {
    code: 'SKYLINE-CITY',
    kind: 'TRIP',
    merchant: 'Skyline Tours',
    deal: '5% off city trips',
    terms: `${withCard} The price falls when you pay.`,
    days: 70,
    site: { address: 'https://skyline.example/' },
  },
];

/** Those that have not ended. */
export const currentOffers = (): readonly SpecialOffer[] =>
  specialOffers.filter(({ days }) => fromFirstDay(days) >= today());
