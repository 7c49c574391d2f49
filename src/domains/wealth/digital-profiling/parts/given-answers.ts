/*
 * Lists the questions of the current visit with the answers chosen for them, as plain rows or as
 * buttons that emit their question. The rows come from the shared state of `profilingRoad`, not
 * from an input, and this component changes none of it. One template gives both kinds of row the
 * same words.
 */
import { NgTemplateOutlet } from '@angular/common';
import { afterNextRender, Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { onlyOne } from '#base/told';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { formatArrToStr, gap, selectedIn } from '../../risk-profile/public';
import { isNetWorth } from '../questions';
import type { Question } from '../records';
import { profilingRoad } from '../road';

/** All that the customer has answered. Where somebody listens to `change`, each line leads to its question. */
@Component({
  selector: 'given-answers',
  imports: [controls, NgTemplateOutlet],
  template: `
    <div class="card">
      @for (question of questions; track question.questionId) {
        @if (change.observed) {
          <button
            type="button"
            list-row
            [id]="question.questionId"
            [disabled]="isFixed"
            (click)="change.emit(question)"
          >
            <ng-container [ngTemplateOutlet]="words" [ngTemplateOutletContext]="{ question }" />
          </button>
        } @else {
          <div list-row>
            <ng-container [ngTemplateOutlet]="words" [ngTemplateOutletContext]="{ question }" />
          </div>
        }
      }
    </div>
    <ng-template #words let-question="question">
      <small>{{ question.questionText.replace(gap, '…') }}</small>
      {{ valueOf(question) }}
      <small>{{ descriptionOf(question) }}</small>
    </ng-template>
  `,
})
export class GivenAnswers {
  private readonly utils = inject(AppUtils);
  protected readonly gap = gap;
  /**
   * Read once, when the component is made. Changes put a new list into the state, which a list
   * already on the screen does not follow.
   */
  protected readonly questions = profilingRoad.state.questions ?? [];

  @Input() isFixed = false;
  @Output() readonly change = new EventEmitter<Question>();

  constructor() {
    const app = inject(AppService);
    const { opened } = profilingRoad.state;
    // Whoever comes back from a question finds himself where he left.
    if (opened) afterNextRender(() => app.triggerFocusOnElement(opened));
  }

  protected valueOf(question: Question): string {
    const { profilingAnswer, remarks } = question;
    // For net worth the text of the single answer is the currency and `remarks` holds the amount.
    // Joining the chosen texts, as below, would show the currency alone.
    if (isNetWorth(question))
      return this.utils.formatCurrencyHelper(onlyOne(profilingAnswer)?.answerText, remarks);
    return formatArrToStr(profilingAnswer, selectedIn(profilingAnswer));
  }

  protected descriptionOf({ profilingAnswer }: Question): string {
    // Where several answers are chosen, only the first one's description shows. Without a chosen
    // answer the line stays empty.
    return profilingAnswer.find(({ selectedFlag }) => selectedFlag)?.answerDescription ?? '';
  }
}
