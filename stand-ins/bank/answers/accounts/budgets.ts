/*
 * Keeps one monthly budget for each customer and gives it back with the categories and the
 * available balance. Saving parses the body, checks the parts against the total and only then
 * replaces the budget, so a refused one leaves the earlier one in place.
 */
import * as v from 'valibot';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { amountOf, decimalText, sum } from '#stand-ins/bank/books/amounts';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const categories = [
  { catId: 'FOOD', catName: 'Groceries', iconName: 'c-shopping' },
  { catId: 'HOME', catName: 'Home', iconName: 'c-home' },
  { catId: 'BILLS', catName: 'Bills', iconName: 'c-bill' },
  { catId: 'TRAVEL', catName: 'Travel', iconName: 'c-travel' },
  { catId: 'DINING', catName: 'Restaurants', iconName: 'c-dining' },
  { catId: 'HEALTH', catName: 'Health', iconName: 'c-heart' },
  { catId: 'PHONE', catName: 'Phone and internet', iconName: 'c-mobile' },
  { catId: 'GIFTS', catName: 'Gifts', iconName: 'c-gift' },
];

/**
 * The allowed ids come from the list above, so a new category is accepted as soon as it is added
 * there.
 */
const sent = v.strictObject({
  total: v.string(),
  categories: v.array(
    v.strictObject({ catId: v.picklist(categories.map(({ catId }) => catId)), catBudget: v.string() }),
  ),
});

const kept = remember<{ budget?: v.InferOutput<typeof sent> }, Customer>(() => ({}));

/** In the market's currency. */
function availableBalance(call: Call): string | undefined {
  const available = cashAccounts(call).map((account) => call.customer.books.available(account));
  // Without a cash account there is no balance at all, which is not the same as a balance of zero.
  return available.length > 0 ? decimalText(sum(available), call.market.currency) : undefined;
}

/** Customers plan what they spend in a month. */
export const budgets: Answers = {
  ways: [{ group: 'Accounts', label: 'Monthly budget', key: 'LUMORA_BUDGETS', shows: 'Monthly budget' }],
  services: {
    'budgets/planning': (call) => ({
      currencyCode: call.market.currency,
      availableBalance: availableBalance(call),
      categories,
      budget: kept(call.customer).budget,
    }),
    'budgets/save': ({ body, customer, market: { currency } }) => {
      const budget = v.parse(sent, body);
      const parts = budget.categories.map(({ catBudget }) => amountOf(catBudget, currency));
      // The set drops repeated ids: FOOD, FOOD, HOME gives two ids for three parts, so a category
      // came twice.
      const isTwice = new Set(budget.categories.map(({ catId }) => catId)).size < parts.length;
      // Parts may equal the total or stay below it: 600 and 400 fit into 1000, but 600 and 401
      // don't.
      if (isTwice || sum(parts).gt(amountOf(budget.total, currency)))
        throw new Refusal('BAD_BUDGET', 'Your categories come to more than the whole budget.');
      kept(customer).budget = budget;
      return {};
    },
  },
};
