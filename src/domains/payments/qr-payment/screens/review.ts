/*
 * Shows the scanned payment for a last check and sends it when the customer taps the pay button.
 * The template reads qrRoad's shared state and the running rate, and writes the chosen account,
 * purpose and message back into that state. GoToConfirmationPage keeps the rate, notes what was
 * confirmed and sends the order. The outcome then leads to the result, out of the payment, or back
 * to this page with a sheet that gives the reason, a rate asked for again and a fresh list of
 * accounts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { fillInName } from '#base/text';
import { AnalyticsEngine, errorVars } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { type CallFailure, knownReasonIn, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { paymentOrigin } from '../../shared/origin';
import { ChoosePayingAccount } from '../../shared/paying-account';
import { cleanMessage, type Purpose } from '../code';
import { RateLine } from '../parts/rate-line';
import { QrpayApiService } from '../qrpay-api-service';
import {
  chooseAccount,
  heldAmounts,
  isExchanged,
  isTooMuch,
  qrRoad,
  shownAmounts,
  steps,
  wantedBy,
} from '../road';
import { loadFromWords, loadTexts, type Texts } from '../texts';

/**
 * Compared with a refusal's customCode twice: in the template for the sheet's title and in
 * errorHandler for the analytics.
 */
const rateEnded = 'QUOTE_ENDED';

