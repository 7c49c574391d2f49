import { amount, maybe, text } from '../fields';
import type { FormRows } from '../rows';

/** What the customer's cards have earned, in the legacy pages. */
export const rewardsProgramme = {
  /** The customer's points: how many there are, which run out, and how they have come and gone. */
  'DravoRewards/ktro_common_noForm': {
    '': {
      reply: {
        /** The customer's number in the programme. */
        dravoUuid: text,
        points: amount,
        expiring: { points: amount, day: text },
        /** Below zero where points have paid for something. */
        ledger: [{ description: text, day: text, points: amount }],
      },
    },
  },
  /** What points can buy, by kinds of rewards. */
  'DravoRewards/ktro_dravo_lifestyletabselection': {
    lifeStyleCategories: {
      fields: { dravoUuid: maybe(text) },
      reply: { categories: [{ name: text, rewards: [{ name: text, points: amount }] }] },
    },
  },
} as const satisfies FormRows;
