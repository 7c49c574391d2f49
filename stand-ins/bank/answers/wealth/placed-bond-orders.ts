/*
 * Answers for the bonds that a customer holds and the orders he has placed: it lists both, shows a
 * change that an order carries, and changes or cancels orders. A change takes two calls. The first
 * checks the wanted values, compares the order before and after, and puts the change aside under a
 * control flow id; the second checks consents and carries it out. Orders are searched only within
 * the customer's own investment accounts.
 */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answer, EntryOf, UncheckedBody } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import {
  type BondChange,
  type BondOrder,
  bondOrdersIn,
  cancelBondOrder,
  changeableBondOrder,
  changeBondOrder,
  checkBondOrder,
  isOpen,
  nominalHeld,
  openBondOrder,
  sellableNominal,
  settledOn,
} from '#stand-ins/bank/books/bond-orders';
import { bonds, yieldToCall, yieldToMaturity } from '#stand-ins/bank/books/bonds';
import { type Books, notYours, oneOf } from '#stand-ins/bank/books/books';
import { today } from '#base/days';
import type { Customer } from '#stand-ins/bank/books/customers';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { protect } from '#stand-ins/bank/proofs';
import { checkConsents, describe, duration, goodTillOf, reviewOf } from './bonds';

/** What has been bought keeps the yield of that day. */
function yieldsAt(order: BondOrder, price: Big) {
  // An order without a trade day counts from the day it was placed. The price is handed in
  // separately because viewInstruction asks for the yields at a changed price.
  const { bond, date, tradedOn = date } = order;
  const bought = isOpen(order) ? today() : tradedOn;
  return {
    yieldToMaturity: yieldToMaturity(bond, price, bought),
    yieldToCall: yieldToCall(bond, price, bought),
  };
}

/** Nobody is paid for what has come to nothing. */
function paidOn(order: BondOrder) {
  // An executed order has one settlement day, counted from its trade day. An open one could still
  // be carried out on any day from today to goodTill, so it gets the settlement days for both ends
  // of that span.
  const { status, date, tradedOn = date, goodTill } = order;
  if (status === 'EXECUTED') return { valueDate: settledOn(tradedOn) };
  if (status === 'CANCELLED' || status === 'EXPIRED') return {};
  return { valueDate: settledOn(today()), maxValueDate: settledOn(goodTill) };
}

/** No request tells whether a buyer has found a top pick among the recommended bonds, or by himself. */
function classificationOf({ isAdvised, side, bond }: BondOrder) {
  // Advice is looked at first, so an advised purchase of a top pick is SOLICITED. Without advice,
  // buying a top pick leaves the field undefined, while selling the same bond is UNSOLICITED.
  if (isAdvised) return 'SOLICITED';
  return side === 'BUY' && bond.isTopPick ? undefined : 'UNSOLICITED';
}

function orderView(order: BondOrder): EntryOf<Answer<'ebonds/viewOrderList'>['orderDetails']> {
  const { bond, status, goodTill, date } = order;
  const { securityCode, securityName, issuerName, securityCurrencyCode, couponRate } = describe(bond);
  // Quantity, price and yields are those of the order itself, even when it carries a change;
  // instructionFlag tells that there is one, and viewInstruction gives its values. An order placed
  // on the 3rd and good until the 5th is GTD, one good until the 3rd is DAY. A bond without a
  // maturity date counts as perpetual.
  return {
    securityCode,
    securityName,
    issuerName,
    securityCurrencyCode,
    couponRate,
    ...yieldsAt(order, order.price),
    ...paidOn(order),
    isinNumber: bond.isin,
    securitySubType: bond.coupon,
    maturityDate: bond.maturesOn,
    perpetualFlag: !bond.maturesOn,
    id: order.id,
    orderReferenceId: order.reference,
    orderTransactionType: order.side,
    orderQuantity: decimalText(order.nominal, bond.currency),
    orderPriceAmount: order.price.toFixed(2),
    orderStatus: status,
    orderDuration: goodTill > date ? 'GTD' : 'DAY',
    orderDate: date,
    tradeDate: date,
    instructionFlag: order.change !== undefined,
    settlementAccountId: order.cash.id,
    transactionClassification: classificationOf(order),
    dealerRemarks:
      status === 'EXPIRED'
        ? `Nobody has ${order.side === 'BUY' ? 'sold' : 'bought'} at this price in time.`
        : undefined,
  };
}

function listOrders({ customer: { books }, query }: ServiceCall): Answer<'ebonds/viewOrderList'> {
  const account = oneOf(books.accounts('investment'), query.get('accountId'));
  const wanted = query.get('transactionStatus');
  // Without a transactionStatus, or with an empty one, orders of each status are listed.
  const found = bondOrdersIn(books, account).filter(({ status }) => !wanted || status === wanted);
  return paged('orderDetails', found.map(orderView), query);
}

/**
 * Holdings are listed by account, so a bond held in two accounts gives two entries, and one with
 * nothing held in an account gives none there. What is held and what can be sold are worked out
 * separately and may differ.
 */
const holdings = ({ customer: { books } }: ServiceCall): Answer<'ebonds/holdings'> => ({
  holdings: books.accounts('investment').flatMap((account) =>
    bonds
      .filter((bond) => nominalHeld(books, account, bond).gt(0))
      .map((bond) => ({
        bondsDetails: describe(bond),
        investmentAccountId: account.id,
        userHoldings: decimalText(nominalHeld(books, account, bond), bond.currency),
        availableHoldings: decimalText(sellableNominal(books, account, bond), bond.currency),
      })),
  ),
});

/**
 * Looks through all investment accounts of the customer, as the reference comes without an
 * account. A missing reference, a mistyped one and one of another customer all end in the same
 * refusal, which does not tell them apart.
 */
