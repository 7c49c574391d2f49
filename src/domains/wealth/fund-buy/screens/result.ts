/*
 * Shows how the one-time and the monthly half of a fund order fared, with fees, taxes and offers
 * in a summary that opens on demand, and leads the customer on from there. The order is
 * fundPurchaseRoad.state, shared with the review screen. Halves, result and challenge are worked
 * out once, while the fields are set up, and each builds on the one above it. Leaving the screen
 * and going to the placed orders both pass through goOn, which may hold them back until a notice
 * is closed.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { showDay } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { fillIn, joined } from '#base/text';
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
import { feeOf, lackFor, rateOf, taxesOf } from '../../shared/fund-costs';
import {
  isOffered,
  lastPaymentOf,
  offerFor,
  orderedHalves,
  type OrderResult,
  resultOf,
} from '../../shared/fund-purchase';
import type { Half } from '../../shared/investment-methods';
import { FundOrderPlace } from '../../shared/fund-order-place';
import { fundPurchaseRoad } from '../road';
import { tellKrqResult, tellPage, tellSummary, tellTap } from '../tags';
import { loadTexts, type Texts, withRate } from '../texts';

/**
 * Text keys for the title, one for each outcome. The satisfies clause makes the compiler ask for
 * another key when OrderResult grows, and as const keeps the literal keys, so that the template
 * can look them up in the typed texts.
 */
const headings = {
  Successful: 'Hdr_MFTrade_Success',
  'Partially Successful': 'Hdr_MFTrade_PartiallyFailed',
  Unsuccessful: 'Hdr_MFTrade_Failed',
} as const satisfies Readonly<Record<OrderResult, string>>;

