import { Injectable } from '@angular/core';
import type { Entry } from '#lumora/providers/calls';
import { Flow } from '#lumora/providers/flow';
import {
  marketBy,
  type NewsHeadline,
  type NewsStory,
  type StockMarket,
  type StockQuote,
} from '../shared/stock-records';
import { type ChartChoice, firstChart } from './chart';

interface Visit {
  readonly stockCode?: string;
  readonly stockMarket?: StockMarket;
  /** He has come from his order for it, and goes on with that. */
  readonly isOrdering: boolean;
  /** He has come from one of his watchlists. */
  readonly isWatched: boolean;
  readonly stock?: StockQuote;
  /** The bank has no quote for it. */
  readonly isUnpriced?: boolean;
  readonly chart: ChartChoice;
  /** Missing until the bank has been asked. */
  readonly headlines?: readonly NewsHeadline[];
  readonly nextStartIndex?: string;
  readonly story?: NewsStory;
}

/** The share at which the customer looks, for all its pages. */
@Injectable({ providedIn: 'root' })
export class StockVisit extends Flow<Visit> {
  constructor() {
    super(() => ({ isOrdering: false, isWatched: false, chart: firstChart }));
  }

  /** Whether anybody knows which share is meant. Who tries again means the same one. */
  begins({ params: { stockCode, stockMarket, syncTradeAction, isWatched } }: Entry): boolean {
    if (typeof stockCode === 'string')
      this.begin({
        stockCode,
        stockMarket: marketBy(String(stockMarket)),
        isOrdering: Boolean(syncTradeAction),
        isWatched: Boolean(isWatched),
      });
    return this.state.stockCode !== undefined;
  }
}
