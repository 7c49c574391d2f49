/*
 * Confirms that payment by QR code is switched on, and lets the customer go straight to the
 * scanner or leave for now.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { steps } from '../road';
import { loadTexts } from '../texts';

/** From now on he can pay by QR code. */
@Component({
  selector: 'qr-payment-enabled',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="texts.Txt_SnP_Enable_700_SnPEnabled"
            [text]="texts.Txt_SnP_Enable_700_SnPEnabledMessage"
          />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isInHongKong ? texts.Btn_SnP_Enable_700_SnPScanNow : texts.btnTxt"
            (onTapEmitter)="GoToScanPage()"
          />
          <button type="button" class="button button-quiet" (click)="wayBack.leave()">
            {{ texts.Btn_SnP_Enable_700_SnPMaybelater }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class QrPaymentEnabled {
  private readonly animation = inject(AnimationService);
  readonly wayBack = inject(WayBack);
  readonly texts$ = loadTexts('SnP_Enable_700');
  /**
   * Chooses only the words on the first button, whose text stands under another key in Hong Kong.
   * The tap leads to the scanner in either case.
   */
  readonly isInHongKong = inject(CommonService).countryCode === 'HK';

  /**
   * The scanner takes this screen's place in the history, so going back from it doesn't bring up
   * the confirmation again.
   */
  GoToScanPage(): void {
    this.animation.routingService('forward', '', steps.scan, { replaceUrl: true });
  }
}
