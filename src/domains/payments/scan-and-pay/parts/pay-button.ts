/*
 * Draws the pay button with the total on it, sends the payment held in scanRoad's state and reacts
 * to the outcome. A finished payment moves on to the result and an unknown one leaves for where
 * the customer came from. A refusal stays here: its reason is shown above the button while the
 * choice is still the one that was sent, and the code is read again to renew the sources.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillInName } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { paymentOrigin } from '../../shared/origin';
import { canPay, type Source, totalOf } from '../code';
import { scanRoad, steps, takeSources } from '../road';
import { ScanPayService } from '../scan-pay-service';
import { loadTexts } from '../texts';

/** Pays the scanned code, and says why it could not be. */
@Component({
  selector: 'pay-button',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (failure && isAsSent && (refusals$ | async); as refusals) {
        <notice-box kind="bad" [text]="reasonIn(failure, refusals) ?? refusals.Err_Other" />
      }
      <zorv-button
        [text]="fillInName(texts.Btn_ScanAndPayBillReviewPay, { amount: total })"
        [disabled]="!canPay"
        [spinnerBtn]="state.payment.isBusy"
        (onTapEmitter)="onClickPay()"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class PayButton {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(ScanPayService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();
  protected readonly texts$ = loadTexts('ScanAndPay300');
  protected readonly refusals$ = loadTexts('ScanAndPay900');
  protected readonly fillInName = fillInName;
  protected readonly reasonIn = reasonIn;
  protected readonly state = scanRoad.state;
  protected failure?: CallFailure;

  /**
   * An amount not yet entered counts as zero, so a tip of 0.20 alone gives a total of 0.2 before
   * formatting.
   */
  protected get total(): string {
    return this.utils.formatCurrencyHelper(this.state.scannedQRCode?.currencyCode, totalOf(this.state));
  }

  /** What was said of another amount or account need not hold for this one. */
  protected get isAsSent(): boolean {
    // After a refusal of 100 from one card, typing 120 hides the notice and typing 100 again
    // brings it back. Amounts are compared as text. With nothing sent the first comparison fails,
    // as the tip is never undefined.
    const { sent, amount, tip } = this.state;
    // When takeSources no longer finds the chosen source, the index is -1 and there is no current
    // source. The one that was sent stands in, so the reason for the refusal stays visible.
    const { srcuuid } = this.source ?? sent?.source ?? {};
    return sent?.tip === tip && sent.amount === amount && sent.source.srcuuid === srcuuid;
  }

  private get source(): Source | undefined {
    const { scannedQRCode, selectedCard } = this.state;
    return scannedQRCode?.sources[selectedCard];
  }

  protected get canPay(): boolean {
    const { scannedQRCode } = this.state;
    return scannedQRCode !== undefined && canPay(scannedQRCode, this.state);
  }

  protected onClickPay(): void {
    const { source } = this;
    const { content, amount, tip, selctedPurposeValue, payment } = this.state;
    // An amount of "0" is a filled string and passes the second test; canPay is what stops it.
    if (!source || !amount || !this.canPay) return;
    // Cleared before sending, so that an old reason doesn't show while the new attempt runs.
    this.failure = undefined;
    const order = {
      content,
      srcuuid: source.srcuuid,
      AMOUNT: amount,
      TIP: tip,
      purposeOfTransfer: selctedPurposeValue,
    };
    // Noted before the answer comes, because isAsSent measures a refusal against it.
    this.state.sent = { source, amount, tip };
    payment.send(this.service.payment(order)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        this.failure = outcome.why;
        // Only the sources are taken from the new reading; the amount, tip and purpose stay as the
        // customer left them.
        scanRoad.lookAgain(this.service.readCode(content), takeSources);
      }
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      if (outcome.kind === 'unknown') this.wayBack.leave(this.origin);
    });
  }
}
