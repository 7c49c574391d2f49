import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type { PlacedFundOrder } from '#domains/wealth/shared/fund-records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/cash-accounts';
import {
  type FundOrder,
  fundOrdersIn,
  planReference,
  plansIn,
  type SavingsPlan,
} from '#stand-ins/bank/books/fund-orders';
import { paged } from '#stand-ins/bank/paged';
import { accountView } from '#stand-ins/bank/profile';

const common = ({ fund, amount, cash }: FundOrder | SavingsPlan) => ({
  fundCode: fund.code,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  transactionAmount: decimalText(amount, fund.currency) as Decimal,
  settlementAccount: accountView(cash),
});

const orderView = (order: FundOrder): PlacedFundOrder => ({
  ...common(order),
  orderReferenceNumber: order.reference,
  transactionGroup: order.side,
  orderStatus: order.status,
  orderDate: order.date,
  units: order.units.toFixed() as Decimal,
  feeAmount: decimalText(order.fee, order.fund.currency) as Decimal,
});

const planView = (plan: SavingsPlan): PlacedFundOrder => ({
  ...common(plan),
  orderReferenceNumber: planReference(plan),
  transactionGroup: 'BUY',
  orderStatus: 'ACTIVE',
  orderDate: plan.nextOn,
});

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
  const all =
    wanted.searchByOneTimeOrMonthly === 'MONTHLY'
      ? plansIn(books, account).filter(isWanted).map(planView)
      : fundOrdersIn(books, account).filter(isWanted).map(orderView);
  const found = all.filter(
    ({ transactionGroup, orderDate }) =>
      (!side || transactionGroup === side) &&
      orderDate >= wanted.searchByOrderStartDate &&
      orderDate <= wanted.searchByOrderEndDate,
  );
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
