/** What the bank tells of funds that are traded like shares. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { PricedStock, StockQuote } from '../shared/stock-records';

/** By what they can be sorted: what they have gained in three months, what has changed hands today, today's gain. */
export const sortOptions = ['Performance', 'Turnover', 'Gain'] as const;
export type SortOption = (typeof sortOptions)[number];

export const sortOrders = ['DESC', 'ASC'] as const;
export type SortOrder = (typeof sortOrders)[number];

/** Where the bank trades in them. */
export type EtfMarket = 'US' | 'HK' | 'SG';

/** By what they can be narrowed down. Where nothing is chosen, all show. */
export const dimensions = ['regions', 'assetClasses', 'issuers', 'exchanges', 'currencies'] as const;
export type Dimension = (typeof dimensions)[number];

export const measures = ['price', 'volume', 'ratio'] as const;
export type Measure = (typeof measures)[number];

/** From the lowest to the highest. */
export type Limits = Readonly<Record<`${Measure}${'min' | 'max'}`, Decimal>>;

export interface Option {
  readonly option: string;
  readonly show: string;
}

export interface EtfRange extends Readonly<Record<Dimension, readonly Option[]>>, Partial<Limits> {
  /** Funds of all currencies are compared in this one. */
  readonly priceCurrency: string;
  /** Why there are no limits: the customer sees no prices. */
  readonly error?: string;
}

export interface EtfWish extends Partial<Limits>, Readonly<Record<Dimension, readonly string[]>> {
  readonly sortOption?: SortOption;
  readonly sortOrder: SortOrder;
  /** Without one, on all. */
  readonly market?: EtfMarket;
  /** By their codes: what he doesn't want to see. */
  readonly removed: readonly string[];
}

/** Without prices, neither performance nor turnover is there. */
export interface EtfRow extends PricedStock {
  readonly issuer: string;
  /** Over three months, in percent. */
  readonly performance?: Decimal;
  /** Of today, in its own currency: "12.4M". */
  readonly turnover?: string;
}

export interface EtfDetails extends StockQuote, EtfRow {
  /** What it costs a year, in percent. */
  readonly ratio: Decimal;
  /** Among the ten of all that have gained most, or have been traded most. */
  readonly pc_3m_top10: boolean;
  readonly turnover_top10: boolean;
}

/** Months. */
export const spans = [6, 12, 36, 60] as const;
export type Span = (typeof spans)[number];

export interface EtfCourse {
  readonly prices: readonly { readonly day: Day; readonly price: Decimal }[];
}

@Injectable({ providedIn: 'root' })
export class EtfData {
  private readonly bank = inject(AppController);

  getRange(): Observable<EtfRange> {
    return this.ask('getRange');
  }

  /** Page by page. */
  getData(
    wish: EtfWish,
    nextStartIndex?: string,
  ): Observable<{
    readonly funds: readonly EtfRow[];
    readonly total: number;
    readonly nextStartIndex?: string;
  }> {
    return this.ask('getData', { ...wish, nextStartIndex });
  }

  getFund(stockCode: string): Observable<EtfDetails> {
    return this.ask('getFund', { stockCode });
  }

  getCourse(stockCode: string, months: Span): Observable<EtfCourse> {
    return this.ask('getCourse', { stockCode, months });
  }

  private ask<Data>(operation: string, wish: object = {}): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('etfScreener', operation, wish).pipe(map(rsData));
  }
}
