/*
 * Draws a card for each question it is given: a video or else a picture, the question, and its
 * answer or the beginning of it. What is folded follows from `unfolded` and `beginningOf`: a tap
 * puts the question's id into the set, and the next drawing takes the whole answer and drops the
 * button. Nothing takes an id out again, so an answer stays open as long as the component lives.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { answerOf, beginningOf, type BondQuestion, questionOf } from '../questions';
import { loadTexts } from '../texts';

/** Questions, each with its answer below. Of a long answer only the beginning shows, until the customer wants it all. */
@Component({
  selector: 'bond-question-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (one of questions; track one.queryId) {
        @let beginning = unfolded.has(one.queryId) ? undefined : beginningOf(one);
        <section class="card">
          @if (one.queryVideo) {
            <video controls preload="none" [src]="one.queryVideo"></video>
          } @else if (one.queryImg) {
            <img alt="" [src]="one.queryImg" />
          }
          <h3 [markup]="questionOf(one) | safeMarkup: 'content'"></h3>
          <div [markup]="beginning ?? answerOf(one) | safeMarkup: 'content'"></div>
          @if (beginning) {
            <button type="button" class="link" (click)="unfolded.add(one.queryId)">
              {{ texts.Btn_eBondsFAQ_Read_More }}
            </button>
          }
        </section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      justify-items: start;
      gap: var(--space-2);
    }

    h3 {
      font-size: var(--text-m);
    }

    img,
    video {
      max-width: 100%;
    }
  `,
})
export class BondQuestions {
  /**
   * Only the button needs them, but no card shows before they have come.
   */
  protected readonly texts$ = loadTexts('eBondsFAQ');
  /**
   * A template reaches just the members of its class, so the imported functions stand here as
   * fields.
   */
  protected readonly answerOf = answerOf;
  protected readonly beginningOf = beginningOf;
  protected readonly questionOf = questionOf;
  /**
   * Changed in place: the tap in the template is what has the view drawn again.
   */
  protected readonly unfolded = new Set<string>();

  /**
   * Each `queryId` must be unique, or two answers would unfold together.
   */
  @Input({ required: true }) questions!: readonly BondQuestion[];
}
