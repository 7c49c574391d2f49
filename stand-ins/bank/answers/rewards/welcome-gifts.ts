import type { WelcomeOffer } from '#domains/rewards/welcome-gift/gifts';
import { addDays, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { notYours } from '#stand-ins/bank/books/books';
import { spentWith, targetIn } from '#stand-ins/bank/books/spending';
import { cardInUse } from '#stand-ins/bank/cards';
import { pdfOf } from '#stand-ins/bank/pdf';

const termsPaper = '/public/welcome-gift-terms.pdf';
const terms = [
  'Purchases in shops and online count, from the day on which you got the card.',
  'Cash, fees and instalments do not count.',
  'We post the gift to you two weeks after you have spent enough.',
];

interface Gift {
  readonly id: string;
  readonly gift: string;
  /** Days for which the customers have had the card, and in how many they have to spend this. */
  readonly since: number;
  readonly days: number;
  readonly spending: number;
  /** Words, or the address of a paper. */
  readonly terms: string;
}

/** By the card's name. */
const gifts: Readonly<Record<string, Gift>> = {
  'Platinum Card': {
    id: 'WELCOME-PLATINUM',
    gift: 'A suitcase for the cabin',
    since: 35,
    days: 60,
    spending: 40_000,
    terms: termsPaper,
  },
  'Cashback Card': {
    id: 'WELCOME-CASHBACK',
    gift: 'A basket for your picnics',
    since: 35,
    days: 60,
    spending: 3000,
    terms: terms.join(' '),
  },
};

function giftFor(call: ServiceCall): { readonly welcomeOffer?: WelcomeOffer } {
  const card = cardInUse(call);
  const found = gifts[card.name];
  if (!found) return {};
  const { id, gift, since, days, spending } = found;
  const spent = spentWith(call.customer.books, card, addDays(today(), -since));
  return {
    welcomeOffer: {
      ...{ id, gift, endDate: addDays(today(), days - since), currencyCode: card.currency },
      target: decimalText(targetIn(call.market, spending), card.currency),
      spent: decimalText(spent, card.currency),
    },
  };
}

/** Whoever uses his new card well gets something for it. */
export const welcomeGifts: Answers = {
  ways: [{ group: 'Rewards', label: 'Welcome gift', key: 'LUMORA_WELCOMEGIFT', shows: 'Welcome gift' }],
  rules: { featureRules: { showWelcomeGiftOffer: true } },
  documents: { [termsPaper]: () => pdfOf('Terms for welcome gifts', terms) },
  services: {
    'rewardsWelcome/getOffer': giftFor,
    'rewardsWelcome/getDetails': ({ body }) => {
      const found = Object.values(gifts).find(({ id }) => id === body['offerId']);
      if (!found) throw notYours();
      return { offerTermsAndConditions: found.terms };
    },
  },
};
