/*
 * Shows the card bundles and lets a customer subscribe, switch, set the renewal or cancel. The
 * inquiry describes the bundles for each card offered, together with its subscription if it has
 * one. The other services go through change, which finds the card, runs one step on the books and
 * answers with an empty object. The subscriptions themselves are kept by the books' functions, so
 * the next inquiry shows what a change has done.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText } from '#stand-ins/bank/books/amounts';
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

/**
 * Keyed by bundle id. A bundle without an entry here gets the picture c-card.
 */
const pictures: Readonly<Record<string, string>> = {
  'EATING-OUT': 'c-dining',
  'FREE-TIME': 'c-voucher',
  'ON-THE-MOVE': 'c-travel',
};

/**
 * The bundles are the same for each card, but the fee, the currency and the subscription depend on
 * it, so the whole description is built card by card.
 */
function describe(call: ServiceCall, card: Account) {
  const { currency } = card;
  const money = (amount: Parameters<typeof decimalText>[0]) => decimalText(amount, currency);
  const subscription = subscriptionOf(call.customer.books, card);
  // A subscriber sees the terms of the subscription, and others see those of today. If the fee
  // rose from 10 to 12, a card that subscribed at 10 would still be shown 10. The sentence about
  // the fee further down uses the same value.
  const { monthlyFee, mostBack } = subscription?.terms ?? bundleTerms(call);
  return {
    cardId: card.id,
    currencyCode: currency,
    monthlyFee: money(monthlyFee),
    mostBack: money(mostBack),
    percentBack,
    programTnc: 'All bundles',
    termsTxt: `One card has one bundle at a time. The monthly fee is ${moneyText(monthlyFee, currency, call.market)}, and is charged to the card in advance. It isn't paid back if you cancel. If the card can't pay the fee on the day of the renewal, the bundle ends. Cash and fees don't count. What the card has given back stays yours when a bundle ends.`,
    bundles: bundles.map(({ id, name: title, promise: desc, shops, how, terms, isForNew = false }) => ({
      identifier: id,
      title,
      desc,
      shops,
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
  // The card is found before the step runs, so a card that creditCardIn refuses changes nothing.
  // Whatever the step returns is dropped, and a failure has to be thrown to reach the customer.
  make(call.customer.books, creditCardIn(call), call);
  return {};
};

/**
 * Only a true boolean will do: the text "false" is refused rather than taken as true.
 */
const renewal = v.object({ autoRenewal: v.boolean() });

/** On which conditions they come. */
const texts = {
  Txt_Choose:
    '{percent}% back wherever your bundle counts, for {fee} a month. You can switch or cancel at any time.',
  Lbl_Renewal: 'Then every month from',
  Txt_FeeToday: 'The first month is charged today',
  Txt_Subscribed: '{bundle} is yours. Purchases count from today.',
  Txt_Switched: '{bundle} is yours. Purchases count from today.',
  Txt_Fee:
    'The card pays {fee} when you subscribe, and then every month until you switch off the renewal or cancel.',
  Txt_Switch: 'This month is paid for. Another bundle costs nothing more.',
  Txt_Cancel:
    "{bundle} ends at once, and the fee for this month isn't paid back. To use the month up to {day}, switch off its renewal instead.",
  Txt_CancelEarly:
    "{bundle} ends by itself on {day}. If you cancel now, it ends at once, and the fee for this month isn't paid back.",
  Txt_Unsubscribed: 'What the card has given back stays yours.',
  Txt_When: "All that you pay from the day on which you choose the bundle, in the card's own currency.",
  Txt_Change:
    "Yes. You can switch to another bundle at any time for nothing. If you cancel, the bundle ends at once, and the fee for that month isn't paid back.",
};

/** Shops in which a card gives something back, for a monthly fee. */
export const cardBundles: Answers = {
  ways: [{ group: 'Rewards', label: 'Card bundles', key: 'LUMORA_PELVANTO', shows: 'Choose a bundle' }],
  rules: { texts: { postlogin: { cardBundles: texts } } },
  services: {
    'rewardsBundles/inquiry': (call) => {
      const { books } = call.customer;
      // A card that isn't active is still listed while it has a subscription, as its owner must be
      // able to reach the renewal and the cancelling. Without one it is left out.
      const cards = books.accounts('card');
      // The card pays the fee.
      const offered = cards.filter((card) => card.status === 'active' || subscriptionOf(books, card));
      return { cards: offered.map((card) => describe(call, card)) };
    },
    'rewardsBundles/subscribe': change((books, card, call) => {
      const terms = bundleTerms(call);
      const { monthlyFee: seen } = call.body;
      // The fee that the customer saw comes back as text and is compared in the format that
      // describe uses. A request that leaves it out skips the comparison. This stands before
      // subscribe, so nobody is charged a fee other than the one they sent.
      if (seen !== undefined && seen !== decimalText(terms.monthlyFee, card.currency))
        throw new Refusal('TERMS_CHANGED', 'The price has changed. Please open the bundles again.');
      // These are the very terms compared above, not fetched a second time, so the fee agreed to
      // is the fee passed on.
      subscribe(books, card, bundleWith(call.body['bundleId']), terms);
    }),
    'rewardsBundles/switchBundle': change((books, card, { body }) =>
      switchTo(books, card, bundleWith(body['bundleId'])),
    ),
    'rewardsBundles/setAutoRenewal': change((books, card, { body }) => {
      // The body is checked before the assignment takes effect, so a bad value leaves the renewal
      // as it was.
      ownSubscription(books, card).renews = v.parse(renewal, body).autoRenewal;
    }),
    'rewardsBundles/unsubscribe': change(unsubscribe),
  },
};
