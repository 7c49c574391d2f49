/*
 * Lists the sources of the way to pay that was chosen before, and on a tap stores the one picked
 * and goes on to the review. The payment has to be in the state of travelCoverRoad before this
 * screen is created: it is read once, and without it nothing is shown.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { SourceLine } from '../parts/source-line';
import type { SourceAccount } from '../records';
import { steps, travelCoverRoad } from '../road';
import { loadTexts } from '../texts';

/** Which card or account pays. */
@Component({
  selector: 'choose-source',
  imports: [AsyncPipe, controls, SourceLine],
  template: `
    @if (payment && (texts$ | async); as texts) {
      <zorv-page>
        <page-header
          [title]="
            payment.method === 'account'
              ? texts.Txt_InputPayment_SelectAccount
              : texts.Txt_InputPayment_SelectCard
          "
        />
        <main class="page-body">
          <div class="card">
            @for (source of payment.sources; track source.sourceAccountId) {
              <button type="button" list-row (click)="choose(source)">
                <source-line [source]="source" [method]="payment.method" />
              </button>
            }
          </div>
        </main>
      </zorv-page>
    }
  `,
})
export class TravelCoverSourceAccountComponent {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('da250');
  /**
   * Its method also picks the title: 'point' shares the one for cards, as only 'account' is tested
   * for.
   */
  protected readonly payment = travelCoverRoad.state.payment;

  protected choose(source: SourceAccount): void {
    // Stored before the screen changes, so that the review can find it from the start.
    travelCoverRoad.state.source = source;
    this.animation.routingService('forward', '', steps.review);
  }
}
