import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { FundPurchases } from '../fund-purchases';
import { ClosedHalf } from '../parts/closed-half';
import { InvestAmount } from '../parts/invest-amount';
import { OfferTerms } from '../parts/offer-terms';
import { OrderHolders } from '../parts/order-holders';
import { OrderNext } from '../parts/order-next';
import { unitPriceOf } from '../../shared/fund-lines';
import { canGoOn } from '../../shared/fund-purchase';
import { beginAmounts, fundPurchaseRoad } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts } from '../texts';

/** How much is invested at once, and how much each month. */
@Component({
  selector: 'fund-amounts',
  imports: [AsyncPipe, ClosedHalf, controls, InvestAmount, OfferTerms, OrderHolders, OrderNext],
  template: `
    @if (order.fund; as fund) {
      @if (texts$ | async; as texts) {
        <zorv-page>
          <page-header [title]="texts.Hdr_Amounts" [backLabel]="texts.Txt_Aria_Back" />
          <main class="page-body">
            <div class="card">
              <div list-row>
                {{ fund.fundName }}
                <small>{{
                  fillIn(texts.Txt_Price, {
                    price: unitPriceOf(fund, utils),
                    date: showDay(fund.netAssetValueDate),
                  })
                }}</small>
                <order-holders [account]="order.account" [planAccount]="order.planAccount" />
              </div>
              <offer-terms [fund]="fund" />
            </div>
            @if (order.relationship?.canOrder?.once) {
              <invest-amount
                [fund]="fund"
                [usesOffer]="order.promoStatusFlag"
                [(amount)]="order.transactionAmount"
              />
            }
            @if (rules.isRspAcctSupported && order.relationship?.canOrder?.monthly) {
              <invest-amount
                [isMonthly]="true"
                [fund]="fund"
                [usesOffer]="order.promoStatusFlag"
                [(amount)]="order.regularSavingsPlanAmount"
              />
            }
            @if (order.relationship; as relationship) {
              <closed-half [relationship]="relationship" />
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
  protected readonly unitPriceOf = unitPriceOf;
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
}
