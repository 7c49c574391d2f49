import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { ckaRoad } from '../road';
import { loadTexts } from '../texts';

/** What the customer's new answers mean for him, and until when. */
@Component({
  selector: 'assessment-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (result && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Page" [text]="result.assessmentResultDescription">
            @if (result.expiryDate; as date) {
              <p>{{ fillIn(texts.Txt_Until, { date: showDay(date) }) }}</p>
            }
          </result-message>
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
  protected readonly texts$ = loadTexts('cka700Content');
  protected readonly home = home;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly result = ckaRoad.state.declaration.reply;
}
