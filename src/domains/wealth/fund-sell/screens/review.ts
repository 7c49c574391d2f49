/*
 * Has the bank price the sale, lets the customer choose another account for the money, and sends
 * the order once he confirms. The price lives in sale.preConfirmation: preconfirm reuses or
 * fetches it, and changeSale clears it. Another account and a refused order therefore both go
 * through priceAnew, which clears first and loads second. confirm sends at once or asks about the
 * wait first, and both ways end in send. From there the outcome leads to the result, to the orders
 * already placed, or to a new price on this page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Observable, of, tap } from 'rxjs';
import { showDay } from '#base/days';
import { accountLabel, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { A11YUtils } from '#core/texts/a11y-utils';
import { FundPapers } from '../../shared/fund-papers';
import type { SettlementAccount } from '../../shared/fund-records';
import { FundSellOrderService, type SellPreconfirmation } from '../../shared/fund-sales';
import { placedFundOrders } from '../../shared/last-fund-order';
import { changeSale, type FundSale, fundSaleRoad, steps } from '../road';
import { tellPage, tellReview } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { priceOf, showUnits } from '../units';

/** An account that can get the money, with what is there already. */
const rowOf = (
  account: SettlementAccount,
  { Txt_SettlementAcct_AvailablAmt }: Texts['review'],
  { formatCurrencyHelper }: Pick<AppUtils, 'formatCurrencyHelper'>,
) => ({
  label: accountLabel(account),
  note: joined(
    ' ',
    Txt_SettlementAcct_AvailablAmt,
    formatCurrencyHelper(account.currencyCode, account.availableBalance),
  ),
  account,
});

