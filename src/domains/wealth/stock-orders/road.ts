import type { Scope } from '#base/scope';
import { CallFailure } from '#core/calls/failure';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { saysOrderEnded } from '../shared/placed-order';
import {
  ended,
  type OrderKind,
  type PlacedStockOrder,
  type StockOrderRecord,
  type StockOrderStatus,
} from '../shared/stock-records';
import type { OrderBefore, ReviewedChange, TypedChange } from './order-change';

/** What the customer does at each address. */
export const steps = {
  /** With the `accountId`, unless it is his first, and the `kind` "past" where he follows an order that has ended. */
  orders: 'ebrokerage/trade-status-200',
  order: 'ebrokerage/trade-status-250',
  change: 'ebrokerage/modify-trade-200',
  review: 'ebrokerage/modify-trade-600',
  result: 'ebrokerage/modify-trade-700',
} as const;

/** One change of an order that waits. */
export interface OrderChange {
  typed: TypedChange;
  before?: OrderBefore;
  reviewed?: ReviewedChange;
  readonly submission: Submission<PlacedStockOrder>;
}

/** A look at what he has ordered. */
interface OrdersVisit {
  /** Missing until he turns to one of them. */
  kind?: OrderKind;
  /** Missing: all orders. */
  statusCodes?: readonly StockOrderStatus[];
  keyword: string;
  /** The one that he has opened. */
  order?: StockOrderRecord;
  change?: OrderChange;
}

export const ordersRoad = new Road((): OrdersVisit => ({ keyword: '' }), steps.orders);

/** Back at its details, an order of which the bank has said that it waits no longer doesn't show as if it did. */
export function hear(why: unknown): void {
  const { state } = ordersRoad;
  if (state.order && why instanceof CallFailure && saysOrderEnded(why)) state.order = ended(state.order);
}

export const newChange = (typed: TypedChange, scope: Scope): OrderChange => ({
  typed,
  submission: new Submission(scope),
});
