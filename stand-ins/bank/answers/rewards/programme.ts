/*
 * Shows what the points of a customer's cards add up to, what they last earned and paid for, and
 * which vouchers they could buy. The summary comes first and hands out the id that the request for
 * vouchers has to bring back.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { notYours, sidesOf } from '#stand-ins/bank/books/books';
import { expiringOn, pointsOf, redemptions } from '#stand-ins/bank/books/points';
import { kindsOfVouchers, vouchersOnOffer } from '#stand-ins/bank/books/vouchers';
import { Refusal } from '#stand-ins/bank/refusal';

/** In the programme. */
const idOf = (number: string) => `DR${number}`;

function summary({ customer, market }: FormCall) {
  const { books, number } = customer;
  // Miles are no points. Those of a lost card wait for the next one.
  const cards = books.accounts('card').filter(({ earns }) => earns !== 'MILES');
  if (cards.length === 0) throw new Refusal('NO_POINTS', 'None of your cards earns points.');
  const points = cards.reduce((all, card) => all + card.points, 0);
  // Cards with nothing to expire are dropped, so the first one left can give the day for the sum.
  // If none is left, expiring is undefined.
  const expiring = cards.map(expiringOn).filter((one) => one.points > 0);
  const postings = cards.flatMap(sidesOf).flatMap((side) => books.postings(side));
  const earned = postings.map((posting) => ({
    description: posting.counterpart,
    day: posting.date,
    points: pointsOf(posting, market).toFixed(),
  }));
  // Points taken become negative: 500 shows as '-500'. The sort further on is stable, so on one
  // day redemptions stand before earnings, and those further back in a card's list come first.
  const spent = cards
    .flatMap((card) => redemptions(card).toReversed())
    .map(({ description, day, points: taken }) => ({ description, day, points: String(-taken) }));
  // Entries of '0' go before the cut to ten, so purchases that earn nothing do not push out
  // others.
  return {
    dravoUuid: idOf(number),
    points: String(points),
    // All on one day.
    expiring: expiring[0] && {
      points: String(expiring.reduce((all, one) => all + one.points, 0)),
      day: expiring[0].day,
    },
    ledger: [...spent, ...earned]
      .filter((one) => one.points !== '0')
      .sort((one, other) => other.day.localeCompare(one.day))
      .slice(0, 10),
  };
}

/**
 * Built once on loading and the same for each customer. A kind without vouchers still appears,
 * with an empty list.
 */
const categories = Object.entries(kindsOfVouchers).map(([key, name]) => ({
  name,
  rewards: vouchersOnOffer
    .filter(({ kind }) => kind === key)
    .map(({ offer, merchantName, points }) => ({
      name: `${offer} at ${merchantName}`,
      points: String(points),
    })),
}));

/**
 * The id must be the customer's own, as summary made it: number 123 needs 'DR123'.
 */
function lifestyle({ customer, fields }: FormCall) {
  if (fields['dravoUuid'] !== idOf(customer.number)) throw notYours();
  return { categories };
}

/** What the points of the cards are worth. */
export const programme: Answers = {
  ways: [
    { group: 'Rewards', label: 'Your rewards', key: 'DravoRewards', isLegacy: true, shows: 'Your rewards' },
  ],
  forms: {
    'DravoRewards/ktro_common_noForm': { '': summary },
    'DravoRewards/ktro_dravo_lifestyletabselection': { lifeStyleCategories: lifestyle },
  },
  pages: { DravoRewards: { action: 'DRV/rewards/flow.action' } },
};
