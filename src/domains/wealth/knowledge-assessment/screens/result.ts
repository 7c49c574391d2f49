/*
 * Closes the assessment with the text that the bank gave for the new answers, and one button that
 * leads out. It makes no call of its own.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { ckaRoad } from '../road';
import { loadTexts } from '../texts';

/** What the customer's new answers mean for him. */
@Component({
  selector: 'assessment-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Page" [text]="evaluation?.assessmentResultDescription" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class AssessmentResult {
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('ckaResultContent');
  protected readonly home = home;
  /**
   * Taken from the road when the screen opens. The review puts it there before it sends the
   * declaration; without it the message shows its title and no text.
   */
  protected readonly evaluation = ckaRoad.state.evaluation;
}
