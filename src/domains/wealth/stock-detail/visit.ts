import { Injectable } from '@angular/core';
import type { Entry } from '#lumora/providers/calls';
import { PageRoad } from '#lumora/providers/page-road';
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
  readonly stockName?: string;
  readonly stockMarket?: StockMarket;
  /** The account that holds it, if he has come from there. */
  readonly accountId?: string;
  /** He has come from his order for it, and goes on with that. */
  readonly isOrdering: boolean;
  /** He has come from one of his watchlists. */
  readonly isWatched: boolean;
  /** With its price as it was some minutes ago. Whoever only looks at it pays for no other. */
  readonly stock?: StockQuote;
  /** With the price of the moment. */
  readonly quote?: StockQuote;
  readonly chart: ChartChoice;
  /** Missing until the bank has been asked. */
  readonly headlines?: readonly NewsHeadline[];
  readonly nextStartIndex?: string;
  readonly story?: NewsStory;
}

/** The share at which the customer looks, for all its pages. */
@Injectable({ providedIn: 'root' })
export class StockVisit extends PageRoad<Visit> {
  constructor() {
    super(() => ({ isOrdering: false, isWatched: false, chart: firstChart }));
  }

  /** Whether anybody knows which share is meant. Who tries again means the same one. */
  begins({ params }: Entry): boolean {
    const { stockCode, stockName, stockMarket, accountId, syncTradeAction, isWatched } = params;
    if (typeof stockCode === 'string')
      this.begin({
        stockCode,
        ...(typeof stockName === 'string' && { stockName }),
        stockMarket: marketBy(String(stockMarket)),
        ...(typeof accountId === 'string' && { accountId }),
        isOrdering: Boolean(syncTradeAction),
        isWatched: Boolean(isWatched),
      });
    return this.state.stockCode !== undefined;
  }
}
