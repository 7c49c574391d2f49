/*
 * Lists the questions with their answers and sends the dispute when the customer confirms.
 * Transaction, answers and submission come from the state of disputeRoad, so going back to change
 * an answer needs no copying. The outcome decides the way: a refusal stays here with a reason,
 * success goes to the result, and an unknown outcome returns to the starting screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { DisputeService } from '../dispute-service';
import { DisputedTransaction } from '../parts/disputed-transaction';
import type { AnsweredQuestion } from '../questionnaire';
import { disputeRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The last look at what the bank is told. */
@Component({
  selector: 'review-dispute',
  imports: [AsyncPipe, controls, DisputedTransaction],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (state.disputed) {
            <disputed-transaction [transaction]="state.disputed.transaction" />
          }
          <ul class="card">
            @for (question of answered; track question) {
              <li list-row>
                <small>{{ question.data.questionText }}</small>
                {{ shown(question) || texts.Txt_NoAnswer }}
              </li>
            }
          </ul>
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Submit"
            [spinnerBtn]="state.submission.isBusy"
            (onTapEmitter)="submit(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ReviewDispute {
  private readonly service = inject(DisputeService);
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('disputeSummary600');
  protected readonly state = disputeRoad.state;
  /**
   * The questionnaire's own list, not a copy. Without a questionnaire it is empty and the card has
   * no rows.
   */
  protected readonly answered = this.state.questionnaire?.answeredQuestionIdList ?? [];
  protected error = '';

  protected shown({ data, answer }: AnsweredQuestion): string {
    // Two documents give "a.pdf, b.pdf". No documents give '', which the template replaces with
    // Txt_NoAnswer.
    if (typeof answer !== 'string') return answer.map(({ fileName }) => fileName).join(', ');
    // An empty day must not reach showDay; it stays '' and counts as no answer.
    return data.answerType === 'D' && answer ? showDay(answer) : answer;
  }

  protected submit(texts: Texts['disputeSummary600']): void {
    const { state } = this;
    if (!state.disputed) return;
    // Clears the reason of an earlier attempt, which would otherwise stand there while the new one
    // runs.
    this.error = '';
    state.submission
      .send(this.service.submission(state.disputed, this.answered, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        // Err_NotSent steps in where the texts have no reason for this refusal.
        if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_NotSent;
        // Replaces the summary in the history, so that going back from the result doesn't offer to
        // send again.
        if (outcome.kind === 'done')
          this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
        if (outcome.kind === 'unknown') this.animation.returnTo(state.begunAt);
      });
  }
}
