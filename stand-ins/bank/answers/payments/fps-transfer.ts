/*
 * Pays others by a telephone number, an e-mail address or an identifier, looked up in the
 * directory first and then among the customer's own links. Lookup, rate and transfer share
 * checkPlace, so they refuse the same banks and currencies. A transfer takes two calls: preprocess
 * checks the request and leaves an Order with transfers.review, then fpsFundTransfer confirms it
 * and has book pay or plan it. Some refusals come in the second step only, and a payment that is
 * held pending still gets its reference.
 */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, type Day, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { type Bank, banks, localBanks, ownBank } from '#stand-ins/bank/books/banks';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { isNewcomer } from '#stand-ins/bank/books/customers';
import { isSameProxy, type Listed, listedUnder } from '#stand-ins/bank/books/directory';
import { nextOf } from '#stand-ins/bank/books/planned';
import { linkOf, proxiesOf } from '#stand-ins/bank/books/proxies';
import { takeQuote } from '#stand-ins/bank/books/quotes';
import type { Account, Scheduled } from '#stand-ins/bank/books/records';
import { choicesIn } from '#stand-ins/bank/described';
import { isDue, otherAmount, payAndPlan, rateFor, type Terms } from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { checkDay, type Payment } from '#stand-ins/bank/payments';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const currencies = ['HKD', 'CNY'] as const;
/** The others take the market's own money only. */
const takeAllCurrencies: readonly Bank[] = [banks.tidewater, banks.fernhill];

const purposes = {
  FAMILY: 'Family and friends',
  GOODS: 'Goods and services',
  RENT: 'Rent',
  BILL: 'A bill',
  OTHER: 'Something else',
};

const proxy = v.object({
  regType: v.picklist(['MobileNo', 'emailAddress', 'fpsIdentifier']),
  regNo: v.string(),
  countryCode: v.string(),
});
type Proxy = v.InferOutput<typeof proxy>;

/**
 * Used where a number comes without a country code: 1234 5678 becomes +852 1234 5678, while one
 * that starts with + stays as it is.
 */
const homeCode = '852';

interface Payee extends Listed {
  /** The customer's own. */
  readonly account?: Account;
}

/** A number that a phone has saved may bring the code of its country along. */
const wholeOf = ({ regType, regNo, countryCode }: Proxy) =>
  regType !== 'MobileNo' || regNo.startsWith('+') ? regNo : `+${countryCode || homeCode} ${regNo}`;

/** The customer himself, who has linked it to an account here. */
function ownUnder(call: ServiceCall, proxy: string): Payee | undefined {
  const own = proxiesOf(call).find(({ value }) => isSameProxy(value, proxy));
  const link = own && linkOf(own);
  // A sleeping link counts as none, so listed then refuses the number as not registered.
  if (!link || link.isAsleep) return undefined;
  return { name: call.customer.name, proxies: [proxy], banks: [ownBank], account: link.account };
}

function listed(call: ServiceCall, sent: Proxy): Payee {
  const proxy = wholeOf(sent);
  // The directory wins over the customer's own link. Its entry is handed on as it is, not as a
  // copy, because isSaved compares by identity.
  const found = listedUnder(proxy) ?? ownUnder(call, proxy);
  if (!found) throw new Refusal('NOT_REGISTERED', 'Nobody gets money by this number or address.');
  return found;
}

/**
 * Each has to be found by listed: details describes all payees in one go, and a single one that is
 * refused would fail the whole list.
 */
const regularPayees: readonly Proxy[] = [
  { regType: 'MobileNo', regNo: '9155 0148', countryCode: homeCode },
  { regType: 'emailAddress', regNo: 'alma.berg@example.com', countryCode: '' },
  { regType: 'fpsIdentifier', regNo: '1802044', countryCode: '' },
  { regType: 'MobileNo', regNo: '6955 0190', countryCode: homeCode },
];

