/*
 * Draws a row for each question it gets and, on a tap, goes forward to the FAQ screen, handing
 * over nothing of the question but its QId, as a query parameter.
 */
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { Question } from '../faq';

/** Questions that lead to their answers. */
@Component({
  selector: 'question-links',
  imports: [controls],
  template: `
    @for (question of questions; track question.QId) {
      <button type="button" list-row (click)="QuestionName(question.QId)">
        <span [markup]="question.label | zorvCommonSuperscript"></span>
      </button>
    }
  `,
  styles: ':host { display: block; }',
})
export class QuestionLinks {
  private readonly animation = inject(AnimationService);

  /**
   * QId also tracks the rows, so it has to be unique within the list.
   */
  @Input({ required: true }) questions!: readonly Question[];

  QuestionName(QId: string): void {
    this.animation.routingService('forward', '', '../help/search-faq-200', { queryParams: { QId } });
  }
}
