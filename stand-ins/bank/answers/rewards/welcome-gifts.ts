/*
 * Shows how far a customer has come towards the welcome gift of his card, and the terms of it.
 * Progress is worked out from his spending on each request, so there is no record here of a gift
 * being earned or sent. An empty answer means that there is nothing to show.
 */
import type { Answer } from '#bank/calls';
import { addDays, type Day, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { notYours } from '#stand-ins/bank/books/books';
import { spentWith } from '#stand-ins/bank/books/spending';
import { giftOn, giftTerms, giftWith, spendingFor, termsPaper } from '#stand-ins/bank/books/welcome-gifts';
import { cardInUse } from '#stand-ins/bank/cards';
import { pdfOf } from '#stand-ins/bank/pdf';

/** From the day on which he has spent enough. */
const daysByPost = 14;

function giftFor(call: ServiceCall): Answer<'rewardsWelcome/getOffer'> {
  const card = cardInUse(call);
  const { gift: found, since } = giftOn(call.customer, card);
  if (!found) return {};
  const { code: id, gift, days } = found;
  const { books } = call.customer;
  const endDate = addDays(since, days);
  // What he buys later comes too late.
  const spentBy = (day: Day) => spentWith(books, card, since, undefined, day < endDate ? day : endDate);
  const spent = spentBy(today());
  const target = spendingFor(found, call.market);
  // The gift counts as sent once the target had been reached fourteen days ago. If the spending up
  // to 1 March was enough, the offer is gone on 15 March.
  const isSent = spentBy(addDays(today(), -daysByPost)).gte(target);
  // A gift that was missed goes on the day after the end date, not on that day itself. One that
  // was earned stays until its fourteen days are over, even past the end date.
  if (isSent || (endDate < today() && spent.lt(target))) return {};
  return {
    id,
    gift,
    endDate,
    currencyCode: card.currency,
    target: decimalText(target, card.currency),
    spent: decimalText(spent, card.currency),
  };
}

/** Whoever uses his new card well gets something for it. */
export const welcomeGifts: Answers = {
  ways: [{ group: 'Rewards', label: 'Welcome gift', key: 'LUMORA_WELCOMEGIFT', shows: 'Welcome gift' }],
  rules: {
    featureRules: { showWelcomeGiftOffer: true },
    texts: { postlogin: { welcomeGift: { Txt_Earned: 'It is yours. It comes by post in two weeks.' } } },
  },
  documents: { [termsPaper]: () => pdfOf('Terms for welcome gifts', giftTerms) },
  services: {
    'rewardsWelcome/getOffer': giftFor,
    'rewardsWelcome/getDetails': ({ body }) => {
      const found = giftWith(body.offerId);
      if (!found) throw notYours();
      return { offerTermsAndConditions: found.terms };
    },
  },
};
