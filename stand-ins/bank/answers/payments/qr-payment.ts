/*
 * Pays shops, people and bills by QR code from an account, at home or in another currency. Consent
 * comes first, since readCode refuses everyone who has not given it. A scanned code is then
 * resolved, priced through a quote if the currencies differ, and checked by preprocess, which
 * leaves the order with payments.review. After the proof, payments.confirm passes that order to
 * pay, which repeats the checks that time may have changed before the money goes.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { checkUnpaid, markPaid } from '#stand-ins/bank/books/bills';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { machineWith, shownMachine } from '#stand-ins/bank/books/cash-machines';
import { readCodeOf } from '#stand-ins/bank/books/code-payees';
import { rateBetween } from '#stand-ins/bank/books/prices';
import { quoteFor, takeQuote } from '#stand-ins/bank/books/quotes';
import { countryOf } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, payChecked, type Payment } from '#stand-ins/bank/payments';
import { sourceView } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const consents = remember(() => ({ isGiven: false }));

const consentOf = ({ customer }: ServiceCall) => ({
  customerConsentDetails: [{ consentStatusCode: consents(customer).isGiven ? 'ACCEPTED' : 'PENDING' }],
});

/**
 * Accept has to be true itself, so this call can switch the consent on but can't withdraw it.
 */
const consent = v.object({
  accept: v.literal(true),
  countryCode: v.string(),
  transmitSigningEnabled: v.boolean(),
});

function takeConsent(call: ServiceCall): object {
  if (v.parse(consent, call.body).countryCode !== countryOf(call.market))
    throw new Refusal('OTHER_MARKET', 'Scan and pay is switched on in the country of the account.');
  // The signature is required before the flag is set, so a call that fails here leaves the consent
  // pending. No payment is involved yet, hence the amount of 0.
  requireSignature(call, 'scan_pay', { payeeType: 'proxy', transactionAmount: '0' });
  consents(call.customer).isGiven = true;
  return consentOf(call);
}

const purposes = {
  FOOD: 'Food and drink',
  GOODS: 'Shopping',
  BILLS: 'Bills and services',
  FAMILY: 'Family and friends',
};

/**
 * The tip is folded into the amount: a code for 100 with a tip of 10 gives 110. A code without an
 * amount gives undefined, whatever its tip, and the customer then names the sum. A payee without a
 * currency of its own is paid in that of the market.
 */
function readCode(call: ServiceCall) {
  if (!consents(call.customer).isGiven)
    throw new Refusal('NOT_ENABLED', 'Please switch scan and pay on first.');
  const { payee, bill, amount, tip = 0 } = readCodeOf(call, v.parse(v.string(), call.body['content']));
  return { payee, bill, currency: payee.currency ?? call.market.currency, amount: amount?.plus(tip) };
}

function resolveCode(call: ServiceCall): object {
  // Machines are tried first because readCode would demand consent, which showing a cash machine
  // does not need.
  const machine = machineWith(call, call.body['content']);
  if (machine) return shownMachine(machine);
  const { books } = call.customer;
  const { payee, currency, amount } = readCode(call);
  return {
    PayeeCurrencyCode: currency,
    proxyNickName: payee.name,
    transactionAmount: amount && decimalText(amount, currency),
    purposeOfTransfer: Object.entries(purposes).map(([pot_key, pot_value]) => ({ pot_key, pot_value })),
    accountDetails: [...payingAccounts(call), ...books.accounts('card')].map((account) => ({
      ...sourceView(books, account),
      accountGroup: account.kind === 'card' ? 'CREDIT_CARD' : 'DEPOSIT',
    })),
  };
}

const wish = v.object({
  sourceAccountId: v.string(),
  amount: v.string(),
  amountChangeField: v.picklist(['SOURCE', 'DESTINATION']),
});

/** A rate is told by the dearer of the two currencies, so that it has figures enough. */
function exchangeRate(call: ServiceCall): object {
  const { sourceAccountId, amount: sent, amountChangeField } = v.parse(wish, call.body);
  const { currency } = readCode(call);
  const from = payerIn(payingAccounts(call), sourceAccountId);
  // Tells which side the customer typed: with DESTINATION the amount is what the payee gets, with
  // SOURCE what leaves the account.
  const isReceived = amountChangeField === 'DESTINATION';
  const { rate, sourceAmount, destinationAmount, ...quote } = quoteFor(call, {
    from,
    to: currency,
    sent,
    isReceived,
  });
  // A rate of exactly 1 or more goes out as quoted. Below 1, say 0.002, the opposite rate is told
  // instead, cut rather than rounded to six places, so 7.8012349 becomes 7.801234. The indicator
  // has to change with it, as it says which way to read the figure.
  const isForward = new Big(rate).gte(1);
  return {
    ...quote,
    exchangeRate: isForward ? rate : rateBetween(currency, from.currency).round(6, Big.roundDown).toFixed(),
    forexConversionIndicator: isForward ? 'SOURCE_TO_DESTINATION' : 'DESTINATION_TO_SOURCE',
    debitDetails: { transactionDebitAmount: sourceAmount },
    creditDetails: { transactionCreditAmount: destinationAmount },
  };
}

