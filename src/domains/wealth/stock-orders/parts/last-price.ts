import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { getDateString } from '#base/dates';
import { showAmount } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { NamedStock, StockQuote } from '../../shared/stock-records';
import { StockOrderForms } from '../../stock-trade/public';
import { loadTexts, type Texts } from '../texts';

/** What a share costs, and a way to have the latest price. Until that is there, the one before stays. */
@Component({
  selector: 'stock-last-price',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div list-row>
        <small>{{ texts.Txt_OrderStatus_LastPrice }}</small>
        {{ priceIn(texts) }}
        @if (quote?.lastTradedPrice && asOf) {
          <small>{{ texts.Txt_OrderStatus_AsOf }} {{ texts.Txt_OrderStatus_On }} {{ asOf }}</small>
        }
        <button end type="button" class="link" [attr.aria-busy]="isAsking || null" (click)="refreshCall()">
          {{ texts.Link_OrderStatus_Refresh }}
        </button>
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class StockLastPrice implements OnInit {
  private readonly destroyed = inject(DestroyRef);
  private readonly forms = inject(StockOrderForms);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TradeStatus250');
  protected quote?: StockQuote;
  protected isAsking = false;

  @Input({ required: true }) stock!: NamedStock;

  ngOnInit(): void {
    this.refreshCall();
  }

  protected get asOf(): string {
    return getDateString(this.quote?.lastUpdateTimeStamp ?? '', 'dd MMM yyyy');
  }

  /** Nothing while the bank is asked for the first time. */
  protected priceIn({ Txt_NotAvailable }: Texts['TradeStatus250']): string {
    const { quote } = this;
    if (!quote) return this.isAsking ? '' : Txt_NotAvailable;
    if (!quote.lastTradedPrice) return Txt_NotAvailable;
    return `${quote.currencyCode} ${showAmount(quote.lastTradedPrice, this.utils.format, quote.priceDecimals)}`;
  }

  protected refreshCall(): void {
    if (this.isAsking) return;
    this.isAsking = true;
    this.forms
      .quote(this.stock)
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({ next: (quote) => (this.quote = quote), error: () => (this.quote = undefined) });
  }
}
