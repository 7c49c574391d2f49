/*
 * Moves money from a cash account into an investment account in three steps. The first lists the
 * ids to choose from, the second works out the order and checks it, and the third posts it to the
 * books. Between review and confirmation the order is kept in payments, so the confirmation reads
 * no form fields. The review looks both accounts up again from the submitted fields and does not
 * rely on what the first step returned.
 */
import type Big from 'big.js';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';

interface Order {
  readonly from: Account;
  readonly to: Account;
  readonly amount: Big;
}

const payments = orders<Order>();

const investmentAccounts = ({ customer }: FormCall) => customer.books.accounts('investment');

function begin(call: FormCall) {
  const idsOf = (accounts: readonly Account[]) => accounts.map(({ id }) => id);
  const [accounts, investments] = [idsOf(cashAccounts(call)), idsOf(investmentAccounts(call))];
  // One empty list is enough to refuse, since an order needs an account on both sides.
  if (accounts.length === 0 || investments.length === 0)
    throw new Refusal('NO_ACCOUNT', 'For this you need an investment account, and one to pay from.');
  return { transID: 'investmentsSetup', accounts, investments };
}

function review(call: FormCall) {
  const { fields, customer, market } = call;
  const from = oneOf(cashAccounts(call), fields['invFrom']);
  const to = oneOf(investmentAccounts(call), fields['invInto']);
  const amount = amountOf(fields['invAmount'], market.currency);
  // Its result is not used, so it can stop the review only by throwing. It has to run before the
  // order is stored, or an amount that the account cannot cover could be confirmed.
  customer.books.checkFunds(from, amount);
  payments.review(call, { from, to, amount });
  return { from: from.id, into: to.id, amount: decimalText(amount, market.currency) };
}

/**
 * The stored from, to and amount are spread into the posting, so what is booked is what was
 * reviewed.
 */
const confirm = (call: FormCall) =>
  payments.confirm(call, (order) => ({
    referenceNo: call.customer.books.post({ ...order, description: 'Money for investments' }),
  }));

/** Customers put money into their investment accounts. */
export const investmentSetUp: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Add to investments',
      key: 'INVSTMNT_DEPOSIT',
      isLegacy: true,
      shows: 'Add to investments',
    },
  ],
  forms: {
    'investmentsSetup/ktro_investments_setup': { '': begin },
    'investmentsSetup/ktro_investments_review': { continue: review },
    'investmentsSetup/ktro_investments_confirm': { confirm },
  },
  pages: {
    investmentsSetup: {
      action: 'QXZ/investments/setup.action',
      transitions: [{ name: 'investmentsSetup', view: 'kettro-investments-setup' }],
    },
  },
};
