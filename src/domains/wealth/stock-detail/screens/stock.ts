/*
 * Shows one share on a page of its own: the address gives the key, the key gives the quote, and
 * the template follows that quote. Until it has a value, a loading state stands in its place, with
 * the words for a failure. `thirdPartyDataFlag` then decides: with it come price, chart, figures
 * and analysts, without it a notice and a button to the agreements, while the news shows both
 * ways. Buying and selling are offered below unless the customer has come from an order, and lead
 * to the order page with the share in the query.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StockPricesApi } from '../../shared/stock-prices-api';
import { stockKeyIn, type StockQuote, type StockSide } from '../../shared/stock-records';
import { formatStockTickerAria } from '../../shared/stock-speech';
import { agreements, showChange, showPrice, showTime, tickerOf } from '../facts';
import { AnalystConsensusComponent } from '../parts/analyst-consensus';
import { MarketData } from '../parts/market-data';
import { NewsList } from '../parts/news-list';
import { StockChartComponent } from '../parts/stock-chart';
import { StockFacts } from '../parts/stock-facts';
import { loadTexts } from '../texts';

/** All that an investor wants to know of a share, before he buys or sells it. */
@Component({
  selector: 'stock-detail',
  imports: [
    AsyncPipe,
    AnalystConsensusComponent,
    controls,
    MarketData,
    NewsList,
    StockChartComponent,
    StockFacts,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Stock" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (quote.value; as stock) {
            <section class="card">
              <h2>{{ stock.stockName }}</h2>
              <small aria-hidden="true">{{ tickerOf(stock) }}</small>
              <span class="visually-hidden">{{ formatStockTickerAria(tickerOf(stock)) }}</span>
              @if (stock.thirdPartyDataFlag) {
                <p class="price">{{ showPrice(stock, stock.lastTradedPrice, utils) }}</p>
                <p [class.gain]="+stock.absoluteChange! > 0" [class.loss]="+stock.absoluteChange! < 0">
                  {{ showChange(stock, utils) }}
                </p>
                @if (showTime(stock); as time) {
                  <small>{{ fillIn(texts.Txt_Updated, { time }) }}</small>
                }
              }
            </section>
            @if (stock.thirdPartyDataFlag) {
              <card-section [title]="texts.Hdr_Price"
                ><stock-chart [stock]="stock" /><market-data [stock]="stock"
              /></card-section>
              <card-section [title]="texts.Hdr_Facts"><stock-facts [stock]="stock" /></card-section>
            } @else {
              <notice-box kind="plain" [text]="texts.Txt_NoPrices" />
              <zorv-button quiet [text]="texts.Btn_Agree" (onTapEmitter)="wayBack.leadOn(agreements)" />
            }
            <card-section [title]="texts.Hdr_News"><news-list [stock]="stock" /></card-section>
            @if (stock.thirdPartyDataFlag) {
              <card-section [title]="texts.Hdr_Analysts"><analyst-consensus [stock]="stock" /></card-section>
            }
          } @else {
            <loading-state [of]="quote" [failure]="texts.Err_Load" />
          }
        </main>
        @if (!isOrdering && quote.value; as stock) {
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Buy" (onTapEmitter)="trade(stock, 'BUY')" />
            <zorv-button quiet [text]="texts.Btn_Sell" (onTapEmitter)="trade(stock, 'SELL')" />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    small {
      color: var(--ink-soft);
    }

    .price {
      margin-top: var(--space-3);
      font-size: var(--text-xl);
      font-weight: 600;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class StockDetailScreen {
  private readonly animation = inject(AnimationService);
  private readonly stocks = inject(StockPricesApi);
  /**
   * Protected and not private, like the fields below it, since an Angular template cannot read
   * private members.
   */
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('TradeNow350');
  /**
   * A template reaches the members of its class but no imports, so the functions that it calls are
   * repeated here as fields.
   */
  protected readonly fillIn = fillIn;
  protected readonly formatStockTickerAria = formatStockTickerAria;
  /**
   * Its line is coloured by the sign of `absoluteChange` as a number: 0, or NaN where it is
   * missing, passes neither comparison and keeps the plain colour.
   */
  protected readonly showChange = showChange;
  protected readonly showPrice = showPrice;
  /**
   * May give nothing, and then the template leaves out the line that says when the price was
   * updated.
   */
  protected readonly showTime = showTime;
  protected readonly tickerOf = tickerOf;
  protected readonly agreements = agreements;
  /** He has come from his order for it, and goes on with that. */
  protected readonly isOrdering = inject(ActivatedRoute).snapshot.queryParamMap.has('syncTradeAction');

  /**
   * The `true` is what StockProvider passes for its `stock`, the price of some minutes ago, so
   * this screen asks for no price of the moment.
   */
  protected readonly quote = loadingByAddress((address) => this.stocks.getQuote(stockKeyIn(address), true));

  /**
   * Of the quote just code, name and market travel on, not the price: selling opens the order page
   * with `side=SELL` beside these three.
   */
  protected trade({ stockCode, stockName, stockMarket }: StockQuote, side: StockSide): void {
    this.animation.routingService('forward', '', 'ebrokerage/trade-now-300', {
      queryParams: { stockCode, stockName, stockMarket, side },
    });
  }
}
