/*
 * Shows a quiet button that opens a question sheet, and leaves the assessment only once the
 * customer says yes there. The template holds both back until the texts have loaded. The flag
 * isLeaving alone opens and closes the sheet, and the screen around it can lock the button through
 * disabled while a call is running.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { steps } from '../road';
import { tellTap } from '../tags';
import { loadTexts } from '../texts';

/** The way out of the questions. It asks first, and leads to the assessment that the bank has. */
@Component({
  selector: 'leave-assessment',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <button type="button" class="button button-quiet" [disabled]="disabled" (click)="isLeaving = true">
        {{ texts.Btn_Cancel }}
      </button>
      <question-sheet
        [status]="isLeaving"
        [title]="texts.Hdr_Leave"
        [text]="texts.Txt_Leave"
        [yesText]="texts.Btn_Leave"
        [noText]="texts.Btn_Stay"
        (yes)="yesBtnPressed()"
        (no)="isLeaving = false"
      />
    }
  `,
  styles: ':host { display: grid; }',
})
export class LeaveAssessment {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts('leaveContent');
  protected isLeaving = false;
  /** The answers are on their way to the bank. */
  @Input() disabled = false;

  protected yesBtnPressed(): void {
    // The sheet closes before the way back starts. Nothing is stored here: answers that the
    // customer had not yet taken on with the question's own button go with the screen.
    this.isLeaving = false;
    tellTap(this.analytics, 'leaveCka');
    this.animation.returnTo(steps.overview);
  }
}
