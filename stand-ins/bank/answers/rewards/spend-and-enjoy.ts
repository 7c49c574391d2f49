/*
 * Runs the offers that reward spending at a shop. Unlocking one writes today's date under its code
 * into the `taken` map of every card in use that has the offer. Listing reads these dates back and
 * adds up what each card has spent there since. The state of an offer is therefore worked out on
 * each request and stored nowhere.
 */
import type { Answer } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { atPricesOf, decimalText, sum } from '#stand-ins/bank/books/amounts';
import { type CardOffer, cardOffers, offersOn, taken } from '#stand-ins/bank/books/card-offers';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { spentWith } from '#stand-ins/bank/books/spending';
import { cardsInUse } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * `includes` compares objects by identity, so `offersOn` has to give the very entries of
 * `cardOffers`, not copies.
 */
const cardsWith = (call: Call, offer: CardOffer) =>
  cardsInUse(call).filter((card) => offersOn(card).includes(offer));

/** Whichever of his cards has been enrolled counts. */
function offersTo(call: Call): Answer<'rewardsSpendAndGet/getOffers'>['offers'] {
  const { customer, market } = call;
  const { currency } = market;
  return cardOffers.flatMap((offer) => {
    const { offerCode: id, merchant, deal, terms, days, spending } = offer;
    const cards = cardsWith(call, offer);
    // An offer without a spending target, or one on none of his cards in use, is left out.
    if (!spending || cards.length === 0) return [];
    const spentByCard = cards.flatMap((card) => {
      const since = taken(card).get(id);
      // A card without the offer unlocked adds no entry, not even a zero. An empty list thus means
      // that it is unlocked nowhere.
      return since ? [spentWith(customer.books, card, since, merchant)] : [];
    });
    const target = atPricesOf(market, spending);
    const spent = sum(spentByCard);
    // With a target of 200, no entry means "available", 0 or 150 spent "ongoing", and exactly 200
    // "completed".
    const type = spentByCard.length === 0 ? 'available' : spent.gte(target) ? 'completed' : 'ongoing';
    return [
      {
        id,
        type,
        merchantName: merchant,
        title: deal,
        terms,
        validTo: fromFirstDay(days),
        currencyCode: currency,
        target: decimalText(target, currency),
        spent: decimalText(spent, currency),
      },
    ];
  });
}

function unlock(call: Call, code: unknown): void {
  const offer = cardOffers.find(({ offerCode }) => offerCode === code);
  // Unknown codes and offers without a spending target end up without cards, and so in the same
  // refusal.
  const cards = offer?.spending ? cardsWith(call, offer) : [];
  if (!offer || cards.length === 0) throw new Refusal('NO_SUCH_OFFER', 'The shop has ended this offer.');
  // Unlocking again would overwrite the date, and what was spent before it would no longer count.
  if (cards.some((card) => taken(card).has(offer.offerCode)))
    throw new Refusal('UNLOCKED_ALREADY', 'You have unlocked this offer already.');
  cards.forEach((card) => taken(card).set(offer.offerCode, today()));
}

/** Shops give something back to whoever has spent enough there with his cards. */
export const spendAndEnjoy: Answers = {
  ways: [
    { group: 'Rewards', label: 'Spend and enjoy', key: 'LUMORA_SPENDANDENJOY', shows: 'Spend and enjoy' },
  ],
  services: {
    'rewardsSpendAndGet/getOffers': (call) => ({ offers: offersTo(call) }),
    'rewardsSpendAndGet/unlock': (call) => {
      unlock(call, call.body.id);
      return { saveOfferStatus: { type: 'SUCCESS' } };
    },
  },
};
