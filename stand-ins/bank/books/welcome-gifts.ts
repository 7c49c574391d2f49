/** What new cards bring to whoever uses them well. */
import type Big from 'big.js';
import type { Day } from '#base/days';
import type { Market } from '../markets';
import { atPricesOf } from './amounts';
import { applicationsOf } from './applications';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import type { Account } from './records';

interface Gift {
  /** Whoever applies for the card names it. */
  readonly code: string;
  readonly gift: string;
  /** In which he has to spend so much. */
  readonly days: number;
  readonly spending: number;
  /** Words, or the address of a paper. */
  readonly terms: string;
}

export const termsPaper = '/public/welcome-gift-terms.pdf';

export const giftTerms = [
  'Purchases in shops and online count, from the day on which you got the card.',
  'Cash, fees and instalments do not count.',
  'We post the gift to you two weeks after you have spent enough.',
];

/** By the card's name. */
const gifts: Readonly<Record<string, Gift>> = {
  'Platinum Card': {
    code: 'WELCOME-PLATINUM',
    gift: 'A suitcase for the cabin',
    days: 60,
    spending: 40_000,
    terms: termsPaper,
  },
  'Cashback Card': {
    code: 'WELCOME-CASHBACK',
    gift: 'A basket for your picnics',
    days: 60,
    spending: 3000,
    terms: giftTerms.join(' '),
  },
  'Voyager Card': {
    code: 'WELCOME-VOYAGER',
    gift: 'Headphones for the journey',
    days: 90,
    spending: 50_000,
    terms: termsPaper,
  },
};

export const giftWith = (code: unknown): Gift | undefined =>
  Object.values(gifts).find((gift) => gift.code === code);

export const giftOf = (cardName: string): Gift | undefined =>
  Object.hasOwn(gifts, cardName) ? gifts[cardName] : undefined;

export const spendingFor = ({ spending }: Gift, market: Market): Big => atPricesOf(market, spending);

/** For how long the customers had had their cards when the books began. */
const daysBefore = 35;

/** The card's gift, and the day from which on purchases count. Who has applied for the card here has named it. */
export function giftOn(customer: Customer, card: Account): { readonly gift?: Gift; readonly since: Day } {
  const application = applicationsOf(customer).find(
    ({ kind, account }) => kind === 'card' && account === card,
  );
  return application
    ? { gift: giftWith(application.giftCode), since: application.startedOn }
    : { gift: giftOf(card.name), since: fromFirstDay(-daysBefore) };
}
