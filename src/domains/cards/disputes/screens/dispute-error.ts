/*
 * Shows the bank's reason beside two standing paragraphs, and leads back to the screen on which
 * the transaction was tapped. Both the reason and the address are read from disputeRoad once, when
 * the component is created.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { disputeRoad } from '../road';
import { loadTexts } from '../texts';

/** The bank takes no dispute of this transaction. */
@Component({
  selector: 'dispute-error',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.errorHeader | safeMarkup" [hasFailed]="true">
            <p>{{ hindrance }}</p>
            <p [markup]="texts.errorDesc1 | safeMarkup"></p>
            <p [markup]="texts.errorDesc2 | safeMarkup"></p>
          </result-message>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.doneBtn" (onTapEmitter)="navigateToTxnJournal()" />
        </div>
      </zorv-page>
    }
  `,
})
export class DisputeErrorComponent {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('disputeError900');
  private readonly begunAt = disputeRoad.state.begunAt;
  /**
   * Set by the questionnaire screen just before it comes here. If the page is reached without it,
   * the paragraph stays empty.
   */
  protected readonly hindrance = disputeRoad.state.hindrance;

  protected navigateToTxnJournal(): void {
    this.animation.returnTo(this.begunAt);
  }
}