/**
 * Keeps the code as it was read at the review, so pay does not depend on a code sent again. The
 * amount in payment is in the currency of the account, received in that of the code; the two are
 * equal when no exchange is needed.
 */
interface Order {
  readonly code: ReturnType<typeof readCode>;
  readonly payment: Payment;
  /** What arrives. */
  readonly received: Big;
}

const payments = orders<Order>();

/**
 * Remarks may be empty, and commas and full stops pass: "Lunch, table 4." is taken, "Lunch #4" is
 * not.
 */
const request = v.object({
  sourceAccountId: v.string(),
  transactionAmount: v.string(),
  quoteId: v.optional(v.string()),
  purposeOfTransfer: v.picklist(Object.keys(purposes)),
  remarks: v.pipe(v.string(), v.regex(/^[^`"@!#$%^&*()_+\-=[\]{};':\\|<>/?~]*$/)),
});

function preprocess(call: ServiceCall): object {
  const { sourceAccountId, transactionAmount, quoteId, remarks } = v.parse(request, call.body);
  const code = readCode(call);
  const { payee, bill, currency } = code;
  const from = payerIn(payingAccounts(call), sourceAccountId);
  const received = amountOf(transactionAmount, currency);
  // A quote is needed only between two currencies; within one, any quoteId is ignored and the
  // account pays just what arrives.
  const quote = from.currency === currency ? undefined : takeQuote(call, quoteId, from, currency);
  // Compared by value, so 500 equals 500.00. If the code asks for 500 and a tip of 20, the
  // customer has to send 520, and a quote has to be for 520 too.
  if ((code.amount && !code.amount.eq(received)) || (quote && !quote.received.eq(received)))
    throw new Refusal('OTHER_AMOUNT', 'The code, or the rate, was for another amount.', { status: 400 });
  const amount = quote?.amount ?? received;
  call.customer.books.checkFunds(from, amount);
  // The order of the cases counts: a payee with a currency of its own falls under the overseas
  // limit even when there is a bill, and only then does a bill go before an ordinary payment.
  const limit = payee.currency ? 'OVERSEADL' : bill ? 'RBPLIMIT' : 'DOMXFERONL';
  const description = remarks || payee.name;
  const payment = { from, to: payee.name, amount, description, limit } as const;
  checkDay(call, payment, 'OVER_DAY');
  return {
    controlFlowId: payments.review(call, { code, payment, received }),
    proxyAccountId: payee.code,
    proxyAccountIdType: payee.isPerson ? 'MobileNo' : 'Merchant',
    transactionCurrencyCode: currency,
  };
}

function pay(call: ServiceCall, { code: { payee, bill }, payment, received }: Order): object {
  // The signature covers what the payee receives, not the debit, which may be in another currency.
  requireSignature(call, 'scan_pay', { proxyAccountId: payee.code, transactionAmount: received });
  // The bill may have been paid since the review, so it is checked again before the money leaves.
  // It is marked only after payChecked returns, so a payment that throws does not leave it marked
  // as paid.
  if (bill) checkUnpaid(call.customer, bill);
  checkDay(call, payment, 'OVER_DAY');
  const transactionReferenceId = payChecked(call, payment);
  if (bill) markPaid(call.customer, bill);
  // Banks abroad take their time.
  return { transactionReferenceId, paymentStatusCode: payee.currency ? 'RECEIVED' : 'SUCCESS' };
}

/** Customers pay shops and people at home and abroad by their QR codes, from their accounts. */
export const qrPayment: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Scan and pay',
      key: 'LUMORA_QRPAYMENT',
      shows: 'Scan and pay',
      markets: ['HK', 'ID'],
    },
  ],
  markets: {
    HK: { functionsEligible: { allowPromptPayQR: true, isEnhancedShareEnabled: true } },
    ID: { functionsEligible: { allowPromptPayQR: true } },
  },
  services: {
    'qrPay/getCustomerConsent': consentOf,
    'qrPay/customerConsentUpdate': protect('authentication/scanAndPayEnable', takeConsent),
    'qrPay/resolveCode': resolveCode,
    'qrPay/exchangeRate': exchangeRate,
    'qrPay/preprocess': preprocess,
    'qrPay/transfer': protect('authentication/scanAndPay', (call) =>
      payments.confirm(call, (order) => pay(call, order)),
    ),
  },
};