/** The last look at a payment: from where, what for, and at which rate. */
@Component({
  selector: 'review-qr-payment',
  imports: [AsyncPipe, ChoosePayingAccount, controls, RateLine],
  template: `
    @if (scanned && state.selectedAccount && (texts$ | async); as texts) {
      @let code = scanned.qrSnPResponse;
      @let account = state.selectedAccount;
      @let quoted = scanned.rate.now | async;
      @let amounts = shownAmounts(state, quoted);
      @let toPay = money(account.sourceAccountCurrencyCode, amounts?.sourceAmount);
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="goBack()" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="code.proxyNickName" />
            <zorv-label-value
              [labelValue]="isExchanged(state) ? texts.Lbl_DestinationAmount : texts.Lbl_SourceAmount"
              [contentValue]="money(code.PayeeCurrencyCode, amounts?.destinationAmount)"
            />
            @if (isExchanged(state)) {
              <zorv-label-value [labelValue]="texts.Lbl_SourceAmount" [contentValue]="toPay" />
            }
          </div>
          <rate-line [quoted]="quoted" [isTooMuch]="isTooMuch(state)" />
          <div class="card">
            <choose-paying-account
              [words]="(fromWords$ | async) ?? undefined"
              [accounts]="state.accounts"
              [account]="account"
              [isFixed]="!wantedBy(state, amounts)"
              (choose)="chooseAccount($event, wantedBy(state, amounts))"
            />
            @if (purposeRows.length) {
              <choice-row
                [label]="texts.Txt_SnP_ScanQR_600_PurposeOfTransfer"
                [options]="purposeRows"
                [chosen]="selectedPurpose"
                [prompt]="texts.Txt_SnP_ScanQR_600_Select"
                (chosenChange)="setSelectedPop($event.purpose)"
              />
            }
          </div>
          <zorv-textbox
            [labelText]="texts.Lbl_Message"
            [maxlength]="most"
            [mend]="cleanMessage"
            [value]="state.remarks"
            (onChangeEmitter)="state.remarks = $event"
          />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="fillInName(texts.Lbl_SnP_ScanQR_600_Pay, { amount: amounts ? toPay : '' })"
            [disabled]="!canPay"
            [spinnerBtn]="state.payment.isBusy"
            (onTapEmitter)="GoToConfirmationPage(texts)"
          />
        </div>
        <question-sheet
          [status]="!!refusal"
          [title]="refusal?.customCode === rateEnded ? texts.Title_RateEnded : texts.Title_NotPaid"
          [text]="reasonIn(refusal, texts) ?? ''"
          [noText]="texts.Btn_Close"
          (no)="refusal = undefined"
        />
      </zorv-page>
    }
  `,
})
export class ReviewPayment {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly service = inject(QrpayApiService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();

  readonly fromWords$ = loadFromWords();
  readonly texts$ = loadTexts('SnP_ScanQR_600');
  /**
   * A template reaches only members of its component, so the imported functions it calls are
   * repeated as fields.
   */
  readonly fillInName = fillInName;
  readonly cleanMessage = cleanMessage;
  readonly isExchanged = isExchanged;
  readonly isTooMuch = isTooMuch;
  readonly shownAmounts = shownAmounts;
  readonly rateEnded = rateEnded;
  readonly reasonIn = reasonIn;
  readonly wantedBy = wantedBy;
  readonly chooseAccount = chooseAccount;
  readonly state = qrRoad.state;
  /**
   * Read once, when the component is made. Without a scanned code the template stays empty and
   * GoToConfirmationPage returns early.
   */
  readonly scanned = this.state.scanned;
  /**
   * Each row carries the purpose object itself, because selectedPurpose finds its row by identity.
   * With no rows the choice is not shown, and canPay asks for no purpose.
   */
  readonly purposeRows =
    this.scanned?.qrSnPResponse.purposeOfTransfer.map((purpose) => ({ label: purpose.pot_value, purpose })) ??
    [];
  /** Characters in a message. */
  readonly most = inject(AppStore).getGlobalConfig().getMaxLength_Comment();
  /** Of what he can mend here. */
  refusal?: CallFailure;

  /**
   * Also asked inside GoToConfirmationPage, so the button and the sending follow one rule. With
   * two purposes and none chosen it is false; with an empty list the purpose counts as said.
   */
  get canPay(): boolean {
    const { state } = this;
    const isSaid = state.selectedPOT !== undefined || this.purposeRows.length === 0;
    // Compares objects, not ids: an account left over from an earlier list doesn't count, even if
    // the new list has one with the same id.
    const isOnOffer = state.accounts.some((one) => one === state.selectedAccount);
    return heldAmounts(state) !== undefined && isOnOffer && !isTooMuch(state) && isSaid;
  }

  /**
   * Either argument may be undefined, as the template calls this even while there are no amounts
   * to show.
   */
  money(currency?: string, amount?: Decimal): string {
    return this.utils.formatCurrencyHelper(currency, amount);
  }

  /**
   * Gives the row and not the purpose, since the options of the choice are rows. Undefined until
   * something is chosen.
   */
  get selectedPurpose() {
    return this.purposeRows.find(({ purpose }) => purpose === this.state.selectedPOT);
  }

  setSelectedPop(purpose: Purpose): void {
    this.state.selectedPOT = purpose;
  }

  GoToConfirmationPage(texts: Texts['SnP_ScanQR_600']): void {
    const { scanned, state } = this;
    const amounts = heldAmounts(state);
    const { selectedAccount: account, selectedPOT, remarks, payment } = state;
    // Returns before anything is touched, so a tap that can't be honoured neither keeps the rate
    // nor replaces what was sent last.
    if (!amounts || !scanned || !account || !this.canPay) return;
    // What he has confirmed stays as it is while he proves that it is him.
    scanned.rate.keep();
    state.sent = { account, amounts, remarks };
    // The amount is the one the payee gets, in his currency, not what leaves the account; the
    // quote's id goes along where there is a quote. Only the order has its message trimmed: " rent
    // " is sent as "rent", while state.sent holds it as typed.
    const order = {
      content: scanned.content,
      payeeNickName: scanned.qrSnPResponse.proxyNickName,
      sourceAccountId: account.sourceAccountId,
      transactionAmount: amounts.destinationAmount,
      quoteId: amounts.quote?.quoteId,
      purposeOfTransfer: selectedPOT?.pot_key,
      remarks: remarks.trim(),
    };
    payment.send(this.service.payment(order)).subscribe((outcome) => {
      // Nobody can say here whether the money has gone, so the customer is led away instead of
      // being offered the button again.
      if (outcome.kind === 'unknown') return this.wayBack.leave(this.origin);
      // A refusal that this page's texts can't explain goes to the result as well; only one with a
      // known reason is dealt with here. The address is replaced, so that going back doesn't
      // reopen the review of a payment already sent.
      if (outcome.kind === 'done' || (outcome.kind === 'refused' && !knownReasonIn(outcome.why, texts)))
        return this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // The rate was kept for the order that has just failed, so another attempt needs a new one.
      scanned.rate.askAgain();
      if (outcome.kind !== 'refused') return;
      this.errorHandler(outcome.why);
      qrRoad.lookAgain(this.service.getAccounts(scanned.content), (accounts) => {
        state.accounts = accounts;
        // Read when the accounts arrive and not when the order was sent, so a choice made in
        // between is respected.
        const { selectedAccount: chosen } = state;
        // The new list holds new objects, so the choice is found again by its id; otherwise canPay
        // would turn false for an account that is still there. If the list has only B and C and A
        // was chosen, the old A stays on show, but canPay is false until another is picked.
        state.selectedAccount =
          accounts.find((one) => one.sourceAccountId === chosen?.sourceAccountId) ?? chosen;
      });
    });
  }

  /**
   * Setting the refusal opens the sheet, and closing the sheet clears it. Only an ended rate is
   * reported to analytics.
   */
  private errorHandler(why: CallFailure): void {
    this.refusal = why;
    if (why.customCode !== rateEnded) return;
    this.analytics.triggerSiteCatalyst('PAGELOAD', {
      linkTrackVars: errorVars,
      evarPageName: 'MobileApp|R47 Core|Payments&Transfer|Review& Confirm',
      cust_error: 'Scan & Pay|FX rate timer expired',
    });
  }

  goBack(): void {
    this.animation.routingService('backward', '', steps.amount, { replaceUrl: true });
  }
}
