/*
 * Sends money from a customer in the United Kingdom to people at other banks, either saved payees
 * or new ones whose names were checked. The name check notes the payee's details for the visit,
 * and both saving and paying somebody new depend on that note. Preprocess turns a request into an
 * order, checks limits, funds and day, and stores it under the controlFlowId that it returns. The
 * transfer confirms this order, repeats the checks that may have changed, pays or plans, and
 * lastly saves the payee if that was wished.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { banks } from '#stand-ins/bank/books/banks';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  addPayee,
  atOtherBank,
  describedPayee,
  isAtOtherBank,
  payeeOfPlan,
} from '#stand-ins/bank/books/payees';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Payee, Scheduled } from '#stand-ins/bank/books/records';
import {
  accountsIn,
  isDue,
  otherAmount,
  payAndPlan,
  promisedFor,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, type Payment } from '#stand-ins/bank/payments';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Of a single payment; `adhoc` of one to somebody who isn't saved. */
const limits = { least: new Big(1), most: new Big(5000), adhoc: new Big(1000) };

/**
 * The keys are repeated in the picklist of the request, so a new purpose has to be added in both
 * places. The titles also serve as descriptions of payments that have no reference.
 */
const purposes = {
  FAMILY: 'Family and friends',
  RENT: 'Rent',
  GOODS: 'Goods and services',
  OTHER: 'Something else',
};

/**
 * Serves both the list that is shown and the search in receiverOf, so a payee who isn't active can
 * be neither seen nor paid.
 */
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

/**
 * The creditLimitAmount is the limit for payees who aren't saved, 1000 in the market's currency,
 * converted into the currency of each account.
 */
function accounts(call: ServiceCall): Answer<'payments/externalDomesticAccounts'> {
  const { customer, market } = call;
  return {
    sourceAccounts: payingAccounts(call).map((account) => ({
      accountId: account.id,
      availableBalance: decimalText(customer.books.available(account), account.currency),
      creditLimitAmount: decimalText(
        exchange(limits.adhoc, market.currency, account.currency),
        account.currency,
      ),
    })),
    payees: payeesOf(call).map(told),
    transferPurposes: Object.entries(purposes).map(([value, title]) => ({ value, title })),
  };
}

/**
 * This settles little more than the shape. Name and number are plain strings here, and their
 * content is left to describedPayee.
 */
const newPayee = v.object({
  country: v.literal('UK'),
  bankName: v.object({ value: v.string(), title: v.string() }),
  accountType: v.object({ value: v.picklist(['Personal', 'Business']) }),
  payeeName: v.string(),
  payeeNickName: v.pipe(v.string(), v.minLength(1)),
  accountNumber: v.string(),
  billRefNumber: v.string(),
});
type NewPayee = v.InferOutput<typeof newPayee>;

/**
 * Translates the details into the field names that describedPayee and addPayee are given. The
 * reference isn't among them, which is why save sets it separately.
 */
const fieldsOf = ({ payeeName, bankName, accountNumber, payeeNickName }: NewPayee) => ({
  PAYEENAME: payeeName,
  SORTCODE: bankName.value,
  ACCOUNTNUMBER: accountNumber,
  NICKNAME: payeeNickName,
});

/** What other banks tell of the accounts there. */
const holders = [
  { bank: banks.tidewater, number: '31926819', name: 'Ada Fenwick', accountType: 'Personal' },
  { bank: banks.market, number: '55779911', name: 'Oakfield Joinery', accountType: 'Business' },
];

/**
 * Case and punctuation don't count: 'North-Mill Ltd.' becomes north, mill and ltd. The filter
 * drops the empty pieces that split leaves at either end.
 */
const wordsIn = (name: string) => name.toLowerCase().split(/\W+/).filter(Boolean);

function compare({ bankName, accountNumber, accountType, payeeName }: NewPayee) {
  const holder = holders.find(({ bank, number }) => bank.code === bankName.value && number === accountNumber);
  // An account that isn't in the table gives a result of its own and no refusal.
  if (!holder) return 'NOT_CHECKED';
  const [real, typed] = [wordsIn(holder.name), wordsIn(payeeName)];
  // One shared word is enough to get past this line. For a holder 'North Mill', 'South' gives
  // NO_MATCH, 'Mill' and 'Mill North' give CLOSE_MATCH, and 'north mill' gives MATCH. A wrong
  // account type is reported before closeness is looked at, so it hides whether the name was
  // exact.
  if (!real.some((word) => typed.includes(word))) return 'NO_MATCH';
  if (holder.accountType !== accountType.value) return 'OTHER_TYPE';
  return real.join(' ') === typed.join(' ') ? 'MATCH' : 'CLOSE_MATCH';
}

