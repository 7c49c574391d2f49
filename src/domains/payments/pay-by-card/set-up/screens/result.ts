/*
 * Shows how a confirmed payment ended: waiting for the bank's review, or done, with the fee in
 * words. What it shows comes from two places in the shared state: the copy that was kept on
 * confirming, and the bank's reply to it. Both may be missing, and then their parts of the page
 * stay away. From here the customer goes to the help, to the list of his payments or out of the
 * flow.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { loadBusinessContent } from '../../business-content';
import { PayByCardEntry } from '../../entry';
import { referenceOf } from '../confirmation';
import { confirmedFee } from '../fees';
import { SetUpFacts } from '../parts/set-up-facts';
import { setUpRoad, steps } from '../road';
import { loadTexts, type Texts } from '../../texts';

/** The payment is set up, or the bank looks at it first. */
@Component({
  selector: 'set-up-result',
  imports: [AsyncPipe, controls, SetUpFacts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (receipt?.isPendingReview) {
            <result-message [title]="texts.Hdr_Waiting" [text]="texts.Txt_Waiting" [isPending]="true" />
          } @else {
            <result-message [title]="texts.Hdr_Done" [text]="joined(' ', texts.Txt_Done, fee(texts))" />
          }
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
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="entry.leave(state)" />
          <button type="button" class="button button-quiet" (click)="entry.showList(state.entryPoint)">
            {{ texts.Btn_Manage }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class SetUpResult {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  readonly entry = inject(PayByCardEntry);

  readonly texts$ = loadTexts('TollwaySetup_700');
  readonly content$ = loadBusinessContent();
  /**
   * A template reaches only members of its class, so the imported function and the steps are held
   * as fields.
   */
  readonly joined = joined;
  readonly steps = steps;
  readonly state = setUpRoad.state;
  /**
   * The copy made on confirming, not the live state: a choice changed afterwards must not alter
   * what is shown as set up.
   */
  readonly sent = this.state.sent;
  readonly receipt = this.state.payment.reply;
  /**
   * An empty reference hides its card, which is also what happens without a receipt.
   */
  readonly tollwayRefNo = this.receipt ? referenceOf(this.receipt) : '';

  fee(texts: Texts['TollwaySetup_700']): string {
    // The empty object lets this run where nothing was sent; fee and schedule are then undefined
    // and the result is an empty string.
    const { fee, schedule } = this.sent ?? {};
    const money = (amount?: Decimal) => this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);
    return fee && schedule ? confirmedFee(fee, schedule, texts, money) : '';
  }

  go(screen: string): void {
    this.animation.routingService('forward', '', screen);
  }
}
