import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { amountsStep, fundPurchaseRoad } from '../road';
import { tellLowerAmount, tellLowFunds } from '../tags';
import { loadTexts } from '../texts';

/** The account that is to pay has too little. Nothing was ordered: another can pay, or the order becomes smaller. */
@Component({
  selector: 'fund-low-funds',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <result-message
            [hasFailed]="true"
            [title]="texts.Hdr_LowFunds"
            [text]="fillIn(texts.Txt_LowFunds, { account, amount })"
          />
        </main>
        <div class="page-actions">
          @if (order.settlementAccounts.length > 1) {
            <zorv-button [text]="texts.Btn_Other" (onTapEmitter)="chooseAnother()" />
          }
          <zorv-button
            [quiet]="order.settlementAccounts.length > 1"
            [text]="texts.Btn_Lower"
            (onTapEmitter)="lowerAmount()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class FundLowFunds {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  protected readonly texts$ = loadTexts('lowFunds');
  protected readonly fillIn = fillIn;
  protected readonly order = fundPurchaseRoad.state;
  protected readonly account = this.order.settlementAccount?.accountName ?? '';
  protected readonly amount = inject(AppUtils).formatCurrencyHelper(
    this.order.settlementAccount?.currencyCode,
    this.order.reviewed?.settlementAmount,
  );

  constructor() {
    if (this.common.isKrqFlow) tellLowFunds(this.analytics, this.order);
  }

  protected chooseAnother(): void {
    this.animation.routingService('backward', '', '');
  }

  protected lowerAmount(): void {
    if (this.common.isKrqFlow) tellLowerAmount(this.analytics, this.order);
    this.animation.routingService('backward', '', amountsStep(this.common));
  }
}
