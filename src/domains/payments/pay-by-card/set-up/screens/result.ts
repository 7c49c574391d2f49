import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { paymentOrigin } from '../../../shared/origin';
import { loadBusinessContent } from '../../business-content';
import { payByCardScreens } from '../../entry';
import { referenceOf } from '../confirmation';
import { SetUpFacts } from '../parts/set-up-facts';
import { setUpRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The payment is set up. */
@Component({
  selector: 'set-up-result',
  imports: [AsyncPipe, controls, SetUpFacts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Done" [text]="texts.Txt_Done" />
          @if (tollwayRefNo) {
            <div class="card">
              <zorv-label-value [labelValue]="texts.Lbl_Reference" [contentValue]="tollwayRefNo" />
            </div>
          }
          @if (sent) {
            <set-up-facts [setUp]="sent" [content]="(content$ | async) ?? undefined" />
          }
          <button type="button" class="link" (click)="go(steps.help)">{{ texts.Lnk_Help }}</button>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(origin)" />
          <button type="button" class="button button-quiet" (click)="go(payByCardScreens.list)">
            {{ texts.Btn_Manage }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class SetUpResult {
  private readonly animation = inject(AnimationService);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('TollwaySetup_700');
  readonly content$ = loadBusinessContent();
  readonly steps = steps;
  readonly payByCardScreens = payByCardScreens;
  readonly sent = setUpRoad.state.sent;
  readonly origin = paymentOrigin();
  private readonly receipt = setUpRoad.state.payment.reply;
  readonly tollwayRefNo = this.receipt ? referenceOf(this.receipt) : '';

  go(screen: string): void {
    this.animation.routingService('forward', '', screen);
  }
}
