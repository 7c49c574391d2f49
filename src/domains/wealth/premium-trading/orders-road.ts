import { Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { type Decimal, withCurrency } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import type { AppUtils } from '#core/market/app-utils';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import { saysOrderEnded } from '../shared/placed-order';
import { showSharePrice } from '../shared/stock-lines';
import { ended, type StockOrderRecord } from '../shared/stock-records';
import type { AccountGroup, OrderDetails, Receipt, ReviewedOrder } from './premium-trades';

/** How far back past orders show, unless he says otherwise. */
export const usualDate = 'MONTH';

/** What he can narrow the list by, beside the account group. What is empty narrows nothing. */
export const filters = ['status', 'activity', 'channel', 'type', 'duration', 'date'] as const;
export type FilterName = (typeof filters)[number];
export interface Filter extends Readonly<Record<FilterName, string>> {
  readonly from?: Day;
  readonly to?: Day;
}

export const noFilter: Filter = {
  status: '',
  activity: '',
  channel: '',
  type: '',
  duration: '',
  date: usualDate,
};

interface Road {
  readonly isPast: boolean;
  readonly group?: AccountGroup;
  readonly filter: Filter;
  /** As he is about to choose them. */
  readonly wanted: Filter & { readonly accountId: string };
  /** Whose day he is about to choose. */
  readonly end: 'from' | 'to';
  readonly orders?: readonly StockOrderRecord[];
  readonly nextStartIndex?: string;

  /** The one that he has opened. */
  readonly order?: StockOrderRecord;
  readonly details?: OrderDetails;
  readonly typed: { readonly price: string; readonly quantity: string };
  /** What the bank makes of just this change. */
  readonly reviewed?: ReviewedOrder;
  readonly change: Submission<Receipt>;
  readonly cancellation: Submission;
}

/** What the pages on a premium client's orders share. */
@Injectable({ providedIn: 'root' })
export class TqnOrdersRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      isPast: false,
      filter: noFilter,
      wanted: { ...noFilter, accountId: '' },
      end: 'from',
      typed: { price: '', quantity: '' },
      change: new Submission(scope),
      cancellation: new Submission(scope),
    }));
  }

  openOrder(order: StockOrderRecord, details: OrderDetails): void {
    this.set({
      ...standing(order, details),
      reviewed: undefined,
      change: new Submission(this.scope),
      cancellation: new Submission(this.scope),
    });
  }

  /** Once the bank has said that the order waits no longer, neither its page nor the list shows it as if it did. */
  hear(why: CallFailure): void {
    const { order, orders, details } = this.state;
    if (!order || !saysOrderEnded(why)) return;
    this.set({
      order: ended(order),
      details: details && { ...details, canChange: false, canCancel: false, filledQuantity: undefined },
      orders: orders?.filter((one) => one.orderReferenceNumber !== order.orderReferenceNumber),
    });
  }
}

/** As the bank has it by now. */
export const standing = (order: StockOrderRecord, details: OrderDetails) => ({
  order: {
    ...order,
    securitiesBrokerageOrderStatus: details.orderStatus ?? order.securitiesBrokerageOrderStatus,
  },
  details,
});

export const isAtMarket = ({ price, securityBrokerageOrderType: type }: StockOrderRecord): boolean =>
  !price && type?.includes('MARKET') === true;

export const showPrice = (order: StockOrderRecord, price: Decimal, utils: AppUtils): string =>
  withCurrency(order.currencyCode, showSharePrice(price, order, utils));

/** A word that the app doesn't know stands for itself: "PARTIALLY_FILLED" as "Partially filled". */
export const named = (names: Readonly<Record<string, string>>, code = ''): string =>
  names[code] ?? code.charAt(0) + code.slice(1).toLowerCase().replaceAll('_', ' ');
