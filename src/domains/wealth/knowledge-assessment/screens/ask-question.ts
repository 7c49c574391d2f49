/*
 * Shows one question of the assessment, the one whose page the route names, and takes the customer
 * on from it. The screen works on its own copy of the question; ticks and text replace that copy,
 * and the shared state of the road gets it only in goOn. There are two ways through: on the first
 * pass each answer leads to the next question or the review, and when an answer is changed from
 * the review, only newly opened questions follow. Then the bank judges the whole before the review
 * comes back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { CkaService, type Evaluation } from '../cka-service';
import { LeaveAssessment } from '../parts/leave-assessment';
import { type Answer, areAnswered, askedIn, choose, isAnswered, type Question, remark } from '../questions';
import { ckaRoad, stepAfter, steps } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadQuestions, loadTexts } from '../texts';

/** Any one question of the assessment. Its answer is kept once the customer goes on. */
@Component({
  selector: 'ask-question',
  imports: [AsyncPipe, controls, LeaveAssessment],
  template: `
    @let words = (questions$ | async)?.[question.page];
    @if (words && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (!reviewed) {
            <small>{{ fillIn(texts.Txt_Progress, progress) }}</small>
          }
          <section class="card">
            <h2 id="question" [markup]="question.whole?.answerText || words.question | safeMarkup"></h2>
            @for (explanation of words.explanations; track explanation) {
              <p>{{ explanation }}</p>
            }
            @if (question.isMultiple) {
              <p>{{ texts.Txt_Several }}</p>
            }
            <div [attr.role]="question.isMultiple ? 'group' : 'radiogroup'" aria-labelledby="question">
              @for (answer of question.answerDetails; track answer.answerId) {
                <label>
                  <input
                    #box
                    class="tick-box"
                    name="answer"
                    [type]="question.isMultiple ? 'checkbox' : 'radio'"
                    [checked]="answer.selectedFlag"
                    (change)="select(answer, box.checked)"
                  />
                  <span [markup]="answer.answerText | safeMarkup"></span>
                </label>
                @if (answer.selectedFlag && answer.subAnswers[0]; as more) {
                  <zorv-mdTextBox
                    [labelText]="more.answerText || words.remarks || ''"
                    [maxlength]="100"
                    [value]="more.remarks"
                    (onChangeEmitter)="write(answer, $event)"
                  />
                }
              }
            </div>
            @if (question.details; as details) {
              <zorv-mdTextBox
                [labelText]="details.answerText || words.remarks || ''"
                [maxlength]="100"
                [value]="details.remarks"
                (onChangeEmitter)="question = { ...question, details: { ...details, remarks: $event } }"
              />
            }
          </section>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="reviewed ? texts.Btn_Save : (words.done ?? texts.Btn_Next)"
            [disabled]="!isAnswered(question)"
            [spinnerBtn]="isBusy"
            (onTapEmitter)="goOn()"
          />
          <leave-assessment [disabled]="isBusy" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    p {
      color: var(--ink-soft);
    }

    label {
      padding-block: var(--space-2);
    }
  `,
})
export class AskQuestion {
  private readonly service = inject(CkaService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly destroyed = inject(DestroyRef);
  /**
   * The same class serves every page, so the route's data has to name one.
   */
  private readonly page = String(inject(ActivatedRoute).snapshot.data['page']);
  private readonly state = ckaRoad.state;
  protected readonly texts$ = loadTexts('ckaQuestionContent');
  protected readonly questions$ = loadQuestions();
  protected readonly fillIn = fillIn;
  protected readonly isAnswered = isAnswered;
  /**
   * Read once, when the screen opens. If it is set, the customer came from the review: the
   * progress line is hidden, the button says save, and goOn takes the way for changes.
   */
  protected readonly reviewed = this.state.reviewed;
  /**
   * The cast counts on the page being among the questions of the state, which is what the asks
   * guard of the road checks. A new object takes this one's place at each input; the one in the
   * state stays as it was.
   */
  protected question = this.state.questions.find(({ page }) => page === this.page) as Question;
  protected isBusy = false;

  constructor() {
    tellPage(this.analytics, `ckaQuestionnaire${this.page}`);
  }

  /** An answer can lead to further questions, so the count goes by those given so far. */
  protected get progress() {
    // Goes by the answer on the screen, not only by the kept ones. Where four questions are asked,
    // choosing AQ_DIPLOMA on page 200 opens page 230, and the count goes from 4 to 5 at once.
    const asked = askedIn(this.withAnswer);
    const number = asked.findIndex(({ page }) => page === this.page) + 1;
    return { number: String(number), count: String(asked.length) };
  }

  /**
   * The kept questions with this screen's copy in its place. It gives a new list and leaves the
   * state alone.
   */
  private get withAnswer(): readonly Question[] {
    return this.state.questions.map((one) => (one.page === this.page ? this.question : one));
  }

  /**
   * For a radio question, choose also clears the other answers. For tick boxes it touches only
   * this one, so isChosen can be false as well.
   */
  protected select(answer: Answer, isChosen: boolean): void {
    this.question = choose(this.question, answer, isChosen);
  }

  protected write(answer: Answer, remarks: string): void {
    this.question = remark(this.question, answer, remarks);
  }

  protected goOn(): void {
    tellTap(this.analytics, `ckaQuestionnaire${this.page}Next`);
    const questions = this.withAnswer;
    // With reviewed given, pages that were asked before the change are skipped, so the answer here
    // is either a newly opened question or the review.
    const next = stepAfter(this.page, questions, this.reviewed);
    // The end of a change. The questions go along as an argument and reach the state only when the
    // bank has judged them, or when one is still open.
    if (this.reviewed && next === steps.review) return this.saveChange(questions);
    // Has to come before the routing: the guard and the next screen both read the questions from
    // the state.
    this.state.questions = questions;
    // On the first pass, new answers make an earlier evaluation void. During a change it stays,
    // because it still fits the reviewed answers that undoHalfChange puts back if the customer
    // turns round.
    if (!this.reviewed) this.state.evaluation = undefined;
    // During a change, each further question takes the place of the one before it in the history,
    // so the review stays right behind and one step back reaches it.
    this.animation.routingService('forward', '', next, { replaceUrl: this.reviewed !== undefined });
  }

  /** The bank judges the changed answers before they show on the review. Where it can't, he stays with his change. */
  private saveChange(questions: readonly Question[]): void {
    // Another question can still be open, for example one that the bank had no answer to. There is
    // nothing to judge yet, so the review gets the change without an evaluation.
    if (!areAnswered(questions)) return this.backToReview(questions);
    this.isBusy = true;
    // If the screen goes away during the call, the subscription ends, isBusy is reset and the
    // state is left alone. After a failure the question keeps the customer's input, and he can
    // press the button again.
    this.service
      .apiCustomerKnowledgeAssessmentPreprocess(questions)
      .pipe(
        finalize(() => (this.isBusy = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (evaluation) => this.backToReview(questions, evaluation),
        error: (why: CallFailure) => this.utils.notifyError(why),
      });
  }

  private backToReview(questions: readonly Question[], evaluation?: Evaluation): void {
    // All three are set before the way back. If reviewed were still there, undoHalfChange would
    // put the old answers back over the new ones. An evaluation that is not given is written as
    // undefined too, so that an old one can't stand beside changed answers.
    Object.assign(this.state, { questions, evaluation, reviewed: undefined });
    this.animation.routingService('backward', '', '');
  }
}