function orderBy(books: Books, reference: unknown): BondOrder {
  const order = books
    .accounts('investment')
    .flatMap((account) => bondOrdersIn(books, account))
    .find((one) => one.reference === reference);
  if (!order) throw notYours();
  return order;
}

function viewInstruction({ customer: { books }, query }: ServiceCall): Answer<'ebonds/viewInstruction'> {
  const order = orderBy(books, query.get('orderReferenceId'));
  // If the order carries a change, its nominal and price are shown; otherwise those of the order.
  // Yields are worked out from the same price, so the numbers belong together.
  const { nominal, price } = order.change ?? order;
  const yields = yieldsAt(order, price);
  return {
    orderQuantity: decimalText(nominal, order.bond.currency),
    bondsYieldToMaturityValidFlag: yields.yieldToMaturity !== undefined,
    bondsYieldtomaturityPrice: yields.yieldToMaturity,
    bondsYieldToCallValidFlag: yields.yieldToCall !== undefined,
    bondsYieldtocallPrice: yields.yieldToCall,
  };
}

/**
 * What is kept between preprocess and confirm. isSpecial stands beside the change because it is
 * needed for the check of consents but is no part of what is written to the order.
 */
interface Reviewed {
  readonly order: BondOrder;
  readonly change: BondChange;
  readonly isSpecial: boolean;
}
const reviewed = orders<Reviewed>();

/**
 * The expiryGoodTillDate written out here replaces the one that comes with duration, so it must
 * stay below the spread.
 */
const sent = v.object({
  ...duration,
  /** Missing: as it is. */
  expiryGoodTillDate: v.optional(duration.expiryGoodTillDate),
  orderReferenceId: v.string(),
  newNominalAmount: v.string(),
  newCustomerPrice: v.string(),
});

/**
 * Measured from today, not from the day of the order: one placed on the 3rd and good until the 5th
 * is DAY when looked at on the 5th, although orderView still lists it as GTD.
 */
const durationType = ({ goodTill }: BondChange) => (goodTill > today() ? 'GOOD_TILL_DATE' : 'DAY');

function preprocess(
  call: ServiceCall<Customer, UncheckedBody<'ebonds/bondsModifyPreprocess'>>,
): Answer<'ebonds/bondsModifyPreprocess'> {
  const { books } = call.customer;
  const wanted = v.parse(sent, call.body);
  // The customer sends the reference, but changeableBondOrder wants the id. Going through orderBy
  // first also makes sure that the order is his.
  const order = changeableBondOrder(books, orderBy(books, wanted.orderReferenceId).id);
  // A request that names no date keeps the day until which the order is good now; goodTillOf then
  // treats it like a date that was sent.
  const { expiryGoodTillDate = order.goodTill } = wanted;
  const change: BondChange = {
    nominal: amountOf(wanted.newNominalAmount, order.bond.currency),
    price: plainDecimal(wanted.newCustomerPrice, 3),
    goodTill: goodTillOf({ ...wanted, expiryGoodTillDate }),
    isNightOrder: wanted.nightOrderFlag,
  };
  // The draft is a new object with the changed values laid over the order, so nothing is written
  // to the order while the customer is still reviewing.
  const draft = { ...order, ...change };
  checkBondOrder(books, draft, order);
  // The same calculation runs for the order and for the draft, so old and new accrued interest
  // differ only by what the change brings.
  const before = reviewOf(call, order);
  const after = reviewOf(call, draft);
  const isSpecial = wanted.specialTransactionTypes.length > 0;
  // The general review fields are those of the draft, and the old and new pairs are added after
  // them. Only confirm changes the order, with what is stored here.
  return {
    ...after,
    securityCurrencyCode: order.bond.currency,
    oldAccuredInterestRate: before.accruedInterest,
    oldMaximumAccruedInterest: before.maximumAccruedInterest,
    oldOrderDurationType: durationType(order),
    newAccuredInterestRate: after.accruedInterest,
    newMaximumAccruedInterest: after.maximumAccruedInterest,
    newOrderDurationType: durationType(change),
    controlFlowId: reviewed.review(call, { order, change, isSpecial }),
  };
}

const confirm = (call: ServiceCall) =>
  reviewed.confirm(call, ({ order, change, isSpecial }) => {
    const { books } = call.customer;
    // Consents are checked against the order as it will be, with the new values laid over the old,
    // and before anything is changed.
    checkConsents(call, { ...order, ...change, isSpecial });
    // It may have been carried out since the review.
    changeBondOrder(books, changeableBondOrder(books, order.id), change);
    return { orderReferenceId: order.reference, orderStatus: order.status };
  });

/** Customers sell bonds, and look after what they have ordered. */
export const placedBondOrders: Answers = {
  markets: { AE: { functionsEligible: { ebonds: { ISSWAPISSUENAMESUPPORT: true } } } },
  ways: [
    {
      group: 'Wealth',
      label: 'Bond orders',
      key: 'EBONDS',
      shows: 'Bond orders',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Sell a bond',
      key: 'EBONDS-INPUT-SELL',
      shows: 'Sell a bond',
      customer: 'demo-wealth',
    },
  ],
  services: {
    'ebonds/holdings': holdings,
    'ebonds/viewOrderList': listOrders,
    'ebonds/viewInstruction': viewInstruction,
    'ebonds/deleteOrder': ({ customer: { books }, uri }) => {
      cancelBondOrder(openBondOrder(books, uri[0]));
      return {};
    },
    'ebonds/bondsModifyPreprocess': preprocess,
    'ebonds/fetchModifyConfirmation': protect('authentication/ebonds', confirm),
  },
};
