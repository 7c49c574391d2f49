import { amount, id, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What a customer wants to spend in a month, in all and on some things. */
const budget = { total: amount, categories: [{ catId: id, catBudget: amount }] };

export const budgets = {
  /** What a budget is made of, and the one that the customer has. */
  'budgets/planning': {
    reply: {
      currencyCode: text,
      /** Missing for who has no account. */
      availableBalance: amount,
      categories: [{ catId: id, catName: text, iconName: text }],
      /** Missing until he has saved one. */
      budget,
    },
  },
  /** Keeps a budget in place of the one before. */
  'budgets/save': { body: budget },
} as const satisfies ServiceRows;
