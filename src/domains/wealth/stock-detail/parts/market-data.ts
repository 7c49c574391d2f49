/*
 * Asks on a tap for an address that belongs to the share and opens it in the browser. One flag
 * turns the spinner and bars a second request meanwhile, the other fills the notice above the
 * button.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { StockPricesApi } from '../../shared/stock-prices-api';
import type { NamedStock } from '../../shared/stock-records';
import { loadTexts } from '../texts';

/** Leads to what the provider of the market's data shows of a share. The bank lets the customer in there. */
@Component({
  selector: 'market-data',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="hasFailed ? texts.Err_Provider : ''" />
      <zorv-button quiet [text]="texts.Btn_Provider" [spinnerBtn]="isAsking" (onTapEmitter)="open()" />
    }
  `,
})
export class MarketData {
  private readonly common = inject(CommonService);
  /**
   * Held as a field because open runs on a tap, outside Angular's injection context, where
   * takeUntilDestroyed could not find it by itself.
   */
  private readonly destroyed = inject(DestroyRef);
  private readonly stocks = inject(StockPricesApi);
  protected readonly texts$ = loadTexts('TradeNow350');
  protected isAsking = false;
  protected hasFailed = false;

  @Input({ required: true }) stock!: NamedStock;

  protected open(): void {
    if (this.isAsking) return;
    Object.assign(this, { isAsking: true, hasFailed: false });
    // finalize lowers isAsking after success, failure and destruction alike, so the button cannot
    // stay blocked. Once the component is destroyed, a late address no longer opens the browser.
    this.stocks
      .fetchTrToken(this.stock.stockCode)
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (address) => this.common.openInBrowser(address),
        error: () => (this.hasFailed = true),
      });
  }
}
