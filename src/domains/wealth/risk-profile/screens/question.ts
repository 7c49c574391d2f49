import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AnswerChoices } from '../parts/answer-choices';
import { questionAfter, riskProfileRoad } from '../road';
import { clicked, pageView } from '../tags';
import { loadTexts } from '../texts';

/** One question of the bank, with a few answers to choose from. */
@Component({
  selector: 'answer-question',
  imports: [AsyncPipe, controls, AnswerChoices],
  template: `
    @if (question && (texts$ | async); as texts) {
      <zorv-page>
        <page-header
          [title]="
            fillIn(texts.Hdr_Question, { place: questions.indexOf(question) + 1, count: questions.length })
          "
        />
        <main class="page-body">
          <answer-choices [question]="question" [chosen]="chosen" (choose)="choose($event)" />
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
})
export class AnswerQuestion {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly texts$ = loadTexts('riskProfileQuestionContent');
  protected readonly fillIn = fillIn;
  protected readonly isInReview = this.route.queryParamMap.has('review');
  protected readonly questions = riskProfileRoad.state.profile?.profilingQuestions ?? [];
  protected readonly question = this.questions.find(
    ({ sequenceNumber }) => sequenceNumber === this.route.data['question'],
  );

  private readonly page = `Question ${this.question?.sequenceNumber ?? ''}`;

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
