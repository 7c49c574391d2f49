/*
 * Explains why an order was stopped and offers the step that puts it right, if there is one. The
 * refusal is taken from purchaseRoad.state; its code gives the remedy, and the remedy gives the
 * title, the text and the button. Without a remedy the screen shows the reason for the refusal,
 * and going back is all that is left.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { remedyFor } from '../order';
import { knowledgeAddress, RemedyWays } from '../parts/remedy-ways';
import { wayOn } from '../remedies';
import { purchaseRoad } from '../road';
import { tradeTags } from '../tags';
import { loadTexts } from '../texts';

/** Why the bank doesn't take the order with which the customer has just gone on, and where he puts that right. */
@Component({
  selector: 'stock-order-stopped',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Stopped" (back)="goBack()" />
        <main class="page-body">
          <div class="page-message" role="alert">
            <line-icon class="picture" name="warning" />
            <h2>{{ remedy ? texts.Remedies[remedy].Title : texts.Hdr_NotTaken }}</h2>
            <p>{{ remedy ? texts.Remedies[remedy].Text : (reasonIn(why, texts) ?? texts.Err_Order) }}</p>
          </div>
        </main>
        <div class="page-actions">
          @if (remedy) {
            <zorv-button [text]="wayOn(remedy, texts)" (onTapEmitter)="continueEvent()" />
          }
          <zorv-button
            [quiet]="remedy !== undefined"
            [text]="texts.Btn_BCANConsent_Cancel"
            (onTapEmitter)="goBack()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class StockOrderStopped {
  private readonly animation = inject(AnimationService);
  private readonly order = purchaseRoad.state;
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(RemedyWays);
  /**
   * Taken once, when the screen is built. So the text stays as it is when continueEvent clears the
   * refusal on the order. The fields below are built on it and must come after it.
   */
  protected readonly why = this.order.refusal;
  /**
   * Only a CallFailure carries the bank's code. Other errors, such as one thrown in the app, leave
   * the remedy and the analytics without one.
   */
  private readonly code = this.why instanceof CallFailure ? this.why.customCode : '';
  protected readonly texts$ = loadTexts('TradeNow450');
  /**
   * Undefined for a code without a remedy. The button to go back then becomes the prominent one,
   * as it is quiet only beside a remedy.
   */
  protected readonly remedy = remedyFor(this.code, inject(CommonService));
  protected readonly reasonIn = reasonIn;
  protected readonly wayOn = wayOn;

  constructor() {
    tradeTags().stopped(this.code);
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  /** From there he comes back to his order. */
  protected continueEvent(): void {
    const { remedy, code } = this;
    if (!remedy) return;
    // Cleared before he leaves, so that the order to which he comes back no longer carries the old
    // refusal.
    this.order.refusal = undefined;
    // The knowledge step has an address of its own, built from the code, and goes through WayBack;
    // the other remedies are led by RemedyWays.
    if (remedy === 'knowledge') this.wayBack.replace(knowledgeAddress(code));
    else this.ways.lead(remedy, code);
  }
}
