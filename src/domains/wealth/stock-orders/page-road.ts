import { Injectable } from '@angular/core';
import type { Scope } from '#base/scope';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import { saysOrderEnded } from '../shared/placed-order';
import type { CoverageReminders } from '../shared/stock-coverage';
import {
  type BrokerageAccount,
  ended,
  type OrderKind,
  type PlacedStockOrder,
  type StockMarket,
  type StockOrderChannel,
  type StockOrderDuration,
  type StockOrderRecord,
  type StockOrderStatus,
  type StockOrderType,
  type StockQuote,
  type StockSide,
  type StockTradeAdvice,
} from '../shared/stock-records';
import type { OrderBefore, ReviewedChange, TypedChange } from './order-change';
import { usualSpan } from './order-days';

/** What is missing narrows nothing. */
export interface Filter {
  readonly market?: StockMarket;
  readonly side?: StockSide;
  readonly status?: StockOrderStatus;
  readonly type?: StockOrderType;
  readonly duration?: StockOrderDuration;
  readonly channel?: StockOrderChannel;
  /** Of past orders: so many days, or those from the one to the other. */
  readonly span: number | 'other';
  /** As they are typed. */
  readonly from: string;
  readonly to: string;
}

export const noFilter: Filter = { span: usualSpan, from: '', to: '' };

interface Road {
  readonly accounts?: readonly BrokerageAccount[];
  readonly account?: BrokerageAccount;
  readonly kind: OrderKind;
  readonly filter: Filter;
  /** As he is about to choose it. */
  readonly wanted: Filter;
  /** The day for which the calendar is open. */
  readonly end: 'from' | 'to';
  readonly keyword: string;
  readonly orders?: readonly StockOrderRecord[];
  readonly nextStartIndex?: string;

  /** The one that he has opened. */
  readonly order?: StockOrderRecord;
  readonly cancellation: Submission;
  readonly advices?: readonly StockTradeAdvice[];
  readonly advice?: StockTradeAdvice;

  readonly before?: OrderBefore;
  readonly quote?: StockQuote;
  readonly reminders?: CoverageReminders;
  readonly typed?: TypedChange;
  readonly reviewed?: ReviewedChange;
  readonly change: Submission<PlacedStockOrder>;
}

/** What a new choice among the orders begins with. */
const untouched = (scope: Scope) => ({
  cancellation: new Submission(scope),
  change: new Submission<PlacedStockOrder>(scope),
  advices: undefined,
  advice: undefined,
  before: undefined,
  reviewed: undefined,
});

/** What the pages on a customer's orders share. */
@Injectable({ providedIn: 'root' })
export class PlacedOrdersRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      kind: 'current',
      filter: noFilter,
      wanted: noFilter,
      end: 'from',
      keyword: '',
      ...untouched(scope),
    }));
  }

  openOrder(order: StockOrderRecord): void {
    this.set({ order, ...untouched(this.scope) });
  }

  /** Once the bank has said that the order waits no longer, neither its page nor the list shows it as if it did. */
  hear(why: CallFailure): void {
    const { order, orders } = this.state;
    if (!order || !saysOrderEnded(why)) return;
    this.set({
      order: ended(order),
      orders: orders?.filter((one) => one.orderReferenceNumber !== order.orderReferenceNumber),
    });
  }
}
