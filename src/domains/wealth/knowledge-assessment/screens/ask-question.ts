import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { LeaveAssessment } from '../parts/leave-assessment';
import { type Answer, askedIn, choose, isAnswered, type Question, remark } from '../questions';
import { ckaRoad, stepAfter, steps } from '../road';
import { tellNext, tellPage } from '../tags';
import { loadTexts } from '../texts';

/** Any one question of the assessment. Its answer is kept once the customer goes on. */
@Component({
  selector: 'ask-question',
  imports: [AsyncPipe, controls, LeaveAssessment],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (!state.reviewed) {
            <small>{{ fillIn(texts.Txt_Progress, progress) }}</small>
          }
          <section class="card">
            <h2 id="question">{{ question.questionText }}</h2>
            @for (explanation of question.explanations; track explanation) {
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
                  <span>{{ answer.answerText }}</span>
                </label>
                @if (answer.selectedFlag) {
                  @for (more of answer.subAnswers; track more.answerId) {
                    <zorv-mdTextBox
                      [labelText]="more.answerText"
                      [maxlength]="100"
                      [value]="more.remarks"
                      (onChangeEmitter)="write(answer, $event)"
                    />
                  }
                }
              }
            </div>
          </section>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="state.reviewed ? texts.Btn_Save : texts.Btn_Next"
            [disabled]="!isAnswered(question)"
            (onTapEmitter)="goOn()"
          />
          <leave-assessment />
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
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
      padding-block: var(--space-2);
    }
  `,
})
export class AskQuestion {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly page = String(inject(ActivatedRoute).snapshot.data['page']);
  protected readonly texts$ = loadTexts('ckaQuestionContent');
  protected readonly fillIn = fillIn;
  protected readonly isAnswered = isAnswered;
  protected readonly state = ckaRoad.state;
  protected question = this.state.questions.find(({ page }) => page === this.page) as Question;

  constructor() {
    tellPage(this.analytics, `ckaQuestionnaire${this.page}`);
  }

  /** An answer can lead to further questions, so the count goes by those given so far. */
  protected get progress() {
    const asked = askedIn(this.withAnswer);
    const number = asked.findIndex(({ page }) => page === this.page) + 1;
    return { number: String(number), count: String(asked.length) };
  }

  private get withAnswer(): readonly Question[] {
    return this.state.questions.map((one) => (one.page === this.page ? this.question : one));
  }

  protected select(answer: Answer, isChosen: boolean): void {
    this.question = choose(this.question, answer, isChosen);
  }

  protected write({ answerId }: Answer, remarks: string): void {
    this.question = remark(this.question, answerId, remarks);
  }

  protected goOn(): void {
    tellNext(this.analytics, `ckaQuestionnaire${this.page}Next`);
    this.state.questions = this.withAnswer;
    const next = stepAfter(this.page, this.state);
    const isChanging = this.state.reviewed !== undefined;
    if (isChanging && next === steps.review) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', next, { replaceUrl: isChanging });
  }
}