/** The payees whose names were checked in this visit. */
const checked = remember(() => new Set<string>());

/** By another nickname he is still the same. */
const keyOf = ({ bankName, accountNumber, accountType, payeeName, billRefNumber }: NewPayee) =>
  JSON.stringify([bankName.value, accountNumber, accountType.value, payeeName, billRefNumber]);

function nameCheck({
  customer,
  session,
  body,
}: ServiceCall): Answer<'payments/externalDomesticAdhocNameCheck'> {
  const payee = v.parse(newPayee, body);
  // The result isn't used. The call stands here so that details which can't be described are
  // refused before the payee counts as checked.
  describedPayee(customer.books, atOtherBank, fieldsOf(payee));
  // Up to 18 characters; slash and hyphen pass as well, and the reference may be left out.
  if (!/^[A-Za-z0-9 /-]{0,18}$/.test(payee.billRefNumber))
    throw new Refusal('BAD_REFERENCE', 'Please use only plain letters, digits and spaces in the reference.');
  // The payee is noted whatever compare finds, so even NO_MATCH doesn't stop a payment. A change
  // of bank, number, type, name or reference gives another key and needs a new check.
  checked(session.visit).add(keyOf(payee));
  return { reasonCode: compare(payee) };
}

/** Nobody new gets money, or is saved, before the customer has seen what his bank says to the name. */
function requireCheck({ session }: ServiceCall, payee: NewPayee): void {
  if (!checked(session.visit).has(keyOf(payee)))
    throw new Refusal('NAME_NOT_CHECKED', 'The name has to be checked first.', { status: 403 });
}

/** He is saved by somebody who has given a code, and can be paid at once. */
function save({ customer }: ServiceCall, payee: NewPayee): Payee {
  const saved = addPayee(customer.books, atOtherBank, fieldsOf(payee));
  // Object.assign alters the object that addPayee returned rather than a copy. The status 'active'
  // is what payeesOf asks for.
  return Object.assign(saved, { status: 'active', reference: payee.billRefNumber || undefined });
}

function savePayee(call: ServiceCall): Answer<'payments/externalDomesticSavePayee'> {
  const payee = v.parse(newPayee, call.body);
  requireCheck(call, payee);
  return told(save(call, payee));
}

interface Order extends Terms {
  readonly payment: Payment;
  readonly payee: Pick<Scheduled, 'payeeId' | 'fields'>;
  /** Whom to save once he is paid. */
  readonly unsaved?: NewPayee;
}

const transfers = orders<Order>();

/**
 * Both payeeId and adhocPayee are optional here. receiverOf takes adhocPayee if both are sent, and
 * refuses the request if neither is.
 */
const request = v.object({
  sourceAccountId: v.string(),
  payeeId: v.optional(v.string()),
  adhocPayee: v.optional(newPayee),
  savePayee: v.optional(v.boolean()),
  transactionAmount: v.string(),
  chargeBearer: v.literal('SOURCE'),
  transferCurrencyIndicator: v.literal('SOURCE_ACCOUNT_CURRENCY'),
  transferPurpose: v.picklist(['FAMILY', 'RENT', 'GOODS', 'OTHER']),
  quoteId: v.optional(v.string()),
  scheduleDate: v.optional(v.pipe(v.string(), v.isoDate())),
  recurrence: v.optional(recurrence),
});

/** Somebody whom the customer has saved, or who was checked just now. */
function receiverOf(
  call: ServiceCall,
  { payeeId, adhocPayee: payee, savePayee: isSaved }: v.InferOutput<typeof request>,
) {
  if (!payee) {
    // Saved payees need no name check in this visit. They are searched among the customer's own
    // active payees only.
    const saved = payeesOf(call).find(({ id }) => id === payeeId);
    if (!saved) throw new Refusal('NO_PAYEE', 'You have no such payee at another bank.');
    return { name: saved.name, reference: saved.reference, payee: payeeOfPlan(saved) };
  }
  requireCheck(call, payee);
  // Set only if the customer wants the payee kept. It travels in the order, and transfer saves him
  // after the payment.
  const unsaved = isSaved ? payee : undefined;
  // Details that can't be saved should fail now, before an order is stored.
  if (unsaved) describedPayee(call.customer.books, atOtherBank, fieldsOf(unsaved));
  return {
    name: payee.payeeName,
    reference: payee.billRefNumber,
    payee: payeeOfPlan({ number: payee.accountNumber }),
    unsaved,
  };
}

