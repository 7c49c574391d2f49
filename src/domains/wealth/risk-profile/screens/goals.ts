/*
 * Lists the questions about goals with the answer chosen so far, and leads on to the review once
 * each of them has one. It keeps no answers itself: a row opens the question on its own page, with
 * inReview handed along, and answerTo() reads the choice from the state that both pages share.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { formatArrToStr } from '../answers';
import type { ProfilingQuestion } from '../records';
import { goalPages, inReview, riskProfileRoad, stepOf, steps } from '../road';
import { pageView } from '../tags';
import { loadTexts } from '../texts';

/** What the customer invests for, and how much: in some markets it is asked last, and on one page. */
@Component({
  selector: 'investment-goals',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Goals" />
        <main class="page-body">
          <p>{{ texts.Txt_Goals }}</p>
          <div class="card">
            @for (question of questions; track question.questionId) {
              <button type="button" list-row (click)="open(question)">
                <small>{{ question.questionText }}</small>
                {{ answerTo(question) || texts.Txt_NotSelected }}
              </button>
            }
          </div>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Next"
            [disabled]="!questions.every(answerTo)"
            (onTapEmitter)="goOn()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class InvestmentGoals {
  private readonly animation = inject(AnimationService);
  private readonly state = riskProfileRoad.state;
  protected readonly texts$ = loadTexts('riskProfile500Content');
  /**
   * Picked once, when the page is made, in the order the profile has them. Without a profile the
   * list is empty and no rows are drawn.
   */
  protected readonly questions = (this.state.profile?.profilingQuestions ?? []).filter(({ page }) =>
    goalPages.includes(page),
  );

  constructor() {
    inject(AnalyticsEngine).openPage(pageView('Goals'));
  }

  /**
   * An arrow function in a field, because the template hands it to questions.every() by itself: a
   * plain method would lose its "this" there. An empty result makes the row say that nothing is
   * selected and keeps the button disabled.
   */
  protected readonly answerTo = ({ questionId, profilingAnswer }: ProfilingQuestion): string =>
    formatArrToStr(profilingAnswer, [this.state.answers.choices[questionId] ?? '']);

  protected open(question: ProfilingQuestion): void {
    this.animation.routingService('forward', '', stepOf(question), inReview);
  }

  protected goOn(): void {
    this.animation.routingService('forward', '', steps.review);
  }
}
