/*
 * Shows a bottom sheet for one tapped share: its current quote, the lists that hold it, and the
 * ways to buy, sell or change lists. The parent drives it through `tapped`: a share opens the
 * sheet and requests a quote, `undefined` closes it. When the sheet closes by itself it emits
 * `closed`, and the parent is expected to clear its share in answer. The figures depend on
 * `thirdPartyDataFlag`, while the orders stand outside the quote and can be used before it has
 * arrived.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { NEVER } from 'rxjs';
import { showAmount, withCurrency } from '#base/money';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { showReturn } from '../../shared/percent';
import { StockPricesApi } from '../../shared/stock-prices-api';
import { type PricedStock, type StockWatchlist } from '../../shared/stock-records';
import { orderAddress, steps } from '../road';
import { loadTexts } from '../texts';

/** What a share costs now, and on which lists it is. From there the customer buys or sells it, or changes them. */
@Component({
  selector: 'watched-stock',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="closed.emit()">
        <h2>{{ stock?.stockName }}</h2>
        @if (quote.value; as now) {
          <div>
            @if (now.thirdPartyDataFlag) {
              @for (
                fact of [
                  [texts.Lbl_Price, now.lastTradedPrice],
                  [texts.Lbl_Bid, now.bidPrice],
                  [texts.Lbl_Ask, now.askPrice],
                ];
                track $index
              ) {
                @if (fact[1]) {
                  <div list-row>
                    {{ fact[0]
                    }}<span end>{{ withCurrency(now.currencyCode, showAmount(fact[1], utils.format)) }}</span>
                  </div>
                }
              }
              <div list-row>
                {{ texts.Lbl_Change }}<span end>{{ showReturn(now.percentageChange, utils.format) }}</span>
              </div>
            }
            <button type="button" list-row icon="star" (click)="changeLists()">
              {{ texts.Btn_Lists }}<small>{{ isOnNone ? texts.Txt_OnNone : names }}</small>
            </button>
          </div>
        } @else {
          <loading-state [of]="quote" [failure]="texts.Err_Load" />
        }
        <zorv-button [text]="texts.Btn_Buy" (onTapEmitter)="order('BUY')" />
        <zorv-button quiet [text]="texts.Btn_Sell" (onTapEmitter)="order('SELL')" />
      </zorv-bottomsheet>
    }
  `,
  styles: ':host { display: contents; }',
})
export class WatchedStock {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(StockPricesApi);
  private readonly wayBack = inject(WayBack);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('WatchedStock');
  /**
   * Held as fields because the template cannot reach imported functions.
   */
  protected readonly showAmount = showAmount;
  protected readonly withCurrency = withCurrency;
  protected readonly showReturn = showReturn;
  /**
   * Reads `stock` when it runs, so the share has to be set before `again()`. Until the first tap
   * there is none, and `NEVER` keeps it from asking.
   */
  protected readonly quote = new Loading(() => (this.stock ? this.api.getQuote(this.stock) : NEVER));
  /** Stays while the sheet sinks. */
  protected stock?: PricedStock;
  /**
   * Kept apart from `stock`, which cannot tell whether the sheet is open as it outlasts the
   * closing.
   */
  protected isOpen = false;

  /** The sheet is open while there is one. */
  @Input() set tapped(stock: PricedStock | undefined) {
    // `undefined` lowers the sheet and returns early, leaving the share and its quote in place so
    // that the sheet does not go blank on its way down.
    this.isOpen = stock !== undefined;
    if (!stock) return;
    this.stock = stock;
    this.quote.again();
  }

  @Input({ required: true }) lists!: readonly StockWatchlist[];
  /** The tab of the investors' home on which this stands. */
  @Input() previousModule?: string;
  /**
   * The parent has to clear `tapped` on this. Otherwise a second tap on the same share would be no
   * change to the input, the setter would not run and the sheet would stay closed.
   */
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * Lists whose `stockCodes` are not known are left out. For share X, a list Tech with X and a
   * list Banks without codes give `Tech`.
   */
  protected get names(): string {
    return this.lists
      .filter(({ stockCodes }) => stockCodes?.includes(this.stock?.stockCode ?? ''))
      .map(({ watchlistName }) => watchlistName)
      .join(', ');
  }

  /** As far as the bank has said what is on each. */
  protected get isOnNone(): boolean {
    // Says so only when each list has its codes; an empty array counts as known. With one list
    // unknown this is `false` and the template shows the empty `names`. Without lists at all it is
    // `true`.
    return !this.names && this.lists.every(({ stockCodes }) => stockCodes);
  }

  /**
   * Hands the address of the order to `wayBack` and not to the animated routing that `changeLists`
   * uses. Without a share it does nothing.
   */
  protected order(side: 'BUY' | 'SELL'): void {
    if (this.stock) this.wayBack.leadOn(orderAddress(this.stock, side));
  }

  protected changeLists(): void {
    // The empty object lets the destructuring pass when no share has been tapped.
    const { stockCode, stockMarket } = this.stock ?? {};
    const queryParams = { stockCode, stockMarket, previousModule: this.previousModule };
    this.animation.routingService('forward', '', steps.listsForStock, { queryParams });
  }
}
