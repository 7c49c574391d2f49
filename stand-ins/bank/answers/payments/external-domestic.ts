import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { banks } from '#stand-ins/bank/books/banks';
import { oneOf, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { addPayee, atOtherBank, describedPayee, isAtOtherBank } from '#stand-ins/bank/books/payees';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Payee } from '#stand-ins/bank/books/records';
import {
  accountsIn,
  debitFor,
  isDue,
  payAndPlan,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, type Payment } from '#stand-ins/bank/payments';
import { accountView, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Of a single payment; `adhoc` of one to somebody who isn't saved. */
const limits = { least: new Big(1), most: new Big(5000), adhoc: new Big(1000) };

const purposes = {
  FAMILY: 'Family and friends',
  RENT: 'Rent',
  GOODS: 'Goods and services',
  OTHER: 'Something else',
};

const payeesOf = ({ customer }: ServiceCall) =>
  customer.books.payees.filter((payee) => isAtOtherBank(payee) && payee.status === 'active');

const told = (payee: Payee) => ({
  payeeId: payee.id,
  payeeName: payee.name,
  payeeNickName: payee.nickname,
  bankDetails: { bankName: payee.bank?.name },
  displayPayeeAccountNumber: masked(payee),
  billRefNumber: payee.reference,
});

function accounts(call: ServiceCall): object {
  const { customer, market } = call;
  return {
    sourceAccounts: payingAccounts(call).map((account) => ({
      ...accountView(account),
      currency: account.currency,
      availableBalance: decimalText(customer.books.available(account), account.currency),
      creditLimitAmount: decimalText(
        exchange(limits.adhoc, market.currency, account.currency),
        account.currency,
      ),
    })),
    payees: payeesOf(call).map(told),
    payeeCurrency: market.currency,
    minAmtValue: decimalText(limits.least, market.currency),
    maxAmtValue: decimalText(limits.most, market.currency),
    transferPurposes: Object.entries(purposes).map(([value, title]) => ({ value, title })),
  };
}

const newPayee = v.object({
  country: v.literal('UK'),
  bankIdentifierCode: v.string(),
  accountType: v.picklist(['Personal', 'Business']),
  payeeName: v.string(),
  payeeNickName: v.pipe(v.string(), v.minLength(1)),
  accountNumber: v.string(),
  billRefNumber: v.optional(v.string(), ''),
});
type NewPayee = v.InferOutput<typeof newPayee>;

const fieldsOf = ({ payeeName, bankIdentifierCode, accountNumber, payeeNickName }: NewPayee) => ({
  PAYEENAME: payeeName,
  SORTCODE: bankIdentifierCode,
  ACCOUNTNUMBER: accountNumber,
  NICKNAME: payeeNickName,
});

/** What other banks tell of the accounts there. */
const holders = [
  { bank: banks.tidewater, number: '31926819', name: 'Ada Fenwick', accountType: 'Personal' },
  { bank: banks.market, number: '55779911', name: 'Oakfield Joinery', accountType: 'Business' },
];

const wordsIn = (name: string) => name.toLowerCase().split(/\W+/).filter(Boolean);

function compare({ bankIdentifierCode, accountNumber, accountType, payeeName }: NewPayee): string {
  const holder = holders.find(
    ({ bank, number }) => bank.code === bankIdentifierCode && number === accountNumber,
  );
  if (!holder) return 'NOT_CHECKED';
  const [real, typed] = [wordsIn(holder.name), wordsIn(payeeName)];
  if (!real.some((word) => typed.includes(word))) return 'NO_MATCH';
  if (holder.accountType !== accountType) return 'OTHER_TYPE';
  return real.join(' ') === typed.join(' ') ? 'MATCH' : 'CLOSE_MATCH';
}

/** The payees whose names were checked in this visit, with what came of it. */
const checked = remember(() => new Map<string, string>());

/** By another nickname he is still the same. */
const keyOf = ({ bankIdentifierCode, accountNumber, accountType, payeeName, billRefNumber }: NewPayee) =>
  JSON.stringify([bankIdentifierCode, accountNumber, accountType, payeeName, billRefNumber]);

function nameCheck({ customer, session, body }: ServiceCall): object {
  const payee = v.parse(newPayee, body);
  describedPayee(customer.books, atOtherBank, fieldsOf(payee));
  if (!/^[A-Za-z0-9 /-]{0,18}$/.test(payee.billRefNumber))
    throw new Refusal('BAD_REFERENCE', 'Other banks do not take this reference.');
  const reasonCode = compare(payee);
  checked(session.visit).set(keyOf(payee), reasonCode);
  return { reasonCode };
}

const confirmed = { payee: newPayee, adhocReasonCode: v.string() };

/** Nobody new gets money, or is saved, before the customer has seen what his bank says to the name. */
function requireCheck(
  { session }: ServiceCall,
  { payee, adhocReasonCode }: { readonly payee: NewPayee; readonly adhocReasonCode?: string },
): void {
  if (checked(session.visit).get(keyOf(payee)) !== adhocReasonCode)
    throw new Refusal('NAME_NOT_CHECKED', 'The name has to be checked first.', { status: 403 });
}

/** He is saved by somebody who has given a code, and can be paid at once. */
function save({ customer }: ServiceCall, payee: NewPayee): Payee {
  const saved = addPayee(customer.books, atOtherBank, fieldsOf(payee));
  return Object.assign(saved, { status: 'active', reference: payee.billRefNumber || undefined });
}

function savePayee(call: ServiceCall): object {
  const sent = v.parse(v.object(confirmed), call.body);
  requireCheck(call, sent);
  return told(save(call, sent.payee));
}

interface Order extends Terms {
  readonly payment: Payment;
  readonly payeeId?: string;
  /** Whom to save once he is paid. */
  readonly unsaved?: NewPayee;
}

const transfers = orders<Order>();

const request = v.object({
  sourceAccountId: v.string(),
  payeeId: v.optional(v.string()),
  adhoc: v.optional(v.object({ ...confirmed, savePayeeAs: v.optional(v.string()) })),
  transactionAmount: v.string(),
  chargeBearer: v.literal('SOURCE'),
  transferCurrencyIndicator: v.literal('DESTINATION_ACCOUNT_CURRENCY'),
  transferPurpose: v.picklist(['FAMILY', 'RENT', 'GOODS', 'OTHER']),
  quoteId: v.optional(v.string()),
  scheduleDate: v.optional(v.pipe(v.string(), v.isoDate())),
  recurrence: v.optional(recurrence),
});

/** Somebody whom the customer has saved, or who was checked just now. */
function receiverOf(call: ServiceCall, { payeeId, adhoc }: v.InferOutput<typeof request>) {
  if (!adhoc) {
    const payee = payeesOf(call).find(({ id }) => id === payeeId);
    if (!payee) throw new Refusal('NO_PAYEE', 'You have no such payee at another bank.');
    return { name: payee.name, reference: payee.reference, payeeId };
  }
  requireCheck(call, adhoc);
  const { payee, savePayeeAs } = adhoc;
  const unsaved = savePayeeAs ? { ...payee, payeeNickName: savePayeeAs } : undefined;
  if (unsaved) describedPayee(call.customer.books, atOtherBank, fieldsOf(unsaved));
  return { name: payee.payeeName, reference: payee.billRefNumber, unsaved };
}

function preprocess(call: ServiceCall): object {
  const { customer, market } = call;
  const sent = v.parse(request, call.body);
  const { name, reference, ...receiver } = receiverOf(call, sent);
  const from = oneOf(payingAccounts(call), sent.sourceAccountId);
  const received = amountOf(sent.transactionAmount, market.currency);
  const terms = termsOf(sent.scheduleDate, sent.recurrence);
  const { quoteId } = sent;
  const amount = debitFor(call, { ...terms, from, to: market.currency, quoteId }, received);
  if (received.lt(limits.least) || received.gt(limits[sent.adhoc ? 'adhoc' : 'most']))
    throw new Refusal('OVER_LIMIT', 'Such an amount can not be paid in this way.');
  const payment: Payment = {
    from,
    to: name,
    amount,
    description: reference || purposes[sent.transferPurpose],
    limit: sent.adhoc ? 'ADHOC' : 'DOMXFERONL',
  };
  if (isDue(terms.date)) customer.books.checkFunds(from, payment.amount);
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  return { controlFlowId: transfers.review(call, { payment, ...receiver, ...terms }) };
}

function transfer(call: ServiceCall, { payment, payeeId, unsaved, ...terms }: Order): object {
  // What held at the review may hold no longer, and no money moves before all is right.
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  if (unsaved) describedPayee(call.customer.books, atOtherBank, fieldsOf(unsaved));
  const transactionReferenceId = payAndPlan(call, payment, terms, { payeeId });
  if (unsaved) save(call, unsaved);
  return { transactionReferenceId };
}

/** Customers in the United Kingdom pay people at other banks, once their names are checked. */
export const externalDomestic: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay somebody new',
      key: 'LUMORA_NEWPAYEE',
      shows: 'New payee',
      markets: ['UK'],
    },
  ],
  services: {
    'externalDomestic/accounts': accounts,
    'externalDomestic/rate': (call) =>
      rateFor(call, {
        from: oneOf(payingAccounts(call), accountsIn(call).sourceAccountId),
        to: call.market.currency,
      }),
    'externalDomestic/nameCheck': nameCheck,
    'externalDomestic/savePayee': protect('authentication/externalDomesticPayee', savePayee),
    'externalDomestic/preprocess': preprocess,
    'externalDomestic/transfer': protect('authentication/externalDomestic', (call) =>
      transfers.confirm(call, (order) => transfer(call, order)),
    ),
  },
};
