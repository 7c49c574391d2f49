/*
 * Shows what came of the payment last confirmed, from the state that the earlier steps left on
 * qrRoad. With a receipt it shows the status, the account, the rate if money was exchanged, and
 * the reference. Without one it looks up the refusal's customCode among the failure texts and
 * offers another scan. The state is read once, as the screen is made, so the payment must have its
 * reply by then. Without a scanned code and something sent, nothing is drawn.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { take } from 'rxjs';
import { type Decimal, withPlainBlanks } from '#base/money';
import { joined } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { paymentOrigin } from '../../shared/origin';
import { nameOf } from '../../shared/paying-accounts';
import { totalFxValue } from '../code';
import { failureIn } from '../failures';
import { qrRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * Adds the flag to the type of the global config and changes nothing at run time. It is optional,
 * so it has to be read as possibly absent.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Payments are shared as a card with pictures. */
    isEnhancedShareEnabled?: boolean;
  }
}

/** What has come of a payment. */
@Component({
  selector: 'qr-payment-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (code && sent && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          @if (receipt) {
            @let told = statusIn(texts);
            <result-message [title]="told.title" [text]="told.text">
              <p>{{ texts.Lbl_SnP_ScanQR_700_to }} {{ code.proxyNickName }}</p>
            </result-message>
            <div class="card">
              <zorv-label-value [labelValue]="texts.Lbl_From" [contentValue]="nameOf(sent.account)" />
              @if (sent.amounts.quote; as quote) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_SourceAmount"
                  [contentValue]="money(sent.account.sourceAccountCurrencyCode, sent.amounts.sourceAmount)"
                />
                @let equals = (spoken$ | async)?.Lbl_ScanQR_Equal;
                <zorv-label-value
                  [labelValue]="texts.Lbl_Rate"
                  [contentValue]="totalFxValue(quote, sent.account, code, utils.format)"
                  [a11yUIUXAria]="
                    joined(' ', texts.Lbl_Rate, totalFxValue(quote, sent.account, code, utils.format, equals))
                  "
                />
              }
              @if (sent.remarks) {
                <zorv-label-value [labelValue]="texts.Lbl_Message" [contentValue]="sent.remarks" />
              }
              <zorv-label-value
                [labelValue]="texts.Lbl_Reference"
                [contentValue]="receipt.transactionReferenceId"
              />
            </div>
          } @else if (failures$ | async; as failures) {
            @let failure = failureIn(payment.refusal?.customCode, failures);
            <result-message [title]="failure.title" [text]="failure.message" [hasFailed]="true">
              <p>{{ failure.text }}</p>
            </result-message>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(origin)" />
          @if (canShare) {
            <button type="button" class="button button-quiet" (click)="GoToShare(texts)">
              {{ texts.Btn_Share }}
            </button>
          }
          @if (!receipt) {
            <button type="button" class="button button-quiet" (click)="scanAgain()">
              {{ texts.Btn_ScanAgain }}
            </button>
          }
        </div>
      </zorv-page>
    }
  `,
})
export class PaymentResult {
  private readonly animation = inject(AnimationService);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  /**
   * Fields are set from top to bottom: receipt reads this one, and canShare reads receipt and
   * store. Moving them apart in the wrong order would leave them undefined when read.
   */
  readonly payment = qrRoad.state.payment;
  readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('SnP_ScanQR_700');
  /**
   * Words for the screen reader: one of them is handed to totalFxValue to be spoken in place of
   * the equals sign.
   */
  readonly spoken$ = loadTexts('SnP_ScanQR_Aria');
  /**
   * Its async pipe stands in the branch without a receipt, so a payment that went through doesn't
   * subscribe to it.
   */
  readonly failures$ = loadTexts('SnP_ScanQR_900');
  readonly failureIn = failureIn;
  readonly joined = joined;
  readonly nameOf = nameOf;
  readonly totalFxValue = totalFxValue;
  readonly code = qrRoad.state.scanned?.qrSnPResponse;
  readonly sent = qrRoad.state.sent;
  /**
   * Undefined when the payment brought no reply. That one fact selects the failure message, hides
   * sharing and shows the button for another scan.
   */
  readonly receipt = this.payment.reply;
  readonly origin = paymentOrigin();
  /** On the phone only. */
  readonly canShare = this.receipt !== undefined && this.store.getGlobalConfig().getIsThick();
  /**
   * An absent flag counts as off, and the card gets a plain true or false.
   */
  private readonly isEnhancedShareEnabled =
    this.store.getGlobalConfig().functionsEligible.isEnhancedShareEnabled === true;

  /**
   * Prepares the pictures before the customer asks to share, and only where the card with pictures
   * will be used. One set of texts is enough, so take(1) keeps a later one from starting it again.
   */
  constructor() {
    if (this.canShare && this.isEnhancedShareEnabled)
      this.texts$.pipe(take(1)).subscribe((texts) => this.initSliderImageDownload(texts));
  }

  /**
   * What the payee gets, in the payee's currency. Without an exchange this is also what left the
   * account, as both amounts are then the same.
   */
  get amountToDisplay(): string {
    return this.money(this.code?.PayeeCurrencyCode, this.sent?.amounts.destinationAmount);
  }

  /**
   * Both may be missing, because the code and what was sent are optional in the state.
   */
  money(currency?: string, amount?: Decimal): string {
    return this.utils.formatCurrencyHelper(currency, amount);
  }

  /** "RECEIVED" and "TIMEOUT": the payee's bank has not confirmed it yet. Some markets don't say. */
  statusIn(texts: Texts['SnP_ScanQR_700']): { readonly title: string; readonly text?: string } {
    // The amount is worked into the sentences here: between two pieces of text for a submitted
    // payment, at the end for a completed one.
    const amount = this.amountToDisplay;
    const submitted = {
      title: texts.Lbl_ScanQR_700_Transfer_Submitted,
      text: joined(' ', texts.Txt_ScanQR_700_SubmissionA, amount, texts.Lbl_ScanQR_700_SubmissionB),
    };
    const completed = {
      title: texts.Lbl_ScanQR_700_Transfer_Completed,
      text: joined(' ', texts.Txt_ScanQR_700_Confirmation, amount),
    };
    // The third argument covers what the table lacks. "SUCCESS" gives completed and "RECEIVED"
    // gives submitted; a word outside the table also gives submitted. With no word at all, the
    // title says that the transfer is complete, names the amount, and has no text below it.
    return lookUp(
      { SUCCESS: completed, RECEIVED: submitted, TIMEOUT: submitted },
      this.receipt?.paymentStatusCode,
      // By a word of which the app doesn't know, nobody has the money yet.
      this.receipt?.paymentStatusCode
        ? submitted
        : { title: joined(' ', texts.Lbl_SnP_ScanQR_700_TransferCompleteMessage, amount), text: undefined },
    );
  }

  /**
   * With the flag on, the phone gets the card's contents; otherwise it is asked to share without
   * being given any.
   */
  GoToShare(texts: Texts['SnP_ScanQR_700']): void {
    const shared = this.isEnhancedShareEnabled
      ? this.phone.shareTransactionWithTheme(this.cardWith(texts))
      : this.phone.shareTransaction();
    // A failure to share is told to the customer and leaves the result on the screen, as the
    // payment itself isn't touched by it.
    shared.subscribe({ error: () => this.utils.notifyError({}) });
  }

  /**
   * Takes the place of the failed result in the history. The old payment isn't cleared here:
   * resolveCode ends it once the bank has resolved the next code.
   */
  scanAgain(): void {
    this.animation.routingService('forward', '', steps.scan, { replaceUrl: true });
  }

  /** Without its pictures, the card can still be shared. */
  private initSliderImageDownload(texts: Texts['SnP_ScanQR_700']): void {
    // The card is built the same way as in GoToShare, so the pictures are prepared for the
    // contents that are shared later. The empty handler keeps RxJS from reporting a failure as an
    // unhandled error.
    this.phone.initSliderImageDownload(this.cardWith(texts)).subscribe({ error: () => undefined });
  }

  /**
   * A missing name becomes an empty text, so the phone gets a string in either case. The amount
   * passes through withPlainBlanks here, unlike the one on the screen.
   */
  private cardWith({ shareTransContent }: Texts['SnP_ScanQR_700']) {
    return {
      senderName: this.store.getCustomerProfile()?.welcomeMessage?.userName ?? '',
      receiverName: this.code?.proxyNickName ?? '',
      amountToDisplay: withPlainBlanks(this.amountToDisplay),
      isEnhancedShareEnabled: this.isEnhancedShareEnabled,
      shareTransContent,
    };
  }
}
