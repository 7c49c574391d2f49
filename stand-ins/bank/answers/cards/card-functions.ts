/*
 * Shows and changes what debit cards may pay and whether they pay contactless. The reading call
 * gathers the active cards of the customer and his children, each with its highest limits, current
 * limits and switch. The updating call merges the wishes into the current limits and hands the
 * whole set to changeDebitLimits. Limits live with the bank's books, but the contactless switch
 * lives in remembered state here, so an update writes to two places.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { changeDebitLimits, debitLimits, highestLimits } from '#stand-ins/bank/books/debit-limits';
import { checkControl, childrenOf } from '#stand-ins/bank/books/families';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { debitCardInUse } from '#stand-ins/bank/cards';
import { protect } from '#stand-ins/bank/proofs';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Both amounts and removed must be sent, even if empty; isContactless may be left out.
 */
const wish = v.object({
  amounts: v.record(v.string(), v.string()),
  removed: v.array(v.string()),
  isContactless: v.optional(v.boolean()),
});

/**
 * A card that nobody has switched yet counts as contactless.
 */
const switches = remember((_: DebitCard) => ({ isContactless: true }));

/** What a debit card can pay, and in which ways. */
export const cardFunctions: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Limits and functions of a debit card',
      key: 'managecards',
      taps: ['Debit Card •••• 6604', 'Limits and functions'],
      shows: 'Limits and functions',
      markets: ['HK'],
    },
  ],
  services: {
    /** Of the customer's own cards, and of those of his children. */
    'cardnotpresent/Overseas_Settings': (call) =>
      [call.customer, ...childrenOf(call.customer, call)]
        .flatMap(({ books }) => books.debitCards)
        .filter(({ status }) => status === 'active')
        .map((card) => ({
          cardId: card.id,
          highest: highestLimits(card, call.market),
          amounts: debitLimits(card, call.market),
          ...switches(card),
        })),
    'cardnotpresent/updateFunctions': protect('authentication/debitCardFunctions', (call) => {
      // Comes before anything is read or changed, so that an error thrown here leaves limits and
      // switch as they were.
      checkControl(call);
      const card = debitCardInUse(call);
      const { amounts, removed, isContactless } = v.parse(wish, call.body);
      // Wishes override current limits, names not mentioned keep theirs, and removal comes last.
      // With a at 500 and b at 200, amounts of 300 for b and a removed leave just b at 300. A name
      // both given and removed is removed.
      const limits = Object.entries({ ...debitLimits(card, call.market), ...amounts });
      changeDebitLimits(
        card,
        call.market,
        Object.fromEntries(limits.filter(([name]) => !removed.includes(name))),
      );
      // Tests for undefined because false is a real wish. It follows the limits, so if those are
      // refused with an error the switch stays as it was.
      if (isContactless !== undefined) switches(card).isContactless = isContactless;
      return {};
    }),
  },
};