/** Whom the customer has saved to be paid by their identifiers, and by all else. */
const payees = ({ customer }: ServiceCall): readonly Proxy[] => [
  ...customer.books.payees
    .filter(({ kind }) => kind === 'proxy')
    .map(({ number }) => ({ regType: 'fpsIdentifier' as const, regNo: number, countryCode: '' })),
  // Whoever has become a customer since has saved nobody yet.
  ...(isNewcomer(customer) ? [] : regularPayees),
];

/**
 * Compares directory entries, not numbers, so a payee saved by telephone number is also known by
 * an e-mail address that leads to the same entry. For the customer's own links ownUnder makes a
 * new object each time, so they do not count as saved. That decides the shown name and the limit.
 */
const isSaved = (call: ServiceCall, sent: Proxy): boolean =>
  payees(call).some((payee) => listedUnder(wholeOf(payee)) === listed(call, sent));

const leastReference = 6;

/**
 * For a private payee who is not saved, the last word of the name shrinks to its initial: Ada
 * Example becomes Ada E. A single word stays whole. Companies ask for a reference, whose least
 * length preprocess enforces on the remarks.
 */
function describe(call: ServiceCall, sent: Proxy) {
  const { name, isCompany = false, isSuspicious = false } = listed(call, sent);
  // Of a stranger, the customer learns no more than he needs to know him again.
  const shownName = isCompany || isSaved(call, sent) ? name : name.replace(/( \p{L})\p{L}+$/u, '$1.');
  return { ...sent, accountName: shownName, isSuspicious, billRefMinLength: isCompany ? leastReference : 0 };
}

const details = (call: ServiceCall) => ({
  payeeAccounts: payees(call).map((payee) => describe(call, payee)),
  sourceAccounts: payingAccounts(call).map((account) => ({
    sourceAccountId: account.id,
    sourceAccountCurrency: account.currency,
    availableBalance: decimalText(call.customer.books.available(account), account.currency),
  })),
  currencies,
  purposes: choicesIn(purposes),
});

const bankView = ({ code, name }: Bank) => ({ apiDesc: code, value: name });

function bankDetails({ query }: ServiceCall): Answer<'payments/BeneficiaryBankDetails'> {
  // Who sets up a direct debit sees them in small pages.
  if (query.get('beneficiaryType') === 'HKD') return paged('otherBanks', localBanks.map(bankView), query, 2);
  const { tidewater, fernhill, market } = banks;
  return { popularBanks: [tidewater, fernhill].map(bankView), otherBanks: [market].map(bankView) };
}

const target = {
  sourceAccountId: v.string(),
  payee: proxy,
  /** Where the payee is to get it, if not at his usual bank. */
  bankCode: v.optional(v.string()),
  destinationCurrency: v.picklist(currencies),
};

/** Nobody gets money at a bank where he has no account, or in a currency that it doesn't take. */
function checkPlace(call: ServiceCall, payee: Proxy, currency: string, bankCode?: string): void {
  const { banks: his } = listed(call, payee);
  // Without a bank code, the first bank is the usual one. The list of banks that take all
  // currencies holds the objects themselves, so this has to find the same ones for includes to
  // match.
  const bank = bankCode ? his.find(({ code }) => code === bankCode) : his[0];
  if (!bank) throw new Refusal('beneBankNotAvailableOnFast', 'The payee gets no money at this bank.');
  if (currency !== call.market.currency && !takeAllCurrencies.includes(bank))
    throw new Refusal('INVALID_CURRENCY', `${bank.name} does not take ${currency}.`);
}

/** Between whom money is to move. */
function parties(call: ServiceCall, sent: v.InferOutput<v.ObjectSchema<typeof target, undefined>>) {
  const { payee, destinationCurrency: currency } = sent;
  checkPlace(call, payee, currency, sent.bankCode);
  const { name, account } = listed(call, payee);
  // An own account is passed as the record, anybody else as a name. So preprocess can spot a
  // payment to the same account by identity.
  return { from: payerIn(payingAccounts(call), sent.sourceAccountId), to: account ?? name, currency };
}

