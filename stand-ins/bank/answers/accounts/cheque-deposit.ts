import Big from 'big.js';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import { orders } from '#stand-ins/bank/orders';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

const limitIn = ({ market }: FormCall) => rounded(new Big(200_000).times(market.priceLevel), market.currency);

const picture = /^data:image\/(png|jpeg);base64,[\w+/]{1000}/;

/** Each set-up is good for one cheque, up to its limit. */
const setUps = orders<Big>();

function setUp(call: FormCall): object {
  const accounts = cashAccounts(call);
  if (accounts.length === 0)
    throw new Refusal('NO_ACCOUNT', 'You have no account with us that a cheque could go into.');
  const limit = limitIn(call);
  setUps.review(call, limit);
  return {
    transID: 'mcdSetup',
    accounts: accounts.map((account) => describe(call.customer.books, account)),
    maxAmountLimit: decimalText(limit, call.market.currency),
  };
}

function book(call: FormCall, limit: Big): object {
  const { customer, market, fields } = call;
  const { front = '', back = '', mcdAmount = '' } = fields;
  const { currency, money } = market;
  const account = oneOf(cashAccounts(call), fields['mcdUuid']);
  if (!mcdAmount.startsWith(money.symbol))
    throw new Refusal('WRONG_CURRENCY', `We only take cheques in ${currency}.`);
  const amount = amountOf(mcdAmount.slice(money.symbol.length), currency);
  if (amount.gt(limit)) throw new Refusal('OVER_LIMIT', 'Please take a cheque as large as this to a branch.');
  if (!picture.test(front) || !picture.test(back) || front === back)
    throw new Refusal('UNREADABLE', "We can't read your cheque. Please take both pictures again.");
  const referenceNo = customer.books.post({
    from: 'Cheque',
    to: account,
    amount,
    description: 'Cheque deposit',
    isPending: true,
  });
  return {
    transID: 'mcdConfirmed',
    referenceNo,
    amount: decimalText(amount, currency),
    account: describe(customer.books, account),
  };
}

const steps: Readonly<Record<string, FormStep>> = {
  '': setUp,
  mcdConfirm: (call) => setUps.confirm(call, (limit) => book(call, limit)),
};

/** Cheques that customers photograph. */
export const chequeDeposit: Answers = {
  ways: [
    { group: 'Accounts', label: 'Deposit a cheque', key: 'MCD', isLegacy: true, shows: 'Deposit a cheque' },
  ],
  pages: {
    mcd: {
      action: 'QXZ/mcd/deposit.action',
      formName: 'mcdForm',
      transitions: [{ name: 'mcdSetup', view: 'kettro-mcd' }],
      step: stepsBy(steps),
    },
  },
};
