/** What the bank tells of funds that are traded like shares. */
import { isYes, listedOrNone, numberIn } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { type Known, quoteIn } from '../shared/stock-readers';
import {
  marketBy,
  marketIdOf,
  type PricedStock,
  type StockKey,
  type StockQuote,
} from '../shared/stock-records';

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

interface Option {
  readonly option: string;
  readonly show: string;
}

export interface EtfRange extends Readonly<Record<Dimension, readonly Option[]>>, Partial<Limits> {
  /** Funds of all currencies are compared in this one. */
  readonly priceCurrency: string;
  /** Why there are no limits: the customer sees no prices. */
  readonly error?: string;
}

/** A ticker alone is not enough: on another market it can stand for another fund. */
export interface EtfKey {
  readonly market: string;
  readonly ticker: string;
}

export const keyOf = ({ stockMarket, stockCode: ticker }: StockKey): EtfKey => ({
  market: marketIdOf(stockMarket) ?? '',
  ticker,
});

export interface EtfWish extends Partial<Limits>, Readonly<Record<Dimension, readonly string[]>> {
  readonly sortOption?: SortOption;
  readonly sortOrder: SortOrder;
  /** Without one, on all. */
  readonly market?: EtfMarket;
  /** What he doesn't want to see. */
  readonly removed: readonly EtfKey[];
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
  readonly priceDecimals: number;
  /** What it costs a year, in percent. */
  readonly ratio?: Decimal;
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
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly accounts = inject(StockAccountsApi);

  private get dataToken() {
    return { country: this.common.countryCode };
  }

  getRange(): Observable<EtfRange> {
    return this.bank.call('etfScreener/getRange', { body: { dataToken: this.dataToken } }).pipe(
      map((range) => ({
        ...(Object.fromEntries(dimensions.map((name) => [name, optionsIn(range[name])])) as Options),
        priceCurrency: range.priceCurrency ?? '',
        ...limitsIn(range),
        error: range.error,
      })),
    );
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
    const body = { dataToken: this.dataToken, ...wish, nextStartIndex };
    return this.bank.call('etfScreener/getData', { body }).pipe(
      map(({ funds: told, total, nextStartIndex: next }) => {
        const known = this.accounts.known(marketBy(wish.market));
        const funds = listed('stockCode', told).map((fund) => rowIn(fund, known));
        return { funds, total: numberIn(total) ?? funds.length, ...(next && { nextStartIndex: next }) };
      }),
    );
  }

  getFund(fund: EtfRow): Observable<EtfDetails> {
    return this.bank.call('etfScreener/getFundInfo', { body: keyOf(fund) }).pipe(
      map((fund) => ({
        ...rowIn(fund, this.accounts.known()),
        ratio: readDecimal(fund.ratio),
        pc_3m_top10: isYes(fund.pc_3m_top10),
        turnover_top10: isYes(fund.turnover_top10),
      })),
    );
  }

  getCourse(fund: EtfRow, months: Span): Observable<EtfCourse> {
    return this.bank.call('etfScreener/getCourse', { body: { ...keyOf(fund), months: String(months) } }).pipe(
      map(({ prices = [] }) => ({
        prices: prices.flatMap(({ day, price: given }) => {
          const price = readDecimal(given);
          return day && price ? [{ day, price }] : [];
        }),
      })),
    );
  }
}

type Options = Readonly<Record<Dimension, readonly Option[]>>;

const optionsIn = (options: Reply<'etfScreener/getRange'>[Dimension]): readonly Option[] =>
  listedOrNone('option', options).map(({ option, show }) => ({ option, show: show || option }));

const limitsIn = (range: Reply<'etfScreener/getRange'>): Partial<Limits> =>
  Object.fromEntries(
    measures
      .flatMap((measure) => [`${measure}min`, `${measure}max`] as const)
      .flatMap((name) => {
        const limit = readDecimal(range[name]);
        return limit ? [[name, limit]] : [];
      }),
  );

const rowIn = (
  { issuer = '', performance, turnover, ...fund }: EntryOf<Reply<'etfScreener/getData'>['funds']>,
  known: Known,
): EtfRow & StockQuote => ({
  ...quoteIn(fund, known),
  issuer,
  performance: readDecimal(performance),
  turnover,
});
