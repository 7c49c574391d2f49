import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type {
  BondHolding,
  BondInstruction,
  BondOrderList,
  BondOrderPlaced,
  BondOrderRecord,
  ReviewedBondChange,
} from '#domains/wealth/shared/bond-records';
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
  nominalHeld,
  openBondOrder,
  sellableNominal,
  settledOn,
} from '#stand-ins/bank/books/bond-orders';
import { bonds, yieldToCall, yieldToMaturity } from '#stand-ins/bank/books/bonds';
import { notYours } from '#stand-ins/bank/books/books';
import { oneOf, settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { today } from '#base/days';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { protect } from '#stand-ins/bank/proofs';
import { heldIn, settlementView } from '#stand-ins/bank/settlement';
import { checkConsents, describe, reviewOf } from './bonds';

function instructionView({ bond }: BondOrder, { nominal, price, goodTill, isNightOrder }: BondChange) {
  return {
    orderQuantity: decimalText(nominal, bond.currency) as Decimal,
    orderPriceAmount: price.toFixed(2) as Decimal,
    goodTillDate: goodTill,
    nightOrderFlag: isNightOrder,
    yieldToMaturity: yieldToMaturity(bond, price),
    yieldToCall: yieldToCall(bond, price),
  } satisfies BondInstruction;
}

/** Nobody is paid for what has come to nothing. */
function paidOn(order: BondOrder): Pick<BondOrderRecord, 'valueDate' | 'maxValueDate'> {
  const { status, date, tradedOn = date, goodTill } = order;
  if (status === 'EXECUTED') return { valueDate: settledOn(tradedOn) };
  if (status === 'CANCELLED' || status === 'EXPIRED') return {};
  return { valueDate: settledOn(today()), maxValueDate: settledOn(goodTill) };
}

function orderView(call: ServiceCall, order: BondOrder): BondOrderRecord {
  const { bond, status } = order;
  const { securityCode, securityName, issuerName, isinNumber, ...more } = describe(bond);
  const { securityCurrencyCode, securitySubtype, couponRate, maturityDate } = more;
  return {
    ...{ securityCode, securityName, issuerName, isinNumber },
    ...{ securityCurrencyCode, securitySubtype, couponRate, maturityDate },
    ...instructionView(order, order),
    ...paidOn(order),
    id: order.id,
    orderReferenceId: order.reference,
    accountId: order.account.id,
    orderTransactionType: order.side,
    orderStatus: status,
    tradeDate: order.date,
    settlementAccount: settlementView(call, order.cash),
    transactionClassification:
      order.isAdvised || (order.side === 'BUY' && bond.isTopPick) ? 'SOLICITED' : 'UNSOLICITED',
    dealerRemarks:
      status === 'EXPIRED'
        ? `Nobody has ${order.side === 'BUY' ? 'sold' : 'bought'} at this price in time.`
        : undefined,
  };
}

function listOrders(call: ServiceCall): BondOrderList {
  const { customer, query } = call;
  const { books } = customer;
  const account = oneOf(books.accounts('investment'), query.get('accountId'));
  const wanted = query.get('transactionStatus');
  const found = bondOrdersIn(books, account).filter(({ status }) => !wanted || status === wanted);
  return paged(
    'orderDetails',
    found.map((order) => orderView(call, order)),
    query,
  );
}

function holdings(call: ServiceCall): readonly BondHolding[] {
  const { books } = call.customer;
  return books.accounts('investment').flatMap((account) =>
    bonds
      .filter((bond) => nominalHeld(books, account, bond).gt(0))
      .map((bond) => ({
        bondsDetails: describe(bond),
        account: heldIn(account),
        held: decimalText(nominalHeld(books, account, bond), bond.currency) as Decimal,
        sellable: decimalText(sellableNominal(books, account, bond), bond.currency) as Decimal,
      })),
  );
}

function viewInstruction({ customer: { books }, query }: ServiceCall): BondInstruction {
  const order = books
    .accounts('investment')
    .flatMap((account) => bondOrdersIn(books, account))
    .find(({ reference }) => reference === query.get('orderReferenceId'));
  if (!order) throw notYours();
  return instructionView(order, order.change ?? order);
}

interface Reviewed {
  readonly order: BondOrder;
  readonly change: BondChange;
  readonly isSpecial: boolean;
}
const reviewed = orders<Reviewed>();

const sent = v.object({
  id: v.string(),
  newNominalAmount: v.string(),
  newCustomerPrice: v.string(),
  goodTillDate: v.pipe(v.string(), v.isoDate()),
  nightOrderFlag: v.boolean(),
  specialTransactionTypes: v.array(v.string()),
});

function preprocess(call: ServiceCall): ReviewedBondChange {
  const { books } = call.customer;
  const wanted = v.parse(sent, call.body);
  const order = changeableBondOrder(books, wanted.id);
  const change: BondChange = {
    nominal: amountOf(wanted.newNominalAmount, order.bond.currency),
    price: plainDecimal(wanted.newCustomerPrice, 3),
    goodTill: wanted.goodTillDate,
    isNightOrder: wanted.nightOrderFlag,
  };
  const draft = { ...order, ...change };
  checkBondOrder(books, draft, order);
  const before = reviewOf(call, order);
  const isSpecial = wanted.specialTransactionTypes.length > 0;
  return {
    ...reviewOf(call, draft),
    oldAccruedInterestAmount: before.accruedInterestAmount,
    oldMaximumAccruedInterestAmount: before.maximumAccruedInterestAmount,
    controlFlowId: reviewed.review(call, { order, change, isSpecial }),
  };
}

const confirm = (call: ServiceCall): BondOrderPlaced =>
  reviewed.confirm(call, ({ order, change, isSpecial }) => {
    const { books } = call.customer;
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
      ...{ group: 'Wealth', label: 'Bond orders', key: 'EBONDS', shows: 'Bond orders' },
      customer: 'demo-wealth',
    },
    {
      ...{ group: 'Wealth', label: 'Sell a bond', key: 'EBONDS-INPUT-SELL', shows: 'Sell a bond' },
      customer: 'demo-wealth',
    },
  ],
  services: {
    'ebonds/holdings': (call) => ({
      holdings: holdings(call),
      settlementAccount: settlementAccounts(call).map((account) => settlementView(call, account)),
    }),
    'ebonds/viewOrderList': listOrders,
    'ebonds/viewInstruction': viewInstruction,
    'ebonds/deleteOrder': ({ customer: { books }, body }) => {
      cancelBondOrder(openBondOrder(books, body['id']));
      return {};
    },
    'ebonds/bondsModifyPreprocess': preprocess,
    'ebonds/bondsModifyConfirm': protect('authentication/ebonds', confirm),
  },
};
