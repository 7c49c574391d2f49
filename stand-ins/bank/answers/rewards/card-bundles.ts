import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import type { Books } from '#stand-ins/bank/books/books';
import {
  bundleTerms,
  bundleWith,
  cardBundles as bundles,
  ownSubscription,
  percentBack,
  subscribe,
  subscriptionOf,
  switchTo,
  unsubscribe,
} from '#stand-ins/bank/books/card-bundles';
import type { Account } from '#stand-ins/bank/books/records';
import { creditCardIn } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

const pictures: Readonly<Record<string, string>> = {
  'EATING-OUT': 'c-dining',
  'FREE-TIME': 'c-voucher',
  'ON-THE-MOVE': 'c-travel',
};

function describe(call: ServiceCall, card: Account) {
  const { currency } = card;
  const money = (amount: Parameters<typeof decimalText>[0]) => decimalText(amount, currency);
  const subscription = subscriptionOf(call.customer.books, card);
  const { monthlyFee, mostBack } = subscription?.terms ?? bundleTerms(call);
  return {
    cardId: card.id,
    currencyCode: currency,
    monthlyFee: money(monthlyFee),
    mostBack: money(mostBack),
    percentBack,
    bundles: bundles.map(({ id, name: title, promise: desc, shops, how, terms, isForNew = false }) => ({
      ...{ identifier: id, title, desc, shops },
      imgSrc: pictures[id] ?? 'c-card',
      favouriteIconFlag: !isForNew,
      howItWorks: { title, value: how },
      tnc: { textSubject: title, textValue: terms },
    })),
    subscription: subscription && {
      bundleId: subscription.bundle.id,
      endDate: subscription.endDate,
      autoRenewal: subscription.renews,
      givenBack: money(subscription.givenBack),
    },
  };
}

/** Who pays can always end it, so the card may be locked. */
const change = (make: (books: Books, card: Account, call: ServiceCall) => void) => (call: ServiceCall) => {
  make(call.customer.books, creditCardIn(call), call);
  return {};
};

const renewal = v.object({ autoRenewal: v.boolean() });

/** Shops in which a card gives something back, for a monthly fee. */
export const cardBundles: Answers = {
  ways: [{ group: 'Rewards', label: 'Card bundles', key: 'LUMORA_PELVANTO', shows: 'Choose a bundle' }],
  services: {
    'rewardsBundles/inquiry': (call) => {
      const { books } = call.customer;
      const cards = books.accounts('card');
      const offered = cards.filter((card) => card.status === 'active' || subscriptionOf(books, card));
      return { cards: offered.map((card) => describe(call, card)) };
    },
    'rewardsBundles/subscribe': change((books, card, call) => {
      const terms = bundleTerms(call);
      const { monthlyFee: seen } = call.body;
      if (seen !== undefined && seen !== decimalText(terms.monthlyFee, card.currency))
        throw new Refusal('TERMS_CHANGED', 'The bundles have another price by now.');
      subscribe(books, card, bundleWith(call.body['bundleId']), terms);
    }),
    'rewardsBundles/switchBundle': change((books, card, { body }) =>
      switchTo(books, card, bundleWith(body['bundleId'])),
    ),
    'rewardsBundles/setAutoRenewal': change((books, card, { body }) => {
      ownSubscription(books, card).renews = v.parse(renewal, body).autoRenewal;
    }),
    'rewardsBundles/unsubscribe': change(unsubscribe),
  },
};