const question = v.object({
  ...proxy.entries,
  /** Where he is to get money, and in what, if that is known. */
  bankCode: target.bankCode,
  destinationCurrency: v.optional(target.destinationCurrency, 'HKD'),
});

function payeeDetails(call: ServiceCall): Answer<'payments/fpsProxyDetails'> {
  // Bank and currency are split off for checkPlace; describe repeats what it is given, so it gets
  // the payee's fields alone.
  const { bankCode, destinationCurrency, ...payee } = v.parse(question, call.body);
  checkPlace(call, payee, destinationCurrency, bankCode);
  return describe(call, payee);
}

function rate(call: ServiceCall): object {
  const { from, currency: to } = parties(call, v.parse(v.object(target), call.body));
  return rateFor(call, { from, to });
}

/**
 * Dates in this form sort as text, which the comparisons with today and the last day rely on.
 */
const day = v.pipe(v.string(), v.isoDate());
const request = v.object({
  ...target,
  /** What the payee gets. */
  amount: v.string(),
  quoteId: v.optional(v.string()),
  isAngbao: v.boolean(),
  isInPairs: v.boolean(),
  transferDate: v.optional(day),
  recurrence: v.optional(
    v.object({ frequency: v.picklist(['weekly', 'monthly']), untilDate: v.optional(day) }),
  ),
  purpose: v.optional(v.picklist(Object.keys(purposes))),
  remarks: v.pipe(v.string(), v.maxLength(140)),
});

interface Order extends Terms {
  readonly payment: Payment;
  readonly isExchanged: boolean;
  readonly isSuspicious: boolean;
}

const transfers = orders<Order>();

/** Without an end, it goes on until the customer stops it. */
function timesUntil(repeats: Scheduled['repeats'], date: Day, until?: Day): number | undefined {
  if (!until) return undefined;
  // Counts the payments from the first day up to and including the last. Weekly from the 1st until
  // the 15th gives the 1st, 8th and 15th, so 3; until the 7th it gives 1, and a series needs 2.
  let times = 0;
  for (let next: ReturnType<typeof nextOf> = { repeats, date }; next && next.date <= until; times++)
    next = nextOf(next, next.date);
  if (times < 2)
    throw new Refusal(
      'INVALID_SCHEDULE',
      'The last day comes before the second payment. Please choose a later one.',
    );
  return times;
}

function preprocess(call: ServiceCall): Answer<'payments/fpsTransferPreprocess'> {
  const sent = v.parse(request, call.body);
  const { isAngbao, recurrence, transferDate: date = today() } = sent;
  const { from, to, currency } = parties(call, sent);
  if (from === to)
    throw new Refusal(
      'SAME_ACCOUNT',
      'This number or address leads to the account that you pay from. Please choose another one.',
    );
  const received = amountOf(sent.amount, currency);
  const isToday = date === today();
  const isExchanged = from.currency !== currency;
  // Today up to 12 months ahead, both ends included. A payment that needs an exchange has to leave
  // today and can't repeat.
  if (date < today() || date > addMonths(today(), 12) || (isExchanged && (!isToday || recurrence)))
    throw new Refusal('INVALID_SCHEDULE', 'We cannot make this payment on the day that you have chosen.');
  const { isCompany, isSuspicious = false } = listed(call, sent.payee);
  // A red packet needs no purpose, nor a reference if a company gets it.
  if (!isAngbao && (!sent.purpose || (isCompany && sent.remarks.length < leastReference)))
    throw new Refusal('INCOMPLETE', 'Please say what the payment is for.');
  // Two equal shares need an even number of cents: 8.88 is 888 and passes, 8.87 is 887 and is
  // refused.
  if (sent.isInPairs && (!isAngbao || !received.times(100).mod(2).eq(0)))
    throw new Refusal(
      'NOT_IN_PAIRS',
      "This amount can't be shared between two envelopes. Please choose another one.",
    );
  const quote = isExchanged ? takeQuote(call, sent.quoteId, from, currency) : undefined;
  // The quote fixes the amount to be paid, so it must be for the very sum the payee is to get;
  // otherwise a quote for less would pay for more.
  if (quote && !quote.received.eq(received)) throw otherAmount();

  const payment: Payment = {
    from,
    to,
    amount: quote?.amount ?? received,
    description: isAngbao ? 'Red packet' : 'FPS transfer',
    limit: isSaved(call, sent.payee) ? 'FASTTRANDL' : 'ADHOC',
  };
  if (isToday) call.customer.books.checkFunds(from, payment.amount);
  checkDay(call, payment, 'DAILY_LIMIT', date);
  // From exactly 45,000 on, in the account's own currency, it has to be planned for a later day.
  // Exchanged payments are left out, as they can leave today only.
  if (isToday && !isExchanged && payment.amount.gte(leastToPlan))
    throw new Refusal('CUT_OFF_TIME', 'So large a payment can leave tomorrow at the earliest.');
  const repeats = recurrence?.frequency;
  const times = repeats && timesUntil(repeats, date, recurrence.untilDate);
  return {
    controlFlowId: transfers.review(call, { payment, date, isExchanged, isSuspicious, repeats, times }),
  };
}

