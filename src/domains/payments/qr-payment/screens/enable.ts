/*
 * Offers payment by QR code and sends the customer's consent to the bank. A consent that is done
 * leads to the next screen, and a refused one opens a sheet with the reason. Where the outcome is
 * unknown, the bank is asked whether the consent is in force, and its answer decides between going
 * on and staying. The terms open from here too, as a screen or as a document.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { QrpayApiService } from '../qrpay-api-service';
import { steps } from '../road';
import { tags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The customer agrees to the terms, once for all payments. */
@Component({
  selector: 'enable-qr-payment',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Enable" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="scan" />
            <h2>{{ texts.Hdr_Offer }}</h2>
            <p>{{ texts.Txt_Offer }}</p>
          </div>
          <div class="card">
            <button type="button" list-row (click)="OpenTnCPage(texts)">{{ texts.Lbl_Terms }}</button>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Confirm"
            [spinnerBtn]="consent.isBusy"
            (onTapEmitter)="proceedNext(texts)"
          />
        </div>
        <question-sheet
          [status]="!!failure"
          [title]="texts.Err_Title"
          [text]="failure"
          [noText]="texts.Btn_Close"
          (no)="failure = ''"
        />
      </zorv-page>
    }
  `,
})
export class EnableQrPayment {
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly common = inject(CommonService);
  private readonly service = inject(QrpayApiService);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('SnP_Enable_600');
  /**
   * Carries the consent while it is being sent; the button shows its spinner for as long as isBusy
   * says so.
   */
  readonly consent = screenSubmission();
  /**
   * Both the text of the sheet and the sign that it is open: closing the sheet empties it.
   */
  failure = '';

  /**
   * Reports the opening once, as the screen is made. Indonesia has a tag of its own and sends no
   * further details.
   */
  constructor() {
    const analytics = inject(AnalyticsEngine);
    if (this.common.countryCode === 'ID') analytics.openPage(tags['snp-id-enable-600']);
    else
      analytics.openPage(tags['snp-enable-600'], {
        self_serv_type: 'Account Services:Enable Scan & Pay:Non-Financial',
        self_serv: 'start',
      });
  }

  /** Some markets have them as a document. */
  OpenTnCPage({ displayTnCPDF, PDF_LINK_SnP_Enable_600_TnC: href }: Texts['SnP_Enable_600']): void {
    // Only the whole word counts, in capitals or not: "YES" opens the document, while "no" or "yes
    // please" leads to the terms screen.
    if (!/^yes$/i.test(displayTnCPDF)) this.animation.routingService('upward', '', steps.terms);
    else this.common.openInBrowser(href);
  }

  /**
   * The service throws a refusal when the bank's reply holds no accepted consent, so "done" means
   * that it is in force. A refusal without a reason of its own in the texts gets the general
   * Err_Text.
   */
  proceedNext(texts: Texts['SnP_Enable_600']): void {
    this.consent.send(this.service.apiCustomerConsentUpdate(texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.failure = reasonIn(outcome.why, texts) ?? texts.Err_Text;
      if (outcome.kind === 'done') this.goOn();
      if (outcome.kind === 'unknown') this.look();
    });
  }

  /** Only the bank knows what has become of it. */
  private look(): void {
    // The destroyRef is handed over because this runs long after construction, where
    // takeUntilDestroyed can't inject one itself. Leaving the screen drops the answer, so a late
    // one can't move the customer elsewhere.
    this.service
      .isSwitchedOn()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // A yes goes the same way as a consent that was done. On a no, the submission is renewed
        // and the customer stays here.
        next: (isOn) => (isOn ? this.goOn() : this.consent.renew()),
        // A further tap tells him again where to look.
        error: () => undefined,
      });
  }

  /**
   * Replaces this address in the history, so that the way back doesn't lead to a consent already
   * given.
   */
  private goOn(): void {
    this.animation.routingService('forward', '', steps.enabled, { replaceUrl: true });
  }
}