/** The sale as the bank will book it. Another account for the money is priced anew, since it can have another currency. */
@Component({
  selector: 'fund-sell-recap',
  imports: [AsyncPipe, controls],
  template: `
    @let fund = sale.fundDetail;
    @if (fund && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="sale.order.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ fund.fundName }}
              <small>{{ accountLabel(fund) }}</small>
            </div>
            <zorv-label-value
              [labelValue]="texts.Lbl_Units"
              [contentValue]="showUnits(sale.unitsToRedeem, utils.format)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Price"
              [contentValue]="priceOf(fund, texts.Txt_MFSellRecap_AsOf, utils.format)"
            />
            <zorv-label-value
              [labelValue]="texts.Txt_MFSellRecap_RiskRating"
              [contentValue]="fund.productRiskLevel"
            />
          </div>
          <div class="card">
            <choice-row
              [label]="texts.Lbl_CreditTo"
              [options]="accounts"
              [chosen]="chosen"
              (chosenChange)="creditTo($event.account)"
            />
            @if (pricing.value; as priced) {
              @let credit = creditIn(priced);
              <zorv-label-value
                [labelValue]="texts.Lbl_Credit"
                [contentValue]="credit"
                [a11yUIUXAria]="texts.Lbl_Credit + ' ' + a11YUtils.formatCurrencyToWordsHelper(credit)"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_OrderDate"
                [contentValue]="showDay(priced.orderDate)"
              />
            }
          </div>
          @if (pricing.value; as priced) {
            <notice-box
              kind="warn"
              [text]="priced.marginErosionAlertFlag ? texts.Txt_MFSellRecap_MEPositive : ''"
            />
          } @else if (pricing.reasonIn({}); as refusal) {
            <notice-box kind="bad" [text]="refusal" />
          } @else {
            <loading-state [of]="pricing" [failure]="pricing.reasonIn(texts) ?? texts.Err_Price" />
          }
          <h2>{{ texts.Hdr_Documents }}</h2>
          <div class="card">
            @for (one of texts.documents; track one.url) {
              <button type="button" list-row icon="document" (click)="openDocument(one)">
                {{ one.title }}
              </button>
            }
          </div>
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!pricing.value"
            [spinnerBtn]="sale.order.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
        </div>
        <question-sheet
          [status]="isOrderApplicableInNextCycleFlag"
          [title]="texts.Hdr_NextCycle"
          [text]="texts.Txt_NextCycle"
          [yesText]="texts.Btn_NextCycle"
          [noText]="texts.Btn_NotNow"
          (yes)="send(texts)"
          (no)="isOrderApplicableInNextCycleFlag = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class FundSellRecapComponent {
  private readonly papers = inject(FundPapers);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly apiService = inject(FundSellOrderService);
  private readonly common = inject(CommonService);
  protected readonly a11YUtils = inject(A11YUtils);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('review').pipe(
    tap((texts) => {
      // The rows need the texts for their notes, so they are built when those arrive; until then
      // the list is empty. Each row keeps the account object itself, which chosen and creditTo
      // rely on.
      this.accounts = this.sale.settlementAccounts.map((account) => rowOf(account, texts, this.utils));
    }),
  );
  protected readonly accountLabel = accountLabel;
  protected readonly priceOf = priceOf;
  protected readonly showDay = showDay;
  protected readonly showUnits = showUnits;
  protected readonly sale = fundSaleRoad.state;
  protected accounts: readonly ReturnType<typeof rowOf>[] = [];
  protected readonly pricing = new Loading(() => this.preconfirm());
  /** The notice shows that the order has to wait. */
  protected isOrderApplicableInNextCycleFlag = false;
  protected error = '';

  constructor() {
    tellPage(this.analytics, 'mf-sell-600');
  }

  protected get chosen() {
    // Compares the objects, not their ids. The account of the sale has to be one from
    // settlementAccounts; an equal copy would leave no row chosen.
    return this.accounts.find(({ account }) => account === this.sale.settlementAccount);
  }

  protected creditIn({ totalCreditAmount }: SellPreconfirmation): string {
    // The credit is in the currency of the chosen account, which can differ from that of the fund.
    return this.utils.formatCurrencyHelper(this.sale.settlementAccount?.currencyCode, totalCreditAmount);
  }

  protected creditTo(settlementAccount: SettlementAccount): void {
    tellPage(this.analytics, 'mutual-fund-sell-600-change-account');
    // The new account and the loss of the old price are one change, so no price for the former
    // account is left to confirm.
    this.priceAnew({ settlementAccount });
  }

  protected openDocument(document: Texts['review']['documents'][number]): void {
    // The tag is told in one flow, but the document opens in both.
    if (this.common.isKrqFlow) tellReview(this.analytics, document.tag);
    this.papers.open(document);
  }

  /** What has to wait for the fund's next dealing day is not sent before he knows. */
  protected confirm(texts: Texts['review']): void {
    // The flag belongs to the last price. If that has been lost meanwhile, the order goes on to
    // send, which asks for a new one.
    if (this.sale.preConfirmation?.orderApplicableInNextCycleFlag)
      this.isOrderApplicableInNextCycleFlag = true;
    else this.send(texts);
  }

  protected send(texts: Texts['review']): void {
    const { order, preConfirmation } = this.sale;
    // Closes the question before anything else, so that it is gone even when send turns back below
    // for want of a price.
    this.isOrderApplicableInNextCycleFlag = false;
    // The bank has refused it while he had gone back and forward again: it is priced anew.
    if (!preConfirmation) return this.pricing.again();
    // The message of an earlier try goes before the next one starts.
    this.error = '';
    if (this.common.isKrqFlow) tellReview(this.analytics, 'Confirm');
    // A copy from before the sending, since this.sale is shared with the form. If he sends 10
    // units, goes back and types 25 while the bank is busy, changeSale overwrites the units and
    // clears the price. Putting the copy back makes the result show the 10 that were sold, with
    // their price.
    const confirmed = { ...this.sale };
    order.send(this.apiService.confirmTransaction(preConfirmation)).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to the sale while the bank was busy with it.
        Object.assign(this.sale, confirmed);
        // The result takes the place of the review in the browser's history, so going back doesn't
        // lead to an order that is already sent.
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      }
      // Here it is open whether the bank has booked the sale. So there is no error and no new
      // price that would invite him to send it twice; he is led to the orders placed.
      if (outcome.kind === 'unknown') this.animation.returnTo(placedFundOrders);
      // What follows is for a refusal alone.
      if (outcome.kind !== 'refused') return;
      // The reason stays on the page while the new price loads, because priceAnew doesn't touch
      // error; the next send clears it.
      this.error = reasonIn(outcome.why, texts) ?? texts.Err_Confirm;
      this.priceAnew();
    });
  }

  /**
   * Even without a change, changeSale clears the price. That has to come before again, or
   * preconfirm would find the old price and hand it back.
   */
  private priceAnew(change: Partial<FundSale> = {}): void {
    changeSale(change);
    this.pricing.again();
  }

  private preconfirm(): Observable<SellPreconfirmation> {
    const { fundDetail, settlementAccount, unitsToRedeem, preConfirmation } = this.sale;
    // Whoever returns to the review with the sale unchanged sees the price he had, and the bank
    // isn't asked a second time.
    if (preConfirmation) return of(preConfirmation);
    // Thrown at the call and not through the stream: a sale without fund, account or units is no
    // answer of the bank.
    if (!fundDetail || !settlementAccount || !unitsToRedeem) throw new Error('There is no sale to price');
    // The price is stored in the sale and not just shown, since confirm, send and the result page
    // read it from there.
    return this.apiService
      .preconfirm(fundDetail, settlementAccount, unitsToRedeem)
      .pipe(tap((priced) => (this.sale.preConfirmation = priced)));
  }
}
