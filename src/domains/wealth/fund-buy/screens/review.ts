import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, mergeMap, type Observable, of } from 'rxjs';
import { addDays, type Day, dayNumberOf, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { MutualFundApiService } from '../../shared/mutual-fund-api';
import { FundPurchases } from '../fund-purchases';
import { OrderHalf } from '../parts/order-half';
import { PlanDay } from '../parts/plan-day';
import { feeOf, isEmailAddress, isOffered, isShort, nextOn } from '../../shared/fund-purchase';
import { goalDayOf, type Warning, warningsFor } from '../purchase';
import { type FundOrder, fundPurchaseRoad, isMoneyMarket, originStep, steps } from '../road';
import { tellReview } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The order as it will be booked. What the customer still changes is priced anew before he can confirm it. */
@Component({
  selector: 'review-fund-order',
  imports: [AsyncPipe, controls, OrderHalf, PlanDay],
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
              <small>{{ order.account?.accountName }} {{ order.account?.displayAccountNumber }}</small>
            </div>
            <zorv-label-value
              [labelValue]="texts.Lbl_OrderDate"
              [contentValue]="showDay(reviewed.orderDate)"
            />
            <zorv-label-value
              [labelValue]="texts.Txt_DividendDistribution"
              [contentValue]="fund.assetClass.dividendDistributionFrequency"
            />
            @if (order.goal) {
              <zorv-label-value [labelValue]="texts.Lbl_Goal" [contentValue]="goalIn(texts)" />
            }
          </div>
          <notice-box [text]="reviewed.orderApplicableInNextCycleFlag ? texts.Txt_NextCycle : ''" />
          @if (order.settlementAccount && order.transactionAmount; as amount) {
            <order-half
              [fund]="fund"
              [amount]="amount"
              [accounts]="order.settlementAccounts"
              [payer]="order.settlementAccount"
              [fee]="feeOf(reviewed, 'ZORV_COMMISSION')"
              [cost]="reviewed.settlementAmount"
              [isShort]="isShort(order.settlementAccount, reviewed.settlementAmount)"
              (payerChange)="change({ settlementAccount: $event })"
              (topUp)="showLowFunds()"
            />
          }
          @if (order.rspSettlementAccount && order.regularSavingsPlanAmount; as amount) {
            <order-half
              [isMonthly]="true"
              [fund]="fund"
              [amount]="amount"
              [accounts]="order.settlementAccounts"
              [payer]="order.rspSettlementAccount"
              [fee]="feeOf(reviewed, 'MONTHLY')"
              [cost]="reviewed.rspSettlementAmount"
              (payerChange)="change({ rspSettlementAccount: $event })"
            >
              <div class="plan">
                <p>{{ texts.Lbl_Day }}</p>
                <my-scroll-bar
                  [label]="texts.Lbl_Day"
                  [selectedDate]="dayNumberOf(firstDay)"
                  (selectDateEvent)="change({ monthlyStartDate: nextOn($event) })"
                />
                <p>{{ planIn(texts) }}</p>
                @if (isKrqFlow) {
                  <date-field
                    [label]="texts.Lbl_EndDate"
                    [day]="order.monthlyEndDate ?? ''"
                    [first]="addDays(firstDay, 1)"
                    (dayChange)="change({ monthlyEndDate: $event || undefined })"
                  />
                }
              </div>
            </order-half>
          }
          @if (hasOffer) {
            <div class="card">
              <button type="button" list-row icon="offer" (click)="isOfferOpen = true">
                {{ texts.Txt_MFTradeRecap_Promo }}
                <small>{{ order.promoStatusFlag ? texts.Txt_PromoNow : texts.Txt_PromoLater }}</small>
              </button>
            </div>
          }
          @if (!hidesDocuments) {
            <h2>{{ texts.Hdr_Documents }}</h2>
            <div class="card">
              @for (one of fund.documents; track one.url) {
                <button type="button" list-row icon="document" (click)="openDocument(one)">
                  {{ one.title }}
                </button>
              }
            </div>
          }
          <div class="card">
            @for (text of texts.Txt_Declarations; track text; let place = $index) {
              <label>
                <input
                  type="checkbox"
                  class="tick-box"
                  [checked]="declared.has(place)"
                  (change)="declare(place)"
                />
                <span [markup]="text | safeMarkup: 'content'"></span>
              </label>
            }
          </div>
          <zorv-textbox
            valueType="email"
            [labelText]="texts.Lbl_Email"
            [value]="email"
            [errorText]="isEmailAddress(email) ? '' : texts.Txt_MFTradeRecap_EmailErrorMessage"
            (onChangeEmitter)="email = $event.trim()"
          />
          @if (!pricing.value) {
            <loading-state [of]="pricing" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!canConfirm(texts)"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
          <zorv-button
            quiet
            [text]="texts.Btn_Cancel"
            [disabled]="order.purchase.isBusy"
            (onTapEmitter)="close()"
          />
        </div>
        <zorv-bottomsheet [status]="isOfferOpen" (resetContent)="isOfferOpen = false">
          <h2>{{ texts.Txt_MFTradeRecap_Promo }}</h2>
          <p>{{ texts.Txt_PromoOnce }}</p>
          <zorv-button [text]="texts.Link_MFPromoCode_ApplyNow" (onTapEmitter)="applyPromo(true)" />
          <zorv-button quiet [text]="texts.Link_MFPromoCode_UseLater" (onTapEmitter)="applyPromo(false)" />
        </zorv-bottomsheet>
        <question-sheet
          [status]="isWarned"
          [title]="texts.Txt_Warnings[warning].Title"
          [text]="texts.Txt_Warnings[warning].Text"
          [yesText]="texts.Btn_Confirm"
          [noText]="texts.Btn_Back"
          (yes)="confirmAfter(texts)"
          (no)="isWarned = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    .plan {
      display: grid;
      gap: var(--space-2);
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }

    label {
      display: flex;
      gap: var(--space-3);
      padding-block: var(--space-3);
    }
  `,
})
export class ReviewFundOrder {
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly funds = inject(MutualFundApiService);
  private readonly phone = inject(BridgeService);
  private readonly purchases = inject(FundPurchases);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('review');
  protected readonly showDay = showDay;
  protected readonly addDays = addDays;
  protected readonly dayNumberOf = dayNumberOf;
  protected readonly nextOn = nextOn;
  protected readonly feeOf = feeOf;
  protected readonly isShort = isShort;
  protected readonly isEmailAddress = isEmailAddress;
  protected readonly order = fundPurchaseRoad.state;
  protected readonly isKrqFlow = this.common.isKrqFlow;
  protected readonly hidesDocuments = this.purchases.rules.hideDocumentation === true;
  /** As the bank shows it. It can't be written to, but the bank knows the whole of it. */
  private readonly knownEmail = inject(AppStore).getCustomerProfile()?.maskedEmailId ?? '';
  protected email = this.knownEmail;
  protected readonly declared = new Set<number>();
  protected isOfferOpen = false;
  protected error = '';
  protected isWarned = false;
  /** Stays while its sheet sinks. */
  protected warning: Warning = 'horizon';
  private readonly heard = new Set<Warning>();
  protected readonly pricing = new Loading(() => this.purchases.review());

  constructor() {
    tellReview(inject(AnalyticsEngine), this.order);
  }

  protected get firstDay(): Day {
    return this.order.monthlyStartDate ?? today();
  }

  protected get hasOffer(): boolean {
    const { fund, transactionAmount, regularSavingsPlanAmount } = this.order;
    return [transactionAmount, regularSavingsPlanAmount].some((amount) => isOffered(fund?.offer, amount));
  }

  protected planIn(texts: Texts['review']): string {
    const { monthlyEndDate } = this.order;
    return fillIn(monthlyEndDate ? texts.Txt_PlanUntil : texts.Txt_PlanOpen, {
      first: showDay(this.firstDay),
      last: showDay(monthlyEndDate ?? ''),
    });
  }

  protected change(changes: Partial<FundOrder>): void {
    Object.assign(this.order, changes);
    this.pricing.again();
  }

  protected applyPromo(promoStatusFlag: boolean): void {
    this.isOfferOpen = false;
    this.change({ promoStatusFlag });
  }

  protected declare(place: number): void {
    if (!this.declared.delete(place)) this.declared.add(place);
  }

  protected openDocument({ title, url }: { readonly title: string; readonly url: string }): void {
    this.common.openPDF({ docTitle: title, docUrl: wholeAddress(url) });
  }

  protected showLowFunds(): void {
    this.animation.routingService('forward', '', steps.lowFunds);
  }

  protected canConfirm({ Txt_Declarations }: Texts['review']): boolean {
    return (
      this.pricing.value !== undefined &&
      this.declared.size === Txt_Declarations.length &&
      isEmailAddress(this.email)
    );
  }

  protected goalIn(texts: Texts['review']): string {
    const { fund, goal } = this.order;
    const amount = this.utils.formatCurrencyHelper(fund?.fundCurrencyCode, goal);
    const day = goalDayOf(this.order);
    return day ? fillIn(texts.Txt_Goal, { amount, date: showDay(day) }) : amount;
  }

  protected confirm(texts: Texts['review']): void {
    const warning = warningsFor(this.order).find((one) => !this.heard.has(one));
    if (!warning) return this.submitOrder(texts);
    this.warning = warning;
    this.isWarned = true;
  }

  protected confirmAfter(texts: Texts['review']): void {
    this.heard.add(this.warning);
    this.isWarned = false;
    this.confirm(texts);
  }

  private submitOrder(texts: Texts['review']): void {
    const { order } = this;
    if (!order.reviewed) return;
    this.error = '';
    const emailAddress = this.email === this.knownEmail ? undefined : this.email;
    const plan = this.funds.buy(order.reviewed, { emailAddress, read: () => this.readDocuments() });
    order.purchase.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done')
        this.animation.routingService(
          'forward',
          '',
          this.isKrqFlow || isMoneyMarket(order) ? steps.resultKrq : steps.result,
          {
            replaceUrl: true,
          },
        );
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind !== 'refused') return;
      if (outcome.why.customCode === 'INSUFFICIENT_FUNDS') return this.showLowFunds();
      this.error = reasonIn(outcome.why, texts) ?? texts.Err_Confirm;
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
    if (!this.hidesDocuments) return of({});
    const documents = (this.order.fund?.documents ?? []).map(({ title, url }) => ({
      title,
      url: wholeAddress(url),
    }));
    return this.phone.openMultiplePDF(documents).pipe(mergeMap((isRead) => (isRead ? of({}) : EMPTY)));
  }
}

/** The phone knows no page that an address could be part of. */
const wholeAddress = (url: string): string => new URL(url, document.baseURI).href;
