import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { wordingOf } from '../answers';
import { questionAfter, riskProfileRoad } from '../road';
import { clicked, pageView } from '../tags';
import { loadTexts } from '../texts';

/** One question of the bank, with a few answers to choose from. */
@Component({
  selector: 'answer-question',
  imports: [AsyncPipe, controls],
  template: `
    @if (question && (texts$ | async); as texts) {
      <zorv-page>
        <page-header
          [title]="
            fillIn(texts.Hdr_Question, { place: questions.indexOf(question) + 1, count: questions.length })
          "
        />
        <main class="page-body">
          <h2 id="risk-question">{{ wordingOf(question, chosen) }}</h2>
          <div class="card" role="radiogroup" aria-labelledby="risk-question">
            @for (answer of question.profilingAnswer; track answer.answerId) {
              <label>
                <input
                  type="radio"
                  class="tick-box"
                  name="answer"
                  [checked]="answer.answerId === chosen"
                  (change)="choose(answer.answerId)"
                />
                <span>
                  {{ answer.answerText }}
                  @if (answer.answerDescription) {
                    <small>{{ answer.answerDescription }}</small>
                  }
                </span>
              </label>
            }
          </div>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isInReview ? texts.Btn_Done : texts.Btn_Next"
            [disabled]="!chosen"
            (onTapEmitter)="updatePreprocess()"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
      padding-block: var(--space-3);
    }

    label + label {
      border-top: var(--hairline) solid var(--line);
    }

    small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class AnswerQuestion {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly texts$ = loadTexts('riskProfileQuestionContent');
  protected readonly fillIn = fillIn;
  protected readonly wordingOf = wordingOf;
  protected readonly isInReview = this.route.queryParamMap.has('review');
  protected readonly questions = riskProfileRoad.state.profile?.profilingQuestions ?? [];
  protected readonly question = this.questions.find(
    ({ sequenceNumber }) => sequenceNumber === this.route.data['question'],
  );

  private readonly page = `Question ${this.question?.sequenceNumber}`;

  constructor() {
    this.analytics.openPage(pageView(this.page));
  }

  protected get chosen(): string | undefined {
    return riskProfileRoad.state.answers.choices[this.question?.questionId ?? ''];
  }

  protected choose(answerId: string): void {
    const { state } = riskProfileRoad;
    if (!this.question) return;
    const choices = { ...state.answers.choices, [this.question.questionId]: answerId };
    state.answers = { ...state.answers, choices };
  }

  protected updatePreprocess(): void {
    this.analytics.triggerSiteCatalyst('ACTION', clicked(this.page, 'Next', 'Button', 'Footer'));
    if (this.isInReview) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', questionAfter(this.question?.sequenceNumber ?? 0));
  }
}
