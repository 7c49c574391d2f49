import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { FundQuestions } from '#domains/wealth/fund-search/public';
import type { FundFee } from '../../shared/fund-records';
import { endChallenge } from '../../shared/first-investment';
import { FundPurchases } from '../fund-purchases';
import { feeOf, isSome, lastPaymentOf, resultOf } from '../../shared/fund-purchase';
import { fundPurchaseRoad } from '../road';
import { tellKrqResult, tellPage, tellSummary, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

interface Half {
  readonly kind: 'OneTime' | 'Monthly';
  readonly amount: Decimal;
  readonly isTaken: boolean;
  readonly reference?: string;
  readonly fee?: FundFee;
}

/** What the bank has taken of the order. Whoever was sent here by his first investment goes back there. */
@Component({
  selector: 'fund-order-result',
  imports: [AsyncPipe, controls, FundQuestions],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [hasFailed]="result !== 'Successful'"
            [title]="texts.Hdr_Results[result]"
            [text]="texts.Txt_Results[result]"
          />
          @for (half of halves; track half.kind) {
            <div class="card">
              <div list-row [icon]="half.isTaken ? 'tick' : 'warning'">
                {{ texts.Lbl_Halves[half.kind] }}
                <small>{{ half.isTaken ? texts.Txt_Taken[half.kind] : texts.Txt_NotTaken }}</small>
                <strong end>{{ money(half.amount) }}</strong>
              </div>
              @if (half.reference) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Reference"
                  [contentValue]="half.reference"
                  [a11yUIUXAria]="texts.Lbl_Reference + ' ' + half.reference.split('').join(' ')"
                />
              }
              @if (isSummaryShown && half.fee; as fee) {
                <zorv-label-value [labelValue]="texts.Lbl_Fee" [contentValue]="feeIn(fee, texts)" />
              }
            </div>
          }
          <button type="button" class="link" [attr.aria-expanded]="isSummaryShown" (click)="showSummary()">
            {{ isSummaryShown ? texts.Link_HideSummary : texts.Link_ShowSummary }}
          </button>
          @if (isSummaryShown && order.fund && order.reviewed) {
            <div class="card">
              <zorv-label-value [labelValue]="texts.Lbl_Fund" [contentValue]="order.fund.fundName" />
              <zorv-label-value
                [labelValue]="texts.Lbl_OrderDate"
                [contentValue]="showDay(order.reviewed.orderDate)"
              />
              @if (order.monthlyStartDate && order.purchase.reply?.rspOrderConfirmationFlag) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_FirstDay"
                  [contentValue]="showDay(order.monthlyStartDate)"
                />
                <zorv-label-value
                  [labelValue]="texts.Lbl_LastDay"
                  [contentValue]="lastPayment ? showDay(lastPayment) : texts.Txt_UntilCancelled"
                />
              }
              @if (
                order.reviewed.dividendInstruction ?? order.fund.assetClass.dividendDistributionFrequency;
                as earnings
              ) {
                <zorv-label-value [labelValue]="texts.Txt_DividendDistribution" [contentValue]="earnings" />
              }
            </div>
          }
        </main>
        <div class="page-actions">
          @if (isChallenge) {
            <zorv-button [text]="texts.Btn_Readiness" (onTapEmitter)="navigateToFR()" />
          }
          <zorv-button [quiet]="isChallenge" [text]="texts.Btn_MFTradeConf_Done" (onTapEmitter)="goBack()" />
          @if (isKrq) {
            <button type="button" class="link" (click)="goToFAQ()">
              {{ texts.Btn_MFTradeConf_ViewFAQ }}
            </button>
          }
          @if (isKrq || result !== 'Successful') {
            <button type="button" class="link" (click)="goToContact()">
              {{ texts.Btn_MFTradeConf_ContactUS }}
            </button>
          }
        </div>
        <question-sheet
          [status]="isNoticeOpen"
          [title]="texts.Hdr_Notice"
          [text]="texts.Txt_Notice"
          [noText]="texts.Btn_Notice"
          (no)="leave()"
        />
        @if (isKrq) {
          <zorv-bottomsheet [status]="isAsking" (resetContent)="isAsking = false">
            <h2>{{ texts.Btn_MFTradeConf_ViewFAQ }}</h2>
            <fund-questions />
          </zorv-bottomsheet>
        }
      </zorv-page>
    }
  `,
})
export class FundOrderResult {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly phone = inject(BridgeService);
  private readonly rules = inject(FundPurchases).rules;
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('result');
  protected readonly showDay = showDay;
  protected readonly order = fundPurchaseRoad.state;
  protected readonly isKrq = inject(ActivatedRoute).snapshot.data['isKrq'] === true;
  protected readonly lastPayment = lastPaymentOf(this.order);
  protected readonly halves = this.findHalves();
  protected readonly result = resultOf(this.halves.map(({ isTaken }) => isTaken));
  protected isChallenge =
    this.result === 'Successful' && this.store.getCustStore('investmentSelectorTQFlow') === 'TQ';
  protected isSummaryShown = false;
  protected isNoticeOpen = false;
  protected isAsking = false;

  constructor() {
    if (this.isKrq || this.isChallenge)
      tellKrqResult(this.analytics, this.order, this.result, this.isChallenge);
    else tellPage(this.analytics, 'mac-search-to-buy-700', this.order);
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  protected feeIn({ feeAmount, discountedFeeAmount }: FundFee, { Txt_Discounted }: Texts['result']): string {
    return discountedFeeAmount
      ? fillIn(Txt_Discounted, { fee: this.money(discountedFeeAmount), full: this.money(feeAmount) })
      : this.money(feeAmount);
  }

  protected showSummary(): void {
    this.isSummaryShown = !this.isSummaryShown;
    tellSummary(this.analytics, this.isSummaryShown, !isSome(this.order.transactionAmount));
  }

  /** The bank may call before it carries out a single order: he is told so once, as he leaves. */
  protected goBack(): void {
    if (this.isChallenge) tellTap(this.analytics, 'doneInReadiness');
    const isOrdered = this.halves.some(({ kind, isTaken }) => kind === 'OneTime' && isTaken);
    if (this.rules.enableRemoteChannelValidation && isOrdered) this.isNoticeOpen = true;
    else this.leave();
  }

  protected leave(): void {
    this.isNoticeOpen = false;
    tellTap(this.analytics, 'leave');
    this.phone.setAccountRefresh({ refreshCustInfo: 'true', refreshBalanceInfo: 'true' });
    this.wayBack.leave(home);
  }

  protected goToFAQ(): void {
    this.isAsking = true;
  }

  protected goToContact(): void {
    this.wayBack.leadOn('help');
  }

  /** The outside wealth platform goes on with him. A second visit doesn't lead there again. */
  protected navigateToFR(): void {
    tellTap(this.analytics, 'backToReadiness');
    const contextId = this.store.getCustStore('investmentSelectorTQContextId');
    const relayState = this.store.getCustStore('actionChallengeRelayStateForDashboard');
    endChallenge(this.store);
    this.isChallenge = false;
    this.phone.callTQLMF({ flow: 'TQ', contextId, relayState });
  }

  private findHalves(): readonly Half[] {
    const { transactionAmount, regularSavingsPlanAmount, reviewed, purchase } = this.order;
    return [
      ...(isSome(transactionAmount)
        ? [
            {
              kind: 'OneTime' as const,
              amount: transactionAmount,
              isTaken: purchase.reply?.oneTimeOrderConfirmationFlag === true,
              reference: purchase.reply?.oneTimeOrderReferenceId,
              fee: reviewed && feeOf(reviewed, 'once'),
            },
          ]
        : []),
      ...(isSome(regularSavingsPlanAmount)
        ? [
            {
              kind: 'Monthly' as const,
              amount: regularSavingsPlanAmount,
              isTaken: purchase.reply?.rspOrderConfirmationFlag === true,
              reference: purchase.reply?.rspOrderReferenceId,
              fee: reviewed && feeOf(reviewed, 'monthly'),
            },
          ]
        : []),
    ];
  }
}
