/*
 * Takes cheques in two steps. The set-up lists the accounts and the highest amount, and leaves a
 * mark that the confirmation needs; the confirmation then books the cheque from its own form
 * fields. Nothing that the customer typed is kept between the two.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText, writtenAmountOf } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { chequeAllowance, depositCheque } from '#stand-ins/bank/books/cheques';
import { orders } from '#stand-ins/bank/orders';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/** Each set-up is good for one cheque. */
const setUps = orders<true>();

function setUp(call: FormCall) {
  const accounts = cashAccounts(call);
  if (accounts.length === 0)
    throw new Refusal('NO_ACCOUNT', 'You have no account with us that a cheque could go into.');
  // The mark is just true, as there is no order to remember yet. It comes after the account check,
  // so who is refused gets no set-up.
  setUps.review(call, true);
  return {
    accounts: accounts.map((account) => describe(call.customer.books, account)),
    maxAmountLimit: decimalText(chequeAllowance(call), call.market.currency),
  };
}

function book(call: FormCall) {
  const { customer, market, fields } = call;
  const { front, back, mcdAmount = '' } = fields;
  const { currency, money } = market;
  // The account is looked up anew in the present list, not in the one that the set-up showed.
  const account = oneOf(cashAccounts(call), fields['mcdUuid']);
  if (!mcdAmount.startsWith(money.symbol))
    throw new Refusal('WRONG_CURRENCY', `We only take cheques in ${currency}.`);
  // The symbol is cut off by its length, as it may have several characters: with HK$ as the
  // symbol, HK$120.50 leaves 120.50 to be read.
  const amount = writtenAmountOf(mcdAmount.slice(money.symbol.length), market);
  const referenceNo = depositCheque(call, { account, amount, front, back });
  return {
    referenceNo,
    amount: decimalText(amount, currency),
    account: describe(customer.books, account),
  };
}

/** Cheques that go in by the legacy pages. */
export const chequeDeposit: Answers = {
  rules: {
    legacy: {
      pageTexts: {
        'cheque-deposit': {
          termsKeep: 'You keep the paper for 14 days, in case we ask for it, and then destroy it.',
          whenCleared: 'You can use the money once the cheque has cleared, as a rule in two working days.',
        },
      },
    },
  },
  ways: [
    {
      group: 'Accounts',
      label: 'Deposit a cheque',
      key: 'MCD',
      isLegacy: true,
      shows: 'Deposit a cheque',
      markets: ['RU', 'HK'],
    },
  ],
  forms: {
    'mcd/ktro_mcd_setup': { '': setUp },
    'mcd/ktro_mcd_confirm': { mcdConfirm: (call) => setUps.confirm(call, () => book(call)) },
  },
  pages: { mcd: { action: 'QXZ/mcd/deposit.action', formName: 'mcdForm' } },
};
