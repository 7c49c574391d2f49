/*
 * Makes bar codes for paying a card in cash, for signed-on customers and for visitors alike. The
 * first step lists cards and limits, the second offers amounts, and the last makes the slip. The
 * later two steps find the card anew from the fields of the call, so nothing is kept between them.
 * What differs is how the card is found and which amounts are allowed: customers choose freely
 * within the range, visitors are held to what is due.
 */
import type Big from 'big.js';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { barcodeFor, payableCards } from '#stand-ins/bank/books/card-bills';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { leastDueOn } from '#stand-ins/bank/card-ledger';
import type { Market } from '#stand-ins/bank/markets';
import { describe, labelOf, shownBalance } from '#stand-ins/bank/profile';
import { recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';

type AnyCall = FormCall<Visitor>;

interface Holding {
  readonly holder: Customer;
  readonly card: Account;
}

/**
 * Narrows the type as well, so that code behind this test may use the customer without a further
 * check.
 */
const isCustomer = (call: AnyCall): call is FormCall => call.customer !== undefined;

/** What shops take in cash, in the market's own money. */
const rangeIn = ({ priceLevel }: Market) => ({ Min: 100 * priceLevel, Max: 50_000 * priceLevel });

function start(call: AnyCall) {
  // A visitor has no cards to choose from yet; he gets an empty answer and enters his details in
  // the form.
  if (!isCustomer(call)) return {};
  const { customer, market } = call;
  const cards = payableCards(customer);
  if (cards.length === 0) throw new Refusal('NO_CARD', 'You have no card that could be paid.');
  return {
    cardList: cards.map((card) => describe(customer.books, card)),
    validation: Object.entries(rangeIn(market)).map(([key, value]) => ({
      associateFieldKey: 'RANGE',
      key,
      value: String(value),
    })),
  };
}

/** Customers choose one of theirs. Visitors show that they hold it. */
function cardOf(call: AnyCall): Holding {
  // Customers pick from their own payable cards by id. For a visitor, tax number and date of birth
  // find the holder, and the card number is then sought among that holder's cards alone.
  const { customers, fields, secret } = call;
  if (isCustomer(call))
    return { holder: call.customer, card: oneOf(payableCards(call.customer), fields['cardUuid']) };
  const holder = customers.find(
    ({ taxNumber, bornOn }) => taxNumber === fields['NATIONALID'] && bornOn === fields['DOB'],
  );
  const card = holder && payableCards(holder).find(({ number }) => number === fields['CARDNO']);
  // Whichever detail is wrong, recognised is handed the same undefined, so the cause isn't told
  // apart here.
  return recognised(call, card && secret('CVV2') === cardPrint.cvv ? { holder, card } : undefined);
}

/** What is due, as far as shops take it. */
function amountsFor({ market }: AnyCall, { holder: { books }, card }: Holding) {
  // With a price level of 1 the range is 100 to 50,000, both ends included. If 60,000 is owed and
  // 3,000 is the least due, just the 3,000 is offered.
  const { Min, Max } = rangeIn(market);
  const amounts: readonly { readonly name: string; readonly amount: Big }[] = [
    { name: 'The least that is due', amount: leastDueOn(books, card, market) },
    { name: 'All that you owe', amount: shownBalance(books, card) },
  ];
  return amounts.filter(({ amount }) => amount.gte(Min) && amount.lte(Max));
}

function getAmounts(call: AnyCall) {
  const held = cardOf(call);
  const amounts = amountsFor(call, held);
  if (amounts.length === 0)
    throw new Refusal('NOTHING_DUE', 'Nothing is due on this card that a shop would take.');
  return {
    amounts: amounts.map(({ name, amount }) => ({ name, amount: decimalText(amount, held.card.currency) })),
  };
}

function generate(call: AnyCall) {
  const { fields, market } = call;
  const held = cardOf(call);
  const { holder, card } = held;
  // Visitors have no password to retype; for them the card details checked in cardOf do this work.
  if (isCustomer(call)) checkRetyped(call, 'password');
  const amount = amountOf(fields['AMOUNT'], card.currency);
  const { Min, Max } = rangeIn(market);
  // Visitors pay what is due, and nothing else.
  const isAllowed = isCustomer(call)
    ? amount.gte(Min) && amount.lte(Max)
    : amountsFor(call, held).some((due) => due.amount.eq(amount));
  if (!isAllowed)
    throw new Refusal('BAD_AMOUNT', 'We can make no slip for this amount. Please choose another.');
  return {
    barcode: barcodeFor(holder, card, amount),
    cardName: labelOf(card),
    amount: decimalText(amount, card.currency),
    currency: card.currency,
  };
}

/** Bar codes with which cards can be paid in cash, also for who is not signed on. */
export const paymentSlips: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Payment slip',
      key: 'PNT_GenPaymentSlip',
      isLegacy: true,
      shows: 'Payment slip',
      visitor: 'too',
    },
  ],
  rules: { globalConfig: { coToggleConst: { PNTGenPay: 'PNT_GenPaymentSlip' } } },
  visitors: {
    forms: { 'paySlipGeneration/ktro_common_noForm': { '': start, getAmounts, generate } },
    pages: { paySlipGeneration: { action: 'PNT/payslip/flow.action' } },
  },
};
