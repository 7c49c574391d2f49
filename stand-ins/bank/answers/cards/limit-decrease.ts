/*
 * Lists the credit cards whose limit can be lowered and lowers one for good. Both services use the
 * same test and the same lowest limit, worked out from the books on each call. A card that was on
 * the list can therefore be refused later, when the customer owes more by then.
 */
import Big from 'big.js';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { isInUse } from '#stand-ins/bank/books/books';
import { limitRaiseOf } from '#stand-ins/bank/books/limit-raises';
import type { Account } from '#stand-ins/bank/books/records';
import { creditCardIn } from '#stand-ins/bank/cards';
import { Refusal } from '#stand-ins/bank/refusal';

/** No limit is lowered below this part of it. */
const leastShare = 0.1;

/** A whole amount that covers what the customer owes. */
function leastLimit({ customer: { books } }: Call, card: Account): Big {
  // What is owed is the part of the limit that isn't available. With a credit on the card it is
  // negative, and the share decides below.
  const owed = card.limit.minus(books.available(card));
  const share = card.limit.times(leastShare);
  // Rounded up, so that the result still covers the debt. With a limit of 5000 and 3765.50
  // available, 1234.50 is owed, more than the share of 500, and the lowest limit is 1235.
  return (owed.gt(share) ? owed : share).round(0, Big.roundUp);
}

/**
 * The last condition drops cards that have no whole amount left between debt and limit: with
 * 4999.50 owed of 5000 the lowest limit is 5000 itself.
 */
const isLowerable = (call: Call, card: Account): boolean =>
  isInUse(card) && !limitRaiseOf(card) && leastLimit(call, card).lt(card.limit);

/** Customers lower the limit of a credit card for good. */
export const limitDecrease: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Lower a card limit',
      key: 'LUMORA_MANAGE_CREDIT_LIMIT',
      shows: 'Lower a credit limit',
    },
  ],
  services: {
    'managecreditlimit/lowerableCards': (call) =>
      call.customer.books
        .accounts('card')
        .filter((card) => isLowerable(call, card))
        .map((card) => ({
          cardId: card.id,
          currencyCode: card.currency,
          creditLimit: decimalText(card.limit, card.currency),
          leastLimit: decimalText(leastLimit(call, card), card.currency),
        })),
    'managecreditlimit/decrease': (call) => {
      const card = creditCardIn(call);
      if (!isLowerable(call, card))
        throw new Refusal('NOT_LOWERABLE', "The limit of this card can't be lowered right now.");
      const limit = amountOf(call.body['creditLimit'], card.currency);
      // The new limit must be whole, below the present one and no lower than the lowest, which is
      // itself allowed.
      if (!limit.mod(1).eq(0) || limit.gte(card.limit) || limit.lt(leastLimit(call, card)))
        throw new Refusal(
          'OUT_OF_RANGE',
          'This limit no longer covers what you owe on the card. Please choose another one.',
        );
      card.limit = limit;
      return { creditLimit: decimalText(limit, card.currency) };
    },
  },
};
