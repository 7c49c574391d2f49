/*
 * Renders one question as a card and picks the input by its answerType: radio buttons for 'O', a
 * date field for 'D', an upload for 'U'. Whatever the customer enters leaves through the answered
 * event; the component keeps no answer itself and shows what the given AnsweredQuestion holds, so
 * the parent has to record each answer there.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Day } from '#base/days';
import { DateField } from '#core/controls/date-field';
import { fieldId } from '#core/controls/field-id';
import type { Answer, AnsweredQuestion } from '../questionnaire';
import { loadTexts } from '../texts';
import { UploadDocuments } from './upload-documents';

/** One question, with whatever answers it. */
@Component({
  selector: 'dispute-question',
  imports: [AsyncPipe, DateField, UploadDocuments],
  host: { class: 'card' },
  template: `
    @let data = question.data;
    @let hintId = data.additonalInfoText ? id + '-hint' : null;
    <h2 [id]="id">{{ data.questionText }}</h2>
    @if (data.additonalInfoText) {
      <p [id]="hintId">{{ data.additonalInfoText }}</p>
    }
    @switch (data.answerType) {
      @case ('O') {
        <div role="radiogroup" [attr.aria-labelledby]="id" [attr.aria-describedby]="hintId">
          @for (option of data.options; track option.value) {
            <label>
              <input
                type="radio"
                class="tick-box"
                [name]="id"
                [checked]="option.value === question.answer"
                (change)="answered.emit(option.value)"
              />
              <span>{{ option.value }}</span>
            </label>
          }
        </div>
      }
      @case ('D') {
        @if (texts$ | async; as texts) {
          <div role="group" [attr.aria-labelledby]="id" [attr.aria-describedby]="hintId">
            <date-field
              [label]="texts.Lbl_Date"
              [day]="day"
              first="1900-01-01"
              last="9999-12-31"
              (dayChange)="answered.emit($event)"
            />
          </div>
        }
      }
      @case ('U') {
        <upload-documents [question]="question" (documentsChange)="answered.emit($event)" />
      }
    }
  `,
  styles: `
    /* Documents are rows, but not all that stands here. */
    :host(.card) {
      display: grid;
      gap: var(--space-3);
      padding-block: var(--space-4);
    }

    p {
      color: var(--ink-soft);
    }

    label {
      padding-block: var(--space-2);
    }
  `,
})
export class DisputeQuestion {
  /**
   * Ties the parts together for assistive technology and the browser: it is the heading's id, the
   * stem of the hint's id, and the shared name that makes the radio buttons one group.
   */
  protected readonly id = fieldId();
  protected readonly texts$ = loadTexts('disputeQuestionnaire500');

  @Input({ required: true }) question!: AnsweredQuestion;
  @Output() readonly answered = new EventEmitter<Answer>();

  /**
   * The date field takes a string, so an answer that is a list of documents reads as an empty day.
   */
  protected get day(): Day {
    return typeof this.question.answer === 'string' ? this.question.answer : '';
  }

  constructor() {
    // inject works only in an injection context such as this constructor, so the element is
    // fetched now and kept for the callback, which runs after rendering. There, 'nearest' leaves
    // the page still if the card is already in full view.
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // The question that an answer leads to may stand below the edge.
    afterNextRender(() => nativeElement.scrollIntoView({ block: 'nearest' }));
  }
}
