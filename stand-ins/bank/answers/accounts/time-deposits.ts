/*
 * Runs the pages on which customers open time deposits and change them. Each thing that can be
 * done is a service with two halves: offer gives what the page lets the customer choose from, and
 * order turns his choice into facts to review and a function that books it. The flow remembers the
 * deposit and the service, and the reviewed order waits for its confirmation. The steps build on
 * each other: details before any function on an existing deposit, then the function, verify and
 * confirm.
 */
import type Big from 'big.js';
import { showAmount } from '#base/money';
import { joined } from '#base/text';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Tenor, tenorText } from '#stand-ins/bank/books/deposit-rates';
import {
  agreeOn,
  canReconsider,
  certificatesOf,
  type Deposit,
  depositsOf,
  depositWith,
  early,
  freeUntil,
  interestAtMaturity,
  interestOnNew,
  leastIn,
  offersIn,
  openDeposit,
  payOut,
  payoutOf,
} from '#stand-ins/bank/books/deposits';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account, Term } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { describe, labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Making an order changes nothing in the books. That happens only in book, so an order can be
 * worked out just to show it, or a second time to compare it.
 */
interface Order {
  /** As the customer reviews it. */
  readonly facts: Readonly<Record<string, string>>;
  /** Gives the reference where money moves. */
  readonly book: () => string | undefined;
}

/** Something that a customer can do: what he chooses from, and what comes of his choice. */
interface Service {
  readonly offer: (call: FormCall) => object;
  readonly order: (call: FormCall) => Order;
}

/**
 * The values are looked up in the submitted fields exactly as they are spelled here, so they must
 * match the pages.
 */
const fields = {
  from: 'OTD-fromClick',
  into: 'selectedDestionationAccount',
  amount: 'OTD-amount-input',
  months: 'OTD-tenure-value',
  interestPaid: 'OTD-interestFreq-value',
  atMaturity: 'OTD-renew-value',
} as const;
type Field = keyof typeof fields;

/**
 * A field that was not sent reads as empty text, so callers need no check for undefined.
 */
const entered = (call: FormCall, field: Field) => call.fields[fields[field]] ?? '';

/** The accounts into which a deposit can be paid: first those in its currency. For the others, its money is exchanged. */
const payeesFor = (call: Call, currency: string): readonly Account[] => [
  ...new Set([...cashAccounts(call, currency), ...payingAccounts(call)]),
];

/**
 * Callers that take money from an account pass a narrower list of their own. An empty list is
 * refused here, so no page opens without an account to choose.
 */
function partners(call: Call, currency: string, accounts = payeesFor(call, currency)) {
  if (accounts.length === 0)
    throw new Refusal('NO_ACCOUNT', `You need a current or savings account in ${currency} for this.`);
  return { currency, srcAccList: accounts.map((account) => describe(call.customer.books, account)) };
}

/** "renew", which may name the account that gets the interest, or the account that gets everything. */
function instructionIn(call: FormCall, currency: string): Pick<Term, 'payOutTo' | 'interestTo'> {
  // "renew" leaves both accounts unset, "renew:A1" sends the interest to A1, and "A1" alone pays
  // everything out to A1.
  const [wish = '', interestTo] = entered(call, 'atMaturity').split(':');
  const accountWith = (id: string) => oneOf(payeesFor(call, currency), id);
  // Both keys are there even when undefined. Spread over an existing term, they clear an
  // instruction that no longer holds.
  return {
    payOutTo: wish === 'renew' ? undefined : accountWith(wish),
    interestTo: wish === 'renew' && interestTo ? accountWith(interestTo) : undefined,
  };
}

/**
 * An account for the payout and a time of renewal exclude each other, so the second is shown only
 * without the first.
 */
const instructed = ({ payOutTo, interestTo, renewedFor }: Term) => ({
  atMaturity: payOutTo ? labelOf(payOutTo) : 'renew',
  // Only the newer pages let him choose that. Here it stays so.
  ...(!payOutTo && renewedFor && { renewedFor: tenorText(renewedFor as Tenor) }),
  ...(interestTo && { interestInto: labelOf(interestTo) }),
});

const agreed = (term: Term) => ({
  rate: term.rate,
  interestPaid: term.interestPaid,
  maturesOn: term.maturesOn,
  ...instructed(term),
});

/**
 * The rate comes in as text, since the forms write it in the market's way and the public page
 * takes it as it stands.
 */
const termsWith = (earlyRate: string) => [
  'Your deposit earns interest for every day, at the rate that we agree on.',
  'Interest that is paid before it matures goes into the account that you open it from, unless you choose another one for it.',
  `Within ${early.daysToReconsider} days of opening it you can take money out and keep what it has earned.`,
  `After that, money that you take out before the deposit matures has earned ${earlyRate}% a year since its interest was last paid.`,
  "When it matures we pay it out, or renew it for the same time at that day's rate, as you have told us.",
];
const termsUrl = '/public/time-deposit-terms';

/** One market has them on its site. */
const termsIn = ({ market }: Call) =>
  market.lineage.includes('HK') ? { termsUrl } : { terms: termsWith(showAmount(early.rate, market.money)) };

const openNew: Service = {
  offer(call) {
    const { currency } = call.market;
    const least = decimalText(leastIn(currency), currency);
    return {
      ...partners(call, currency, cashAccounts(call)),
      ...termsIn(call),
      least,
      offers: offersIn(currency),
    };
  },
  order(call) {
    const { books } = call.customer;
    const { currency } = call.market;
    // Only accounts in the market's currency can pay, because the deposit is opened in that
    // currency.
    const from = oneOf(cashAccounts(call, currency), entered(call, 'from'));
    const amount = amountOf(entered(call, 'amount'), currency);
    books.checkFunds(from, amount);
    // The months arrive as text. A missing field becomes 0 and other words become NaN, so agreeOn
    // has to judge both.
    const term = agreeOn(amount, {
      currency,
      months: Number(entered(call, 'months')),
      // Who isn't asked gets it in the end.
      interestPaid: entered(call, 'interestPaid') || 'atMaturity',
      ...instructionIn(call, currency),
    });
    return {
      facts: {
        from: labelOf(from),
        amount: decimalText(amount, currency),
        ...agreed(term),
        expected: decimalText(interestOnNew(amount, term, currency), currency),
      },
      // Uses the very account, amount and term from which the facts above were made.
      book: () => openDeposit(books, from, amount, term),
    };
  },
};

const changeInstruction = (deposit: Deposit): Service => ({
  offer: (call) => partners(call, deposit.currency),
  order(call) {
    // A new term is built, so the deposit keeps its old one while the customer is still reviewing.
    const term = { ...deposit.term, ...instructionIn(call, deposit.currency) };
    const facts = { maturesOn: term.maturesOn, ...instructed(term) };
    // No money moves, so there is no reference: void turns the assignment's value into undefined.
    return { facts, book: () => void (deposit.term = term) };
  },
});

const topUp = (deposit: Deposit): Service => ({
  offer: (call) => ({
    ...partners(call, deposit.currency, cashAccounts(call, deposit.currency)),
    ...termsIn(call),
  }),
  order(call) {
    const { books } = call.customer;
    const { currency } = deposit;
    const from = oneOf(cashAccounts(call, currency), entered(call, 'from'));
    const amount = amountOf(entered(call, 'amount'), currency);
    books.checkFunds(from, amount);
    // On a balance of 1000, an amount of 500 shows a new balance of 1500. The expected interest is
    // worked out with the added money as well.
    return {
      facts: {
        from: labelOf(from),
        amount: decimalText(amount, currency),
        newBalance: decimalText(books.balance(deposit).plus(amount), currency),
        expected: decimalText(interestAtMaturity(books, deposit, amount), currency),
      },
      // The deposit is an account to the books, so money goes into it by an ordinary posting.
      book: () => books.post({ from, to: deposit, amount, description: deposit.name }),
    };
  },
});

/** What comes of taking this much out today. */
function payoutFacts({ customer: { books } }: Call, deposit: Deposit, amount: Big) {
  // All three sums are for today. Nothing is left when the whole balance goes, and then the new
  // balance is not shown.
  const { interest, total, left } = payoutOf(books, deposit, amount);
  const text = (sum: Big) => decimalText(sum, deposit.currency);
  return {
    amount: text(amount),
    interest: text(interest),
    total: text(total),
    ...(left.gt(0) && { newBalance: text(left) }),
  };
}

/**
 * Shared by taking out a part and by closing. They differ only in where the amount comes from.
 */
function orderPayout(call: FormCall, deposit: Deposit, amount: Big): Order {
  const { books } = call.customer;
  const { currency } = deposit;
  const into = oneOf(payeesFor(call, currency), entered(call, 'into'));
  // The whole payout is exchanged, interest included, and not just the amount taken out.
  const arrives = exchange(payoutOf(books, deposit, amount).total, currency, into.currency);
  // False when both currencies are the same, so an amount after exchange is named only where there
  // is an exchange.
  const exchanged = into.currency !== currency && moneyText(arrives, into.currency, call.market);
  return {
    facts: { into: joined(', ', labelOf(into), exchanged), ...payoutFacts(call, deposit, amount) },
    book: () => payOut(books, deposit, into, amount),
  };
}

const withdraw = (deposit: Deposit): Service => ({
  offer(call) {
    const { currency } = deposit;
    // The least that a deposit may hold has to stay: from 5000 with a least of 1000, up to 4000
    // can go. The function is offered only above that least, so this is more than zero.
    const most = call.customer.books.balance(deposit).minus(leastIn(currency));
    return { ...partners(call, currency), ...termsIn(call), most: decimalText(most, currency) };
  },
  order: (call) => orderPayout(call, deposit, amountOf(entered(call, 'amount'), deposit.currency)),
});

const end = (deposit: Deposit): Service => ({
  offer(call) {
    const { books } = call.customer;
    const ifKept = decimalText(interestAtMaturity(books, deposit), deposit.currency);
    const facts = { ...payoutFacts(call, deposit, books.balance(deposit)), ifKept };
    // The terms are about the early rate, so they are left out while the deposit can still be
    // closed freely.
    const isFree = canReconsider(deposit);
    return { ...partners(call, deposit.currency), ...(!isFree && termsIn(call)), facts };
  },
  // Reads the balance when the order is made. The customer enters no amount here.
  order: (call) => orderPayout(call, deposit, call.customer.books.balance(deposit)),
});

/** By `functionCode`, in the order in which they are offered. */
const codes = ['RTD', 'TTD', 'PWD', 'BTD', 'EBD'] as const;
type FunctionCode = (typeof codes)[number];

/**
 * BTD and EBD lead to the same service. The choice between them is made where the functions are
 * listed.
 */
const services: Readonly<Record<FunctionCode, (deposit: Deposit) => Service>> = {
  RTD: changeInstruction,
  TTD: topUp,
  PWD: withdraw,
  BTD: end,
  EBD: end,
};

/** Certificates of deposit have pages of their own. Here the customer sees what they earn, and until when. */
const shownTo = ({ customer: { books } }: Call) => [...depositsOf(books), ...certificatesOf(books)];

/** What can be done with the deposit today. While it can be closed without a loss, nobody has to break it. */
function functionsOf(call: Call, deposit: Deposit): readonly FunctionCode[] {
  // A deposit with a trancheId is shown but offers no functions.
  if (deposit.term.trancheId) return [];
  // Strictly more than the least: with exactly the least in it, there is nothing to take out.
  const canSpare = call.customer.books.balance(deposit).gt(leastIn(deposit.currency));
  // Better rates hold for the money that they were given for.
  const isSpecial = Boolean(deposit.term.offerId ?? deposit.term.isNewMoney);
  const canTopUp = !isSpecial && cashAccounts(call, deposit.currency).length > 0;
  // One of EBD and BTD is shut in every case, and RTD in none. A deposit that can be reconsidered,
  // holds just the least and can be topped up has EBD and PWD shut, which leaves RTD, TTD and BTD.
  const shut = [
    canReconsider(deposit) ? 'EBD' : 'BTD',
    ...(canSpare ? [] : ['PWD']),
    ...(canTopUp ? [] : ['TTD']),
  ];
  return codes.filter((code) => !shut.includes(code));
}

/** The deposit that the customer looks at, and what he wants to do. */
const chosen = remember((): { deposit?: Deposit; service?: Service } => ({}));
/**
 * Kept from verify to confirm: how to work the order out again, and the facts that the customer
 * saw, as text to compare with.
 */
const reviewed = orders<{ readonly again: () => Order; readonly facts: string }>();

function serviceFor(call: FormCall, code: string): Service {
  // Opening needs no deposit, so it is answered before the flow is looked at.
  if (code === 'OTD') return openNew;
  const { deposit } = chosen(call.flow);
  // Worked out anew and not taken from what the details page listed, so a function that has since
  // become impossible is refused. Without an active deposit the list is empty.
  const possible = deposit?.status === 'active' ? functionsOf(call, deposit) : [];
  const known = possible.find((one) => one === code);
  const service = deposit && known && services[known](deposit);
  if (!service) throw new Refusal('NOT_POSSIBLE', 'This is not possible with this deposit.');
  return service;
}

/** By what the customer did. */
const steps = {
  dashboard: (call: FormCall) => ({
    deposits: shownTo(call).map((deposit) => ({
      uuid: deposit.id,
      name: labelOf(deposit),
      currency: deposit.currency,
      balance: decimalText(call.customer.books.balance(deposit), deposit.currency),
      ...agreed(deposit.term),
    })),
  }),

  depositDetails(call: FormCall) {
    const { books } = call.customer;
    // Looks only among the deposits that the dashboard shows, certificates included.
    const deposit = depositWith(books, call.fields['uuid'], shownTo(call));
    const { currency, term } = deposit;
    // The functions and their orders work on this deposit until the customer opens another one in
    // the same flow.
    chosen(call.flow).deposit = deposit;
    return {
      name: labelOf(deposit),
      currency,
      facts: {
        balance: decimalText(books.balance(deposit), currency),
        ...agreed(term),
        openedOn: term.openedOn,
        expected: decimalText(interestAtMaturity(books, deposit), currency),
        ...(canReconsider(deposit) && { freeUntil: freeUntil(deposit) }),
      },
      functions: functionsOf(call, deposit),
    };
  },

  btdVerifyDetails(call: FormCall) {
    const { functionCode = '' } = call.fields;
    const service = serviceFor(call, functionCode);
    // Storing the service and making the offer are kept together in one function. For the two ways
    // of closing it is handed to askForCode instead of being called here, so neither happens until
    // askForCode runs it.
    const goOn = () => {
      chosen(call.flow).service = service;
      return service.offer(call);
    };
    return ['BTD', 'EBD'].includes(functionCode) ? askForCode(call, goOn) : goOn();
  },

  verify(call: FormCall) {
    const { service } = chosen(call.flow);
    if (!service) throw new Refusal('NOTHING_CHOSEN', 'Please start again.');
    // Holds on to this call, so confirm works with the fields sent for the review and not with its
    // own.
    const again = () => service.order(call);
    // Runs once at this point, so that a wrong choice is refused before there is an order to
    // confirm.
    const { facts } = again();
    reviewed.review(call, { again, facts: JSON.stringify(facts) });
    return { facts };
  },

  confirm(call: FormCall) {
    // Stands before the order is taken up, so a password that fails the check books nothing.
    checkRetyped(call, 'password');
    return reviewed.confirm(call, ({ again, facts }) => {
      // The order is made again from the books as they are now. If money went into the deposit
      // meanwhile, its new balance reads differently, the two texts differ and the customer has to
      // look again. The same code builds the facts both times, so their keys come in the same
      // order and the texts can be compared.
      const order = again();
      // He may have used another phone meanwhile.
      if (JSON.stringify(order.facts) !== facts)
        throw new Refusal('CHANGED', 'Your deposit has changed meanwhile. Please go back and look again.');
      // Books the order just made, not the one from the review. The reference is undefined when
      // only the instruction changed.
      return { reference: order.book() };
    });
  },
};

/** Each function has a screen of its own. */
const offer = { btdVerifyDetails: steps.btdVerifyDetails };

/** The legacy pages' time deposits. */
export const timeDeposits: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Time deposits',
      key: 'OTD',
      isLegacy: true,
      shows: 'Time deposits',
      leave: ['Menu', 'Your accounts'],
    },
  ],
  documents: {
    [termsUrl]: publicPage('Terms for time deposits', termsWith(early.rate).join('<p>')),
  },
  forms: {
    'otd/ktro_otd_dashboard': { '': steps.dashboard },
    'otd/ktro_otd_details': { depositDetails: steps.depositDetails },
    'otd/ktro_otd_setupOTD': offer,
    'otd/ktro_otd_changeOTD': offer,
    'otd/ktro_otd_topupOTD': offer,
    'otd/ktro_otd_partialwithdrawalOTD': offer,
    'otd/ktro_otd_breakOTD': offer,
    'otd/ktro_otd_earlyBreakOTD': offer,
    'otd/ktro_otd_verify': { verify: steps.verify },
    'otd/ktro_otd_confirm': { confirm: steps.confirm },
  },
  pages: { otd: { action: 'QXZ/otd/otd.action', formName: 'otdForm' } },
};
