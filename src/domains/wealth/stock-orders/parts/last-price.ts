import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { getDateString } from '#base/dates';
import { type Decimal, showAmount, withCurrency } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { NamedStock, StockQuote } from '../../shared/stock-records';
import { StockOrderForms } from '../../stock-trade/public';
import { loadTexts, type Texts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What a share has cost last shows only while the provider of the market's data has prices. */
    isThirdPartyDataCheckEnabled?: boolean;
  }
}

/** What a share costs, and a way to have the latest price. Until that is there, the one before stays. */
@Component({
  selector: 'stock-last-price',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div list-row>
        <small>{{ texts.Txt_OrderStatus_LastPrice }}</small>
        {{ priceIn(texts) }}
        @if (price && asOf) {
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
  private readonly common = inject(CommonService);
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

  /** Where the market wants that checked, only while whoever provides its data has prices. */
  protected get price(): Decimal | undefined {
    const isChecked = this.common.getFeatureRuleByKey('isThirdPartyDataCheckEnabled') === true;
    return isChecked && !this.quote?.thirdPartyDataFlag ? undefined : this.quote?.lastTradedPrice;
  }

  protected get asOf(): string {
    return getDateString(this.quote?.lastUpdateTimeStamp ?? '', 'dd MMM yyyy');
  }

  /** Nothing while the bank is asked for the first time. */
  protected priceIn({ Txt_NotAvailable }: Texts['TradeStatus250']): string {
    const { quote, price } = this;
    if (!quote) return this.isAsking ? '' : Txt_NotAvailable;
    if (!price) return Txt_NotAvailable;
    return withCurrency(quote.currencyCode, showAmount(price, this.utils.format, quote.priceDecimals));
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
