/*
 * Shows the order as priced, lets the customer change how it is paid, and sends it once he has
 * consented. The order is fundPurchaseRoad.state, shared with the result screen; a change is
 * written into it and then priced again through pricing. Confirming runs from confirm, which may
 * stop at a notice, through the warnings sheet to submitOrder, whose outcome decides the next
 * screen or the error shown here. The confirm button waits for a price, a consent and an order
 * that isTaken accepts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { EMPTY, mergeMap, type Observable, of } from 'rxjs';
import { trusted } from '#base/addresses';
import { showDay } from '#base/days';
import { isPositive } from '#base/money';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { changeOrder, type HalfDraft, type OrderChange } from '../../shared/fund-draft';
import { unitPriceOf } from '../../shared/fund-lines';
import { FundOrdersApi } from '../../shared/fund-orders-api';
import { FundPapers } from '../../shared/fund-papers';
import { isTaken, lackOfMoney } from '../../shared/fund-purchase';
import { placedFundOrders } from '../../shared/last-fund-order';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { FundPurchases } from '../fund-purchases';
import { OfferTerms } from '../parts/offer-terms';
import { type Consent, OrderConsent } from '../parts/order-consent';
import { OrderHolders } from '../parts/order-holders';
import { OrderPayment } from '../parts/order-payment';
import { OrderRefusal } from '../parts/order-refusal';
import { OrderWarnings } from '../parts/order-warnings';
import { goalDayOf, warningsFor } from '../purchase';
import { fundPurchaseRoad, isMoneyMarket, originStep, steps } from '../road';
import { tellReview, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The order as it will be booked. What the customer still changes is priced anew before he can confirm it. */
@Component({
  selector: 'review-fund-order',
  imports: [
    AsyncPipe,
    controls,
    OfferTerms,
    OrderConsent,
    OrderHolders,
    OrderPayment,
    OrderRefusal,
    OrderWarnings,
  ],
  template: `
    @let fund = order.fund;
    @let reviewed = order.reviewed;
    @if (fund && reviewed && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="order.purchase.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ fund.fundName }}
              <order-holders
                [once]="order.once.amount ? order.once.account : undefined"
                [monthly]="order.monthly.amount ? order.monthly.account : undefined"
              />
            </div>
            <zorv-label-value
              [labelValue]="texts.Lbl_OrderDate"
              [contentValue]="showDay(reviewed.orderDate)"
            />
            @if (reviewed.dividendInstruction; as earnings) {
              <zorv-label-value [labelValue]="earningsIn(texts)" [contentValue]="earnings" />
            }
            @if (fund.netAssetValueAmount) {
              <zorv-label-value
                [labelValue]="
                  joined(
                    ' ',
                    texts.Txt_RSPMFRecap_FundNAV,
                    fund.netAssetValueDate && texts.Txt_RSPMFRecap_AsOf,
                    showDay(fund.netAssetValueDate)
                  )
                "
                [contentValue]="unitPriceOf(fund, utils)"
              />
            }
            @if (isKrqFlow) {
              <zorv-label-value
                [labelValue]="texts.Lbl_TxnType"
                [contentValue]="order.selectedFund ? texts.Txt_TxnType_NonAdvised : texts.Txt_TxnType_Advised"
              />
              <offer-terms [fund]="fund" />
            }
            @if (order.goal) {
              <zorv-label-value [labelValue]="texts.Lbl_Goal" [contentValue]="goalIn(texts)" />
            }
          </div>
          <notice-box [text]="reviewed.orderApplicableInNextCycleFlag ? texts.Txt_NextCycle : ''" />
          <order-payment
            [order]="order"
            [firstDayOn]="purchases.firstDayOn"
            (changed)="change($event)"
            (topUp)="showLowFunds()"
          />
          @if (pricing.hasFailed) {
            <order-refusal
              [why]="pricing.why"
              (retry)="pricing.again()"
              (profileWanted)="openRiskProfile(order.relationship?.relationshipId)"
            />
          }
          @if (!hidesDocuments) {
            <h2>{{ texts.Txt_LegalDoc_Title }}</h2>
            @if (isRspAcctSupported) {
              <p>{{ texts.Txt_OfferDocuments }}</p>
            }
            <div class="card">
              @for (one of fund.documents; track one.url) {
                <button
                  type="button"
                  list-row
                  icon="document"
                  [attr.aria-label]="texts.Txt_Aria_PDF + ' ' + one.title"
                  (click)="papers.open(one)"
                >
                  {{ one.title }}
                </button>
              }
            </div>
          }
          <order-consent [readsLater]="hidesDocuments" (consentChange)="consent = $event" />
          @if (!pricing.value && !pricing.hasFailed) {
            <loading-state [of]="pricing" failure="" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          @if (pricing.value && !consent) {
            <small role="status">{{ texts.Txt_Missing }}</small>
          }
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!pricing.value || !consent || !isTaken(reviewed, order)"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="confirm(warnings)"
          />
          <zorv-button
            quiet
            [text]="texts.Btn_Cancel"
            [disabled]="order.purchase.isBusy"
            (onTapEmitter)="close()"
          />
        </div>
        <question-sheet
          [status]="isSttShown"
          [title]="texts.Hdr_Stt"
          [text]="texts.Txt_Stt"
          [yesText]="texts.Btn_Stt"
          [noText]="texts.Btn_NotNow"
          (yes)="wayBack.leadOn('help')"
          (no)="isSttShown = false"
        />
        <order-warnings #warnings (confirmed)="submitOrder(texts)" />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class ReviewFundOrder {
  protected readonly papers = inject(FundPapers);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly orders = inject(FundOrdersApi);
  private readonly phone = inject(BridgeService);
  protected readonly purchases = inject(FundPurchases);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('review');
  protected readonly isTaken = isTaken;
  protected readonly joined = joined;
  protected readonly unitPriceOf = unitPriceOf;
  protected readonly showDay = showDay;
  protected readonly order = fundPurchaseRoad.state;
  protected readonly isKrqFlow = this.common.isKrqFlow;
  /**
   * Compared with true, so a rule that isn't set lists the documents on the page. When it holds,
   * the phone shows them instead, through readDocuments.
   */
  protected readonly hidesDocuments = this.purchases.rules.hideDocumentation === true;
  protected readonly isRspAcctSupported = this.purchases.rules.isRspAcctSupported;
  /**
   * Empty until order-consent reports one. While it is empty the button is disabled, and
   * submitOrder checks again because the warnings sheet stands between the two.
   */
  protected consent?: Consent;
  protected error = '';
  protected readonly openRiskProfile = wayToRiskProfile();
  protected readonly pricing = new Loading(() => this.purchases.review());

  /** The bank has to check such an order first. A link shows that once, and is gone from the address then. */
  protected isSttShown =
    isMoneyMarket(this.order) && inject(ActivatedRoute).snapshot.queryParamMap.has('showSttSctAlert');

  constructor() {
    this.texts$
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => tellReview(this.analytics, this.order, texts.Txt_MFTradeRecap_FundName));
    // isSttShown has read the address by now, so clearing it doesn't close the sheet. The empty
    // queryParams drop all parameters, not just this one, and replaceUrl keeps the old address out
    // of the history; otherwise going back would open the notice again.
    if (this.isSttShown) void inject(Router).navigate([], { queryParams: {}, replaceUrl: true });
  }

  protected confirm(warnings: OrderWarnings): void {
    const { order } = this;
    if (isMoneyMarket(order)) tellTap(this.analytics, 'buyMoneyMarket');
    // Set on each try, so a notice left open by the link closes if the order doesn't need it. Only
    // an explicit true in the reviewed order counts.
    this.isSttShown = isMoneyMarket(order) && order.reviewed?.sttOrSct === true;
    // The warnings sheet answers through its confirmed event, which calls submitOrder; nothing is
    // sent from here. When the notice is shown, the try ends there.
    if (!this.isSttShown) warnings.confirm(warningsFor(order));
  }

  protected earningsIn(texts: Texts['review']): string {
    // Outside KRQ the one-time amount alone decides, so an order with both halves takes the
    // one-time wording.
    if (this.isKrqFlow) return texts.Txt_DividendDistribution;
    return isPositive(this.order.once.amount)
      ? texts.Txt_OneTimeMFRecap_ReInvestOpt
      : texts.Txt_RSPMFRecap_ReInvestOpt;
  }

  protected change(change: OrderChange): void {
    // The order is changed first, because the new price has to be for what he has just chosen. The
    // other way round the old choice would be priced.
    changeOrder(this.order, change);
    this.pricing.again();
  }

  protected showLowFunds(): void {
    this.animation.routingService('forward', '', steps.lowFunds);
  }

  protected goalIn(texts: Texts['review']): string {
    const { fund, goal } = this.order;
    // The goal is an amount in the fund's currency. With a day the text is filled with both, such
    // as 5,000 and the date shown; without one the amount stands alone.
    const amount = this.utils.formatCurrencyHelper(fund?.fundCurrencyCode, goal);
    const day = goalDayOf(this.order);
    return day ? fillIn(texts.Txt_Goal, { amount, date: showDay(day) }) : amount;
  }

  protected submitOrder(texts: Texts['review']): void {
    const { consent, order } = this;
    if (!order.reviewed || !consent) return;
    this.error = '';
    // read is handed over as a function, so the documents open when it is called and not here,
    // while the arguments are put together.
    const plan = this.orders.buy(order.reviewed, { ...consent, read: () => this.readDocuments() });
    // A shallow copy of the order as he confirmed it. purchase is the same object in both, so
    // putting the copy back later doesn't undo what the reply left in it.
    const confirmed = { ...order };
    // Not tied to the life of this screen: an outcome is still handled after he has left it, which
    // the copy above is for.
    order.purchase.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to the amounts while the bank was busy with the order.
        Object.assign(order, confirmed);
        // Money-market orders take the KRQ result even outside that flow. replaceUrl puts the
        // result in place of this screen, so that going back from it doesn't bring up an order
        // already placed.
        const result = this.isKrqFlow || isMoneyMarket(order) ? steps.resultKrq : steps.result;
        this.animation.routingService('forward', '', result, { replaceUrl: true });
      }
      // Whether the order went through isn't known here, so he is led to his placed orders and not
      // offered another try, which could buy twice.
      if (outcome.kind === 'unknown') this.animation.returnTo(placedFundOrders);
      if (outcome.kind !== 'refused') return;
      if (outcome.why.customCode === lackOfMoney) {
        // Whoever was to pay is named there, and stays until the customer chooses another.
        const chosen = ({ payer }: HalfDraft) => ({ payer: payer && { ...payer, isProposed: false } });
        // Both halves get it, whichever lacked the money. A proposed payer keeps its other values
        // and only loses the mark, and a half without a payer stays without one. No error is shown
        // here, as he goes straight to the low-funds step.
        changeOrder(order, { once: chosen(order.once), monthly: chosen(order.monthly) });
        return this.showLowFunds();
      }
      // reasonIn may find no text for this refusal; the general one then fills the notice, so he
      // isn't left without a word.
      this.error = reasonIn(outcome.why, texts) ?? texts.Err_Confirm;
      // The purchases learn of the refusal before pricing starts again, because the new price is
      // asked of them.
      this.purchases.heedRefusal(outcome.why);
      this.pricing.again();
    });
  }

  protected close(): void {
    // If he begins anew, then with other amounts.
    this.order.enteredFor = undefined;
    this.animation.returnTo(...originStep(this.common));
  }

  /** Where the page lists none, the phone shows them all. Who closes them orders nothing. */
  private readDocuments(): Observable<object> {
    // An empty object adds nothing to the order, yet it is a value: the order can go on, where
    // EMPTY would end it.
    if (!this.hidesDocuments) return of({});
    const documents = (this.order.fund?.documents ?? []).map(({ title, url }) => ({
      title,
      url: trusted(url),
    }));
    // One document without a usable address stops them all: he is notified, and no PDF is opened.
    // A fund without documents passes this check, and the phone gets an empty list.
    if (documents.some(({ url }) => !url)) {
      this.utils.notifyError({ about: 'Document' });
      return EMPTY;
    }
    // A falsy answer from the phone becomes EMPTY, so no value follows. Otherwise the answer is
    // passed on under documentsRead for the order to carry.
    return this.phone
      .openMultiplePDF(documents)
      .pipe(mergeMap((documentsRead) => (documentsRead ? of({ documentsRead }) : EMPTY)));
  }
}
