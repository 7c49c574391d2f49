/*
 * Shows and changes what a debit card may spend and withdraw in a day. Both services look up the
 * card through debitCardInUse, and the limits depend on the market as well as on the card. The
 * change runs behind protect, so its body is handed over as a callback and not called directly.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { changeDebitLimit, debitLimits, highestLimits } from '#stand-ins/bank/books/debit-limits';
import { checkControl } from '#stand-ins/bank/books/families';
import { debitCardInUse } from '#stand-ins/bank/cards';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** The smallest note that cash machines give. */
const note = 10;

/** What the app calls them, and the books. */
const kinds = ['spending', 'withdrawal'] as const;
/**
 * The left side is what requests and answers say, the right side the key in the books. Only
 * spending differs, as daily.
 */
const names = { spending: 'daily', withdrawal: 'withdrawal' } as const;

/**
 * A kind for which the books give no highest limit is left out, so the list can be shorter than
 * kinds.
 */
function limitsOf(call: ServiceCall) {
  const card = debitCardInUse(call);
  const [current, most] = [debitLimits(card, call.market), highestLimits(card, call.market)];
  return kinds.flatMap((kind) => {
    const maxLimit = most[names[kind]];
    return maxLimit ? [{ kind, current: current[names[kind]], maxLimit }] : [];
  });
}

/** What a debit card can pay and withdraw in a day. */
export const dailyLimits: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Daily limits of a debit card',
      key: 'managecards',
      taps: ['Debit Card •••• 6604', 'Daily limits'],
      shows: 'Daily limits',
      markets: ['SG'],
    },
  ],
  services: {
    'debitCards/dailyLimits': limitsOf,
    'debitCards/updateDailyLimit': protect('authentication/debitCardLimit', (call) => {
      checkControl(call);
      const kind = v.parse(v.picklist(kinds), call.body['kind']);
      const amount = plainDecimal(call.body['amount'], 0);
      // Only withdrawals have to be a multiple of the note: 250 passes, 255 leaves 5 and is
      // refused, yet is fine for spending.
      if (kind === 'withdrawal' && !amount.mod(note).eq(0))
        throw new Refusal('BAD_LIMIT', "Cash machines can't pay out this amount. Please choose another one.");
      changeDebitLimit(debitCardInUse(call), call.market, names[kind], amount);
      return {};
    }),
  },
};