function preprocess(call: ServiceCall): Answer<'payments/externalDomesticPreprocess'> {
  const { customer, market } = call;
  const sent = v.parse(request, call.body);
  // What remains in receiver is the payee for the plan and, for somebody new, the unsaved details;
  // both go into the order unchanged.
  const { name, reference, ...receiver } = receiverOf(call, sent);
  const from = payerIn(payingAccounts(call), sent.sourceAccountId);
  const amount = amountOf(sent.transactionAmount, from.currency);
  const terms = termsOf(sent.scheduleDate, sent.recurrence);
  const { quoteId } = sent;
  const quote = promisedFor(call, { ...terms, from, to: market.currency, quoteId });
  // A quote holds for one amount only, because its received sum was worked out for that amount.
  // Two Big objects have to be compared with eq, not with ===.
  if (quote && !quote.amount.eq(amount)) throw otherAmount();
  const received = quote?.received ?? amount;
  // The limits apply to what arrives, and both ends are allowed: a saved payee can get from 1 to
  // 5000, a new one up to 1000, so 1000.01 to somebody new is refused.
  if (received.lt(limits.least) || received.gt(limits[sent.adhocPayee ? 'adhoc' : 'most']))
    throw new Refusal('OVER_LIMIT', 'This is too little, or more than you can send at a time.');
  const purpose = sent.transferPurpose;
  // The description is the reference if there is one. Otherwise RENT gives 'Rent', while OTHER
  // gives 'Transfer' instead of its title.
  const payment: Payment = {
    from,
    to: name,
    amount,
    description: reference || (purpose === 'OTHER' ? 'Transfer' : purposes[purpose]),
    limit: sent.adhocPayee ? 'ADHOC' : 'DOMXFERONL',
  };
  // A payment planned for later needn't be covered yet, so funds are checked only if it is due.
  // The check of the day follows in either case.
  if (isDue(terms.date)) customer.books.checkFunds(from, payment.amount);
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  return { controlFlowId: transfers.review(call, { payment, ...receiver, ...terms }) };
}

/**
 * Whatever is left of the order after payment, payee and unsaved is taken as its terms. A field
 * added to Order has to be named here as well, or it would slip into them.
 */
function transfer(
  call: ServiceCall,
  { payment, payee, unsaved, ...terms }: Order,
): Answer<'payments/externalDomesticAdhocTransfer'> {
  // What held at the review may hold no longer, and no money moves before all is right.
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  // The customer's payees may have changed since the review. After payAndPlan a refusal would come
  // too late, as the money would have been dealt with already.
  if (unsaved) describedPayee(call.customer.books, atOtherBank, fieldsOf(unsaved));
  // Paying comes before saving, so a payment that fails leaves no new payee behind.
  const transactionReferenceId = payAndPlan(call, payment, terms, payee);
  if (unsaved) save(call, unsaved);
  return { transactionReferenceId };
}

/** Customers in the United Kingdom pay people at other banks, once their names are checked. */
export const externalDomestic: Answers = {
  markets: {
    UK: {
      lumora: {
        externalDomesticRule: {
          amountEntryPage: {
            amount: { minAmtValue: limits.least.toFixed(2), maxAmtValue: limits.most.toFixed(2) },
          },
        },
      },
    },
  },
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
    'payments/externalDomesticAccounts': accounts,
    'payments/externalDomesticRate': (call) =>
      rateFor(call, {
        from: payerIn(payingAccounts(call), accountsIn(call).sourceAccountId),
        to: call.market.currency,
      }),
    'payments/externalDomesticAdhocNameCheck': nameCheck,
    'payments/externalDomesticSavePayee': protect('authentication/externalDomesticPayee', savePayee),
    'payments/externalDomesticPreprocess': preprocess,
    'payments/externalDomesticAdhocTransfer': protect('authentication/externalDomestic', (call) =>
      transfers.confirm(call, (order) => transfer(call, order)),
    ),
  },
};
