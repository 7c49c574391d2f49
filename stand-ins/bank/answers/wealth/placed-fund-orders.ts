/*
 * Lists what an investor has ordered of funds, either single orders or monthly savings plans. Both
 * kinds are turned into rows of the same shape, so that one filter by side and date and one way of
 * paging serve both. The request is checked first, and the account must be one of the customer's
 * investment accounts.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import {
  type FundOrder,
  fundOrdersIn,
  planReference,
  plansIn,
  type SavingsPlan,
} from '#stand-ins/bank/books/fund-orders';
import { paged } from '#stand-ins/bank/paged';

/**
 * The fields that orders and plans share. Amounts are written in the currency of the fund, not in
 * that of the settlement account.
 */
const common = ({ fund, amount, cash }: FundOrder | SavingsPlan) => ({
  fundCode: fund.code,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  transactionAmount: decimalText(amount, fund.currency),
  settlementAccountId: cash.id,
});

/**
 * Where units cannot be told yet, unitCount is left out altogether: spreading false adds no field.
 * A purchase that is not yet executed has none, a sale has one from the start.
 */
const orderView = (order: FundOrder) => ({
  ...common(order),
  orderReferenceNumber: order.reference,
  transactionGroup: order.side,
  orderStatus: order.status,
  orderDate: order.date,
  // How many a purchase brings depends on the price of the day on which it is carried out.
  ...((order.side === 'SELL' || order.status === 'EXECUTED') && { unitCount: order.units.toFixed() }),
  feeAmount: decimalText(order.fee, order.fund.currency),
});

/**
 * A plan always counts as an active purchase. Its orderDate is the next day on which it runs, so a
 * search by dates finds plans by what is to come, not by when they were set up.
 */
const planView = (plan: SavingsPlan) => ({
  ...common(plan),
  orderReferenceNumber: planReference(plan),
  transactionGroup: 'BUY' as const,
  orderStatus: 'ACTIVE' as const,
  orderDate: plan.nextOn,
});

/**
 * The default dates enclose any ordinary day, so a missing start or end sets no limit.
 */
const wish = v.object({
  searchByMutualFundAccountId: v.string(),
  searchByOneTimeOrMonthly: v.picklist(['ONE_TIME', 'MONTHLY']),
  searchByAssetType: v.optional(v.string()),
  searchByTransactionGroup: v.optional(v.picklist(['BUY', 'SELL'])),
  searchByOrderStartDate: v.optional(v.pipe(v.string(), v.isoDate()), '0000-01-01'),
  searchByOrderEndDate: v.optional(v.pipe(v.string(), v.isoDate()), '9999-12-31'),
  nextStartIndex: v.optional(v.string(), '0'),
});

function listOfOrders({ customer: { books }, body }: ServiceCall) {
  const wanted = v.parse(wish, body);
  const { searchByAssetType: type, searchByTransactionGroup: side } = wanted;
  const account = oneOf(books.accounts('investment'), wanted.searchByMutualFundAccountId);
  const isWanted = ({ fund }: FundOrder | SavingsPlan) => !type || fund.type === type;
  // The type of the fund has to be filtered before the mapping, because the rows no longer carry
  // it.
  const all =
    wanted.searchByOneTimeOrMonthly === 'MONTHLY'
      ? plansIn(books, account).filter(isWanted).map(planView)
      : fundOrdersIn(books, account).filter(isWanted).map(orderView);
  // Side and date exist under the same names in both kinds of rows, so they are filtered
  // afterwards. ISO dates sort as text, and both ends count as inside. Asking for monthly sales
  // finds nothing, as plans are purchases.
  const found = all.filter(
    ({ transactionGroup, orderDate }) =>
      (!side || transactionGroup === side) &&
      orderDate >= wanted.searchByOrderStartDate &&
      orderDate <= wanted.searchByOrderEndDate,
  );
  // paged reads its start from query parameters, but here the index arrives in the body, so it is
  // wrapped to look like a query.
  return paged('orderDetails', found, new URLSearchParams({ nextStartIndex: wanted.nextStartIndex }), 20);
}

/** Investors look up what they have ordered. */
export const placedFundOrders: Answers = {
  ways: [
    { group: 'Wealth', label: 'Fund orders', key: 'MUTUALFUNDORDERS', shows: 'Fund orders' },
    { group: 'Wealth', label: 'Fund account', key: 'MFACCOUNTINFO', shows: 'Your fund account' },
  ],
  services: { 'mutualFund/listOfOrders': listOfOrders },
};
