/*
 * Lists what was bought with a Pay Later card and lets the customer pay it back early or spread it
 * over another term. Both actions take two calls: a preprocess checks the wish, keeps it as an
 * order and returns its controlFlowId, and the confirmation carries it out. The address names the
 * account, and a purchase is looked up among those of that account. Reviews are meant to leave the
 * purchases as they are; it is the confirmations that change them.
 */
import type Big from 'big.js';
import type { UncheckedBody } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import {
  dueOf,
  feeFor,
  leftOf,
  longerFor,
  overdueOf,
  payerOf,
  purchasesOn,
  repay,
  spread,
  tenors,
  termsOf,
} from '#stand-ins/bank/books/pay-later';
import type { Account, InstalmentPlan } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

type Ask<Service extends 'payment_plan_change_preprocess' | 'payment_preprocess'> = ServiceCall<
  Customer,
  UncheckedBody<`BNPL/${Service}`>
>;

const accountOf = ({ customer: { books }, uri: [id] }: Pick<ServiceCall, 'customer' | 'uri'>): Account => {
  const account = books.account(id);
  termsOf(account);
  return account;
};

function purchaseOf(call: Pick<ServiceCall, 'customer' | 'uri'>, reference: unknown): InstalmentPlan {
  // A reference from another of the customer's accounts is not found here, since the search stays
  // within the account of the address.
  const purchase = purchasesOn(call.customer.books, accountOf(call)).find(({ id }) => id === reference);
  if (!purchase) throw new Refusal('NO_SUCH_PURCHASE', 'We do not know this purchase.');
  return purchase;
}

/**
 * Undefined when no instalment has this status; the fields on the next one are then undefined,
 * too.
 */
const nextOf = (plan: InstalmentPlan) => dueOf(plan).find(({ status }) => status === 'DUE');

function describe(plan: InstalmentPlan) {
  // The plan's amount includes the fee: 105 with a fee of 5 is shown as a purchase of 100.
  const { id, card, description, bookedOn, amount, months } = plan;
  const next = nextOf(plan);
  return {
    loanReferenceNumber: id,
    merchantName: description,
    transactionDate: bookedOn,
    transactionAmount: money(amount.minus(feeFor(card)), card),
    loanProcessingFeeAmount: money(feeFor(card), card),
    loanTenor: months,
    remainingDueAmount: money(leftOf(plan), card),
    overdueAmount: money(overdueOf(plan), card),
    nextDueDate: next?.dueOn,
    nextDueAmount: next && money(next.open, card),
    eligibleTenorList: longerFor(plan).map((offer) => ({ eligibleTenor: String(offer.months) })),
  };
}

interface Change {
  readonly account: Account;
  readonly months: string;
  /** Without one it is the next purchases that change. */
  readonly purchase?: InstalmentPlan;
}

interface Payment {
  readonly purchase: InstalmentPlan;
  readonly amount: Big;
}

const changes = orders<Change>();
const payments = orders<Payment>();

function reviewChange(call: Ask<'payment_plan_change_preprocess'>) {
  const { tenorUpdateCategory, transactionIdentifier, requestedTenorUpdate } = call.body;
  const account = accountOf(call);
  const months = String(requestedTenorUpdate);
  // Here the term has to be one of tenors, compared as text. For another category it goes to
  // spread as it was sent.
  if (tenorUpdateCategory === 'ACCOUNT') {
    if (!tenors.includes(months)) throw new Refusal('NO_SUCH_TERM', 'Please choose one of our plans.');
    return { controlFlowId: changes.review(call, { account, months }), loanTenor: Number(months) };
  }
  const purchase = purchaseOf(call, transactionIdentifier);
  // spread works on this copy, so that the new dates can be shown while the booked plan stays as
  // it is. That holds as long as spread sets fields and does not alter what they refer to. The
  // order below keeps the original, since the change has to land there.
  const changed = { ...purchase };
  spread(changed, months);
  const next = nextOf(changed);
  return {
    controlFlowId: changes.review(call, { account, months, purchase }),
    loanTenor: changed.months,
    nextDueDate: next?.dueOn,
    nextDueAmount: next && money(next.open, account),
    lastDueDate: dueOf(changed).at(-1)?.dueOn,
  };
}

function reviewPayment(call: Ask<'payment_preprocess'>) {
  const { loanReferenceNumber, paymentAmount, paymentOption } = call.body;
  const purchase = purchaseOf(call, loanReferenceNumber);
  // An option other than PAYMENT_OVERDUE means the whole rest. With 80 left and 20 overdue, the
  // amount sent must be exactly 80 or 20 accordingly; other part payments are refused.
  const due = paymentOption === 'PAYMENT_OVERDUE' ? overdueOf(purchase) : leftOf(purchase);
  const amount = amountOf(paymentAmount, purchase.card.currency);
  if (!amount.eq(due))
    throw new Refusal('NOT_DUE', 'What you owe has changed. Please open your purchases again.');
  if (!termsOf(purchase.card).debit)
    throw new Refusal('NO_PAYER', 'Please connect an account first, from which you pay back.');
  const payer = payerOf(call.customer.books, purchase.card);
  // payerOf may answer with text in place of an account, and then there is no balance to check
  // here.
  if (typeof payer !== 'string') call.customer.books.checkFunds(payer, amount);
  return {
    controlFlowId: payments.review(call, { purchase, amount }),
    paymentAmount: money(amount, purchase.card),
  };
}

/** What was bought to be paid later. */
export const payLaterPurchases: Answers = {
  services: {
    'BNPL/purchases': (call) => ({
      loanTenor: termsOf(accountOf(call)).months,
      accountTenorList: tenors.map((eligibleTenor) => ({ eligibleTenor })),
      purchases: purchasesOn(call.customer.books, accountOf(call)).map(describe),
    }),
    'BNPL/repayment_schedules': (call) => {
      // The first part of the address is the account, which purchaseOf reads by itself; the
      // purchase follows it.
      const purchase = purchaseOf(call, call.uri[1]);
      return dueOf(purchase).map(({ dueOn, amount, open, status }) => ({
        dueDate: dueOn,
        instalmentAmount: money(amount, purchase.card),
        openAmount: money(open, purchase.card),
        status,
      }));
    },
    'BNPL/payment_plan_change_preprocess': reviewChange,
    'BNPL/payment_plan_change_confirmation': (call) =>
      changes.confirm(call, ({ account, months, purchase }) => {
        // This changes the booked purchase itself, not the copy that was shown.
        if (purchase) spread(purchase, months);
        else termsOf(account).months = Number(months);
        return {};
      }),
    'BNPL/payment_preprocess': reviewPayment,
    'BNPL/payment_confirmation': (call) =>
      payments.confirm(call, ({ purchase, amount }) => {
        // Two payments of 80 may both have been reviewed while 80 was left. After the first
        // nothing is left, and 0 is less than 80, so the second stops here.
        if (leftOf(purchase).lt(amount)) throw new Refusal('NOT_DUE', 'This has been paid already.');
        return { referenceNumber: repay(call.customer.books, purchase, amount) };
      }),
  },
};
