/*
 * Keeps a daily limit that customers may set on a credit card for payments made without showing
 * it. The listing call gives each card in use with its credit limit and, if one was set, its daily
 * limit; the update sets or removes it. Limits are remembered by account record, and a card
 * without one simply has no dailyLimit.
 */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Account } from '#stand-ins/bank/books/records';
import { cardInUse, cardsInUse } from '#stand-ins/bank/cards';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const settled = remember((_: Account): { dailyLimit?: Big } => ({}));

/** The credit limit may have been lowered since. */
function dailyLimitOf(card: Account): string | undefined {
  const { dailyLimit } = settled(card);
  // Shows the lower of the two limits without changing the stored one. With 5,000 stored and a
  // credit limit cut to 3,000 it gives 3,000; if the credit limit rises to 4,000 it gives 4,000. A
  // stored zero is still shown, because a Big is an object and so counts as true.
  return dailyLimit && decimalText(dailyLimit.gt(card.limit) ? card.limit : dailyLimit, card.currency);
}

/** The most that can be paid by a credit card in a day while nobody sees it. */
export const cardNotPresent: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Limit payments without showing the card',
      key: 'LUMORA_CARDNOTPRESENT',
      shows: 'Cards and accounts',
      markets: ['HK'],
    },
  ],
  services: {
    'cardnotpresent/cardnotpresent': (call) =>
      cardsInUse(call).map((card) => ({
        cardId: card.id,
        currency: card.currency,
        creditLimit: decimalText(card.limit, card.currency),
        dailyLimit: dailyLimitOf(card),
      })),
    'cardnotpresent/update': protect('authentication/cardNotPresent', (call) => {
      const card = cardInUse(call);
      // Anything but true or false throws here. Switching off returns before the amount is read,
      // so none need be sent.
      if (!v.parse(v.boolean(), call.body['isOn'])) {
        delete settled(card).dailyLimit;
        return {};
      }
      const amount = amountOf(call.body['dailyLimit'], card.currency);
      // A daily limit equal to the credit limit is accepted. The check comes before storing, so a
      // refused amount leaves the earlier limit in place.
      if (amount.gt(card.limit))
        throw new Refusal('BAD_LIMIT', 'This is more than the credit limit of the card.');
      settled(card).dailyLimit = amount;
      return {};
    }),
  },
};
