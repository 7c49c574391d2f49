/** What shops offer to those who pay with the bank's credit cards, which cards have taken it, and what they get back. */
import type Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { atPricesOf, rounded, sum } from './amounts';
import type { Books } from './books';
import { fromFirstDay } from './first-day';
import type { Account } from './records';
import { spentWith } from './spending';
import { closing } from './statement-days';

export interface CardOffer {
  readonly offerCode: string;
  readonly merchant: string;
  readonly deal: string;
  readonly terms: string;
  readonly category: string;
  /** By a code that the shop scans, by paying with the card, or by whoever has enrolled. */
  readonly redeemedBy: 'code' | 'card' | 'enrolment';
  readonly hasPass?: boolean;
  /** For which the offer still held when the bank started. */
  readonly days: number;
  readonly phone?: string;
  /** Only cards that have earned so many points have it. */
  readonly fromPoints?: number;
  /** Of an enrolment: what has to be spent there for it, where prices are those of the first market. */
  readonly spending?: number;
  /** Of an enrolment: what comes back then of all that was spent. */
  readonly percent?: number;
  /** Days since which the customers' cards had been enrolled when the bank started. */
  readonly enrolledFor?: number;
}

export const cardOffers: readonly CardOffer[] = [
  {
    offerCode: 'SOLE20',
    merchant: 'Trattoria Sole',
    deal: '20% off dinner for two',
    terms: 'From Mondays to Thursdays, drinks not included. The code is good for one evening.',
    category: 'Eating out',
    redeemedBy: 'code',
    hasPass: true,
    days: 24,
    phone: '+1 (555) 0142-77',
  },
  {
    offerCode: 'JUNI10',
    merchant: 'Juniper Coffee',
    deal: 'Every tenth cup is free',
    terms: 'Pay with this card: the price of the tenth cup comes back to it.',
    category: 'Eating out',
    redeemedBy: 'card',
    days: 60,
    phone: '+1 (555) 0142-18',
  },
  {
    offerCode: 'STAR241',
    merchant: 'Starlight Cinema',
    deal: 'Two seats for the price of one',
    terms: 'For all films on Wednesdays. Show the code at the box office.',
    category: 'Going out',
    redeemedBy: 'code',
    days: 12,
    phone: '+1 (555) 0142-40',
  },
  {
    offerCode: 'SUMM15',
    merchant: 'Summit Sports',
    deal: '15% back on running shoes',
    terms: 'Enrol once, then pay with your card. The money comes with your next statement.',
    category: 'Shopping',
    redeemedBy: 'enrolment',
    days: 45,
    spending: 1500,
    percent: 15,
  },
  {
    offerCode: 'GROCER5',
    merchant: 'Corner Grocer',
    deal: '5% back on groceries',
    terms: 'Enrol once, then pay with your card. The money comes with your next statement.',
    category: 'Shopping',
    redeemedBy: 'enrolment',
    days: 41,
    spending: 6000,
    percent: 5,
    enrolledFor: 20,
  },
  {
    offerCode: 'LANTERN10',
    merchant: 'Paper Lantern Books',
    deal: '10% back on books',
    terms: 'Enrol once, then pay with your card. The money comes with your next statement.',
    category: 'Shopping',
    redeemedBy: 'enrolment',
    days: 25,
    spending: 1000,
    percent: 10,
    enrolledFor: 30,
  },
  {
    offerCode: 'MIRA3',
    merchant: 'Hotel Miramar',
    deal: 'Three nights for two',
    terms: "Book by telephone or on the hotel's site, and pay with this card.",
    category: 'Travelling',
    redeemedBy: 'card',
    days: 90,
    phone: '+1 (555) 0142-93',
    fromPoints: 10_000,
  },
];

/** The days on which a card has taken offers, by their codes. */
export const taken = remember((_: Account) => new Map<string, Day>());

/** What customers had taken before, with the cards that they have when the bank starts. */
export function takeEarlier(books: Books): void {
  for (const card of books.accounts('card').filter(({ points }) => points > 0))
    for (const { offerCode, enrolledFor } of cardOffers)
      if (enrolledFor) taken(card).set(offerCode, fromFirstDay(-enrolledFor));
}

/** Those that have not ended. What a card has taken stays on it, also when its points are spent. */
export const offersOn = (card: Account): readonly CardOffer[] =>
  cardOffers.filter(
    ({ offerCode, fromPoints = 0, days }) =>
      fromFirstDay(days) >= today() && (card.points >= fromPoints || taken(card).has(offerCode)),
  );

/** By the codes of the offers. */
const backSoFar = remember((_: Account) => new Map<string, Big>());

/** With each statement that has closed since that day. Enough may have been spent with several cards together. */
export function payBack(books: Books, market: Market, from: Day): void {
  const days: Day[] = [];
  while (closing(days.length) >= from) days.push(closing(days.length));
  for (const date of days.reverse())
    for (const { offerCode, merchant, deal, days: open, spending, percent = 0 } of cardOffers) {
      const last = fromFirstDay(open);
      const spent = books.accounts('card').flatMap((card) => {
        const since = taken(card).get(offerCode);
        if (!spending || !since) return [];
        return [{ card, amount: spentWith(books, card, since, merchant, date < last ? date : last) }];
      });
      if (!spending || sum(spent.map(({ amount }) => amount)).lt(atPricesOf(market, spending))) continue;
      for (const { card, amount } of spent) {
        const back = rounded(amount.times(percent).div(100), card.currency);
        const due = back.minus(backSoFar(card).get(offerCode) ?? 0);
        if (due.lte(0)) continue;
        books.post({ from: merchant, to: card, amount: due, description: deal, date });
        backSoFar(card).set(offerCode, back);
      }
    }
}