/** So much leaves the bank in the morning only. */
const leastToPlan = 45_000;

/** What the bank looks into before it sends so much, the most first. */
const lookedInto = [
  [40_000, 'sanctionsScreening'],
  [25_000, 'dailyLimitExceeded'],
  [15_000, 'transactionPendingReview'],
] as const;
const mostExchanged = 10_000;

/**
 * Takes the first step reached, so the list has to stay in falling order: 30,000 gives
 * dailyLimitExceeded, 15,000 transactionPendingReview, and 14,999 nothing.
 */
const pendingReason = (amount: Big) => lookedInto.find(([least]) => amount.gte(least))?.[1];

function book(
  call: ServiceCall,
  { payment, isExchanged, isSuspicious, ...terms }: Order,
): Answer<'payments/fpsFundTransfer'> {
  const { amount } = payment;
  if (isSuspicious) throw new Refusal('CHAT_FIRST', 'We would like to talk to you first.');
  if (isExchanged && amount.gte(mostExchanged))
    throw new Refusal('FX_BLOCKED', 'We cannot exchange so much at present.');
  const isNow = isDue(terms.date);
  // Checked again, since other payments may have used up the limit between review and
  // confirmation.
  checkDay(call, payment, 'DAILY_LIMIT', terms.date);
  const confirmationErrorCode = isNow ? pendingReason(amount) : undefined;
  // Pending or not, payAndPlan gets the payment and gives the reference, so the answer may hold
  // both a reference and a reason. Planned payments get no reason here, whatever their size.
  const sent = { ...payment, isPending: confirmationErrorCode !== undefined };
  return {
    transactionReferenceId: payAndPlan(call, sent, terms, { isOfService: true }),
    confirmationErrorCode,
  };
}

/** Customers pay others at once, by a telephone number, an e-mail address or an identifier. */
export const fpsTransfer: Answers = {
  markets: {
    HK: {
      featureRules: { showAmountBasedFraudAlert: true },
      globalConfig: { fraudWarningThreshold: { HKD: 5000, CNY: 5000 } },
    },
  },
  ways: [
    {
      group: 'Payments',
      label: 'Pay by FPS',
      key: 'LUMORA_FPSTRANSFER',
      shows: 'Pay by FPS',
      markets: ['HK'],
    },
    {
      group: 'Payments',
      label: 'Pay by FPS or send a red packet',
      key: 'FPSTRANSFER',
      shows: 'Who do you want to pay?',
      markets: ['HK'],
    },
  ],
  services: {
    'payments/fpsPayeeList': details,
    'payments/fpsProxyDetails': payeeDetails,
    'payments/BeneficiaryBankDetails': bankDetails,
    'payments/fxrateFpsDetails': rate,
    'payments/fpsTransferPreprocess': preprocess,
    'payments/fpsFundTransfer': protect('authentication/fpsTransfer', (call) =>
      transfers.confirm(call, (order) => book(call, order)),
    ),
  },
};