/** What the bank has taken of the order. Whoever was sent here by his first investment goes back there. */
@Component({
  selector: 'fund-order-result',
  imports: [AsyncPipe, controls, FundQuestions, FundOrderPlace],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [hasFailed]="result !== 'Successful'"
            [title]="texts[headings[result]]"
            [text]="result === 'Partially Successful' ? partIn(texts) : texts.Txt_Results[result]"
          />
          @for (one of halves; track one.half) {
            <div class="card">
              <div list-row [icon]="one.isTaken ? 'tick' : 'warning'">
                @if (one.half === 'once') {
                  {{ texts.Txt_OneTimeMFConfirm_Status }}
                  <small>{{
                    one.isTaken ? texts.Txt_OneTimeMFConfirm_PartiallySuccessful : whyNot(texts)
                  }}</small>
                } @else {
                  {{ texts.Txt_RSPMFConfirm_Status }}
                  <small>{{
                    one.isTaken ? texts.Txt_MonthlyTaken : texts.Txt_RSPTxnStatus_OrderFailed
                  }}</small>
                }
                <strong end>{{ money(one.amount) }}</strong>
              </div>
              @if (one.reference) {
                <zorv-label-value
                  [labelValue]="texts.Txt_OneTimeMFConfirm_TxnID"
                  [contentValue]="one.reference"
                  [a11yUIUXAria]="texts.Txt_OneTimeMFConfirm_TxnID + ' ' + one.reference.split('').join(' ')"
                />
              }
              @if (isSummaryShown && one.isTaken) {
                @if (one.fee; as fee) {
                  <zorv-label-value
                    [labelValue]="nameOf(fee, one.half, texts)"
                    [contentValue]="feeIn(fee, texts)"
                  />
                }
                @for (tax of one.taxes; track $index) {
                  <zorv-label-value [labelValue]="texts.Lbl_Tax" [contentValue]="feeIn(tax, texts)" />
                }
                @if (one.hasOffer) {
                  @if (one.half === 'once') {
                    <zorv-label-value
                      [labelValue]="texts.Txt_OneTimeMFConfirm_Promo"
                      [contentValue]="texts.Txt_MFTradeConfirm_PromoText"
                    />
                  } @else {
                    <zorv-label-value
                      [labelValue]="texts.Txt_RSPMFConfirm_Promo"
                      [contentValue]="texts.Txt_RSPMFConfirm_PromoTxt1"
                    />
                  }
                }
              }
            </div>
          }
          @if (result !== 'Unsuccessful') {
            <fund-order-place
              (pressed)="followOrder()"
              [once]="order.purchase.reply?.once?.isTaken ? order.once.account : undefined"
              [monthly]="order.purchase.reply?.monthly?.isTaken ? order.monthly.account : undefined"
            />
          }
          <button type="button" class="link" [attr.aria-expanded]="isSummaryShown" (click)="showSummary()">
            {{ isSummaryShown ? texts.Link_HideSummary : texts.Link_ShowSummary }}
          </button>
          @if (isSummaryShown && order.fund && order.reviewed) {
            <div class="card">
              <zorv-label-value [labelValue]="texts.Lbl_Fund" [contentValue]="order.fund.fundName" />
              <zorv-label-value
                [labelValue]="texts.Txt_OneTimeMFConfirm_OrderDate"
                [contentValue]="showDay(order.reviewed.orderDate)"
              />
              @if (isKrq) {
                <small>{{ texts.Txt_OrderDate_Info }}</small>
              }
              @if (order.monthlyStartDate && order.purchase.reply?.monthly?.isTaken) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_FirstDay"
                  [contentValue]="showDay(order.monthlyStartDate)"
                />
                <zorv-label-value
                  [labelValue]="texts.Lbl_LastDay"
                  [contentValue]="lastPayment ? showDay(lastPayment) : texts.Txt_RSPMFConfirm_UntillCancelled"
                />
              }
              @if (order.reviewed.dividendInstruction; as earnings) {
                <zorv-label-value [labelValue]="earningsIn(texts)" [contentValue]="earnings" />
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
          (no)="isNoticeOpen = false; next()"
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
  private readonly purchases = inject(FundPurchases);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('result');
  protected readonly headings = headings;
  protected readonly showDay = showDay;
  /**
   * The shared state itself, not a copy. It has to stand above lastPayment and halves, because
   * fields are set in the order they are written and both read it.
   */
  protected readonly order = fundPurchaseRoad.state;
  protected readonly isKrq = inject(ActivatedRoute).snapshot.data['isKrq'] === true;
  protected readonly lastPayment = lastPaymentOf(this.order);
  protected readonly halves = this.findHalves();
  /**
   * False as well when no one-time half was ordered. partIn takes its wording from it, and goOn
   * its decision whether to show the notice.
   */
  private readonly hasBoughtOnce = this.halves.some(({ half, isTaken }) => half === 'once' && isTaken);
  /**
   * Judged once from the halves above, so a reply that changes later doesn't move the result,
   * while the template reads order.purchase.reply anew for the accounts it shows.
   */
  protected readonly result = resultOf(this.halves.map(({ isTaken }) => isTaken));
  /**
   * Needs a full success: after a partial or failed order the readiness button stays away even if
   * the store still says TQ. It isn't readonly because navigateToFR switches it off.
   */
  protected isChallenge =
    this.result === 'Successful' && this.store.getCustStore('investmentSelectorTQFlow') === 'TQ';
  protected isSummaryShown = false;
  protected isNoticeOpen = false;
  /** Where he goes once he has read the notice. */
  protected next = () => {};
  protected isAsking = false;

  /**
   * Missing until the texts have come, and after an unsuccessful order, for which the template
   * leaves this part out. Hence the optional call in followOrder.
   */
  @ViewChild(FundOrderPlace) private readonly placed?: FundOrderPlace;

  constructor() {
    if (this.result !== 'Successful') this.purchases.countAnew();
    // takeUntilDestroyed without an argument works only in an injection context, so this belongs
    // in the constructor. The page is counted when the texts come, because one of them may name
    // the product; a further emission would count it again.
    this.texts$.pipe(takeUntilDestroyed()).subscribe(({ Txt_MFTradeRecap_FundName: product }) => {
      // A challenge is counted through tellKrqResult even outside KRQ, since that function knows
      // the challenge's page.
      if (this.isKrq || this.isChallenge)
        tellKrqResult(this.analytics, this.order, this.result, this.isChallenge, product);
      else tellPage(this.analytics, 'mac-search-to-buy-700', this.order);
    });
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  /** Which half the bank has taken, and which not. */
  protected partIn(texts: Texts['result']): string {
    // Relies on two halves of which just one was taken, as the template calls it only for a
    // partial success. With the one-time half taken, the sentence names one-time first and monthly
    // second; otherwise they swap places.
    return joined(
      ' ',
      texts.Txt_MFTradePartlyFailed_Text1,
      this.hasBoughtOnce ? texts.Txt_InvestmentType_OneTime : texts.Txt_InvestmentType_Monthly,
      texts.Txt_MFTradePartlyFailed_Text2,
      this.hasBoughtOnce ? texts.Txt_InvestmentType_MonthlyCaps : texts.Txt_InvestmentType_OneTimeCaps,
      texts.Txt_MFTradePartlyFailed_Text3,
    );
  }

  /** Only what is bought at once needs its money now. */
  protected whyNot({ Txt_Short, Txt_OneTimeMFConfirm_Unsuccessful }: Texts['result']): string {
    // The empty object lets the destructuring go through when lackFor finds nothing. An account
    // found there is named in the text; otherwise the general wording stands.
    const { account } = lackFor('once', this.order) ?? {};
    return account ? fillIn(Txt_Short, { account: account.accountName }) : Txt_OneTimeMFConfirm_Unsuccessful;
  }

  protected earningsIn(texts: Texts['result']): string {
    if (this.isKrq) return texts.Txt_DividendDistribution;
    return isPositive(this.order.once.amount) ? texts.Txt_OneTimeMF_ReInvestOpt : texts.Txt_RSPMF_ReInvestOpt;
  }

  /**
   * Names the fee with its rate. A monthly fee without a rate gets a label of its own, whereas a
   * one-time fee still goes to withRate, which then receives the empty rate unformatted.
   */
  protected nameOf(fee: FundFee, half: Half, texts: Texts['result']): string {
    const rate = rateOf(fee, this.order.fund ?? {});
    if (half === 'monthly' && !rate) return texts.Txt_RSPMFConfirm_TxnFee;
    return withRate(
      half === 'once' ? texts.Txt_OneTimeMFConfirm_FeePercentage : texts.Txt_RSPMFConfirm_FeePercentage,
      rate && this.utils.amountFormatter(rate),
      texts,
    );
  }

  /**
   * Serves fees and taxes alike. With a fee of 10 discounted to 4, the text is filled with fee 4
   * and full 10, both formatted; without a discounted amount just the 10 is shown.
   */
  protected feeIn({ feeAmount, discountedFeeAmount }: FundFee, { Txt_Discounted }: Texts['result']): string {
    return discountedFeeAmount
      ? fillIn(Txt_Discounted, { fee: this.money(discountedFeeAmount), full: this.money(feeAmount) })
      : this.money(feeAmount);
  }

  protected showSummary(): void {
    this.isSummaryShown = !this.isSummaryShown;
    // Runs after the flip, so the state told is the one he now sees. An order with both halves
    // doesn't count as monthly only.
    tellSummary(this.analytics, this.isSummaryShown, !isPositive(this.order.once.amount));
  }

  protected goBack(): void {
    // Told at the tap, before a notice can hold him back; the tap named leave follows only when he
    // really goes. Once navigateToFR has switched isChallenge off, this one is no longer sent.
    if (this.isChallenge) tellTap(this.analytics, 'doneInReadiness');
    this.goOn(() => this.leave());
  }

  protected followOrder(): void {
    this.goOn(() => this.placed?.showOrders());
  }

  /** The bank may call before it carries out a single order: he is told so once, as he leaves. */
  private goOn(next: () => void): void {
    // Kept before the notice opens, because the sheet's button closes it and then calls whatever
    // stands here.
    this.next = next;
    // Both conditions count: the rule must be switched on and a one-time half taken. If only the
    // monthly half went through, he goes on at once.
    if (this.purchases.rules.enableRemoteChannelValidation && this.hasBoughtOnce) this.isNoticeOpen = true;
    else next();
  }

  private leave(): void {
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
    // Both values are taken out of the store before endChallenge gets hold of it, so that nothing
    // it changes there can reach the call below.
    const contextId = this.store.getCustStore('investmentSelectorTQContextId');
    const relayState = this.store.getCustStore('actionChallengeRelayStateForDashboard');
    endChallenge(this.store);
    this.isChallenge = false;
    this.phone.callTQLMF({ flow: 'TQ', contextId, relayState });
  }

  /**
   * Joins each half with its fee, taxes and offer for the template. Without a reviewed order there
   * is no fee and an empty tax list, which the template's loop takes as it is. The spread makes a
   * new object for each half, so what orderedHalves returned stays as it was.
   */
  private findHalves() {
    const { fund, reviewed, purchase, promoStatusFlag } = this.order;
    return orderedHalves(this.order, purchase.reply).map((one) => ({
      ...one,
      fee: reviewed && feeOf(reviewed, one.half),
      taxes: reviewed ? taxesOf(reviewed, one.half) : [],
      // It costs less.
      hasOffer: promoStatusFlag && isOffered(fund && offerFor(fund, one.half), one.amount),
    }));
  }
}
