import { inject, Injectable } from '@angular/core';
import { addDays, type Day, today } from '#base/days';
import { type Decimal, showAmount } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { PageRoad } from '#lumora/providers/page-road';
import { marketBy, type StockOrderType, type StockSide } from '../shared/stock-records';
import { priceDecimalsOf } from '../shared/stock-rules';
import { weekdaysBetween } from '../shared/trading-days';
import {
  type AccountGroup,
  type Quote,
  type Receipt,
  type ReviewedOrder,
  type Share,
} from './premium-trades';

export type OrderType = Extract<StockOrderType, 'NORMAL_LIMIT_ORDER' | 'MARKET_ORDER'>;
export const types: readonly OrderType[] = ['NORMAL_LIMIT_ORDER', 'MARKET_ORDER'];
export const sides: readonly StockSide[] = ['BUY', 'SELL'];

export interface Draft {
  readonly stock?: Quote;
  /** Missing until he has chosen it. */
  readonly side?: StockSide;
  readonly type: OrderType;
  /** As they are typed, and what they read as. */
  readonly typed: { readonly price: string; readonly quantity: string };
  readonly price?: Decimal;
  readonly quantity?: Decimal;
  readonly goodTill: Day;
}

interface Order extends Draft {
  /** The share that the link has named, until it is there. */
  readonly prefilled?: Share;
  readonly group?: AccountGroup;
  readonly reviewed?: ReviewedOrder;
  readonly order: Submission<Receipt>;
}

/** How many days ahead an order can wait. */
export const mostDays = 30;

export const tradingDays = (): readonly Day[] => weekdaysBetween(today(), addDays(today(), mostDays));

const noDraft = (): Draft => ({
  type: 'NORMAL_LIMIT_ORDER',
  typed: { price: '', quantity: '' },
  goodTill: tradingDays()[0] ?? today(),
});

/** One order, from its form to its result. */
@Injectable({ providedIn: 'root' })
export class TqnTradeRoad extends PageRoad<Order> {
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);

  constructor() {
    super((scope) => ({ ...noDraft(), order: new Submission(scope) }));
  }

  /** A price can be finer than the money in which it is paid. */
  decimalsFor(price?: Decimal, by = priceDecimalsOf): number {
    const { functionsEligible } = this.store.getGlobalConfig();
    return by(functionsEligible, marketBy(this.state.stock?.stockMarket), price);
  }

  readonly showPrice = (price?: Decimal) => showAmount(price, this.utils.format, this.decimalsFor(price));
}
