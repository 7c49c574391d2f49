import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { FundOffer } from '../../shared/fund-records';
import { FundPurchases } from '../fund-purchases';
import { InvestAmount } from '../parts/invest-amount';
import { OrderNext } from '../parts/order-next';
import { canGoOn } from '../../shared/fund-purchase';
import { beginAmounts, fundPurchaseRoad } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How much is invested at once, and how much each month. */
@Component({
  selector: 'fund-amounts',
  imports: [AsyncPipe, controls, InvestAmount, OrderNext],
  template: `
    @if (order.fund; as fund) {
      @if (texts$ | async; as texts) {
        <zorv-page>
          <page-header [title]="texts.Hdr_Amounts" />
          <main class="page-body">
            <div class="card">
              <div list-row>
                {{ fund.fundName }}
                <small>{{
                  fillIn(texts.Txt_Price, {
                    price: fund.fundCurrencyCode + ' ' + utils.amountFormatter(fund.netAssetValueAmount),
                    date: showDay(fund.netAssetValueDate),
                  })
                }}</small>
                @if (order.account; as account) {
                  <small>
                    {{ texts.Txt_MFTrade_MFAccount }} {{ account.accountName }}
                    {{ account.displayAccountNumber }}
                  </small>
                }
              </div>
              @if (fund.offer; as offer) {
                <button type="button" list-row icon="offer" (click)="openTerms(offer, texts)">
                  {{ fillIn(texts.Txt_Offer, { percent: utils.amountFormatter(offer.feePercentage) }) }}
                  <small>{{ offerIn(offer, texts) }}</small>
                </button>
              }
            </div>
            <invest-amount [fund]="fund" [(amount)]="order.transactionAmount" />
            @if (rules.isRspAcctSupported) {
              <invest-amount [fund]="fund" [isMonthly]="true" [(amount)]="order.regularSavingsPlanAmount" />
            }
          </main>
          <div class="page-actions">
            <order-next [disabled]="!canGoOn(order, rules)" (pressed)="goNext()" />
          </div>
        </zorv-page>
      }
    }
  `,
})
export class FundAmounts {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('amounts');
  protected readonly rules = inject(FundPurchases).rules;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly canGoOn = canGoOn;
  protected readonly order = fundPurchaseRoad.state;

  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    beginAmounts(this.order);
    tellPage(this.analytics, 'macTrade300InvestNow', this.order);
  }

  protected goNext(): void {
    if (this.common.isKrqFlow) tellTap(this.analytics, 'amountsKrq');
    this.next?.goOn();
  }

  protected offerIn(
    { minAmount, maxAmount, expiryDate, numberOfInstallments }: FundOffer,
    texts: Texts['amounts'],
  ): string {
    const money = (amount: Decimal) =>
      this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
    return fillIn(this.rules.isRspAcctSupported ? texts.Txt_OfferBoth : texts.Txt_OfferOnce, {
      least: money(minAmount),
      most: money(maxAmount),
      count: numberOfInstallments,
      date: showDay(expiryDate),
    });
  }

  protected openTerms({ termsUrl }: FundOffer, { Hdr_Terms }: Texts['amounts']): void {
    this.common.openPDF({ docTitle: Hdr_Terms, docUrl: new URL(termsUrl, document.baseURI).href });
  }
}
