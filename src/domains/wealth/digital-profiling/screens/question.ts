/*
 * Shows the question that belongs to the route's page number and keeps the chosen answer. The
 * questions are read once from profilingRoad.state when the screen is created, and a choice stays
 * local until onProceedNext writes a new list back. From there the way leads to the next page, or
 * back to the review if the customer came from it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AnswerChoices, selectedIn } from '../../risk-profile/public';
import { answer } from '../questions';
import { profilingRoad, stepAfter } from '../road';
import { loadTexts } from '../texts';

/** One question of the bank, with a few answers to choose from. */
@Component({
  selector: 'answer-profiling-question',
  imports: [AnswerChoices, AsyncPipe, controls],
  template: `
    @if (question && (texts$ | async); as texts) {
      <zorv-page>
        <page-header
          [title]="fillInName((place$ | async)?.Hdr_Place ?? '', { place, count: pages.length })"
          [backLabel]="texts.Txt_Aria_Back"
          [leaveLabel]="texts.Txt_Aria_Close"
          [canLeave]="isInReview"
          (leave)="goToRecap()"
        />
        <main class="page-body">
          <answer-choices [question]="question" [chosen]="chosen" (choose)="chosen = $event" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isInReview ? texts.Btn_Done : texts.Btn_Next"
            [disabled]="!chosen"
            (onTapEmitter)="onProceedNext()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class AnswerQuestion {
  private readonly animation = inject(AnimationService);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly state = profilingRoad.state;
  private readonly questions = this.state.questions ?? [];
  /**
   * The route's data has to give one of these numbers, as it picks both the texts and the
   * question. If no question has that page, the template renders nothing.
   */
  private readonly page = this.route.data['question'] as 330 | 360 | 390 | 400 | 430 | 460;
  protected readonly texts$ = loadTexts(`risk_profile_questionnaire_${this.page}`);
  protected readonly place$ = loadTexts('risk_profile_questionnaire');
  protected readonly fillInName = fillInName;
  /**
   * The mere presence of the parameter counts, whatever its value.
   */
  protected readonly isInReview = this.route.queryParamMap.has('review');
  protected readonly question = this.questions.find(({ page }) => page === this.page);
  /** Those about money share one. */
  protected readonly pages = [...new Set(this.questions.map(({ page }) => page))];
  /**
   * Counted from one. Questions on pages 330, 360, 360 and 390 give three distinct pages, so page
   * 360 is place 2 of 3.
   */
  protected readonly place = this.pages.indexOf(this.page) + 1;
  /**
   * Starts with the answer given before, if there is one. Otherwise it is undefined, and the
   * button stays disabled until the customer chooses.
   */
  protected chosen = selectedIn(this.question?.profilingAnswer ?? [])[0];

  /** The answer stays as it was. */
  protected goToRecap(): void {
    this.animation.routingService('backward', '', '');
  }

  protected onProceedNext(): void {
    if (!this.question) return;
    const { questionId } = this.question;
    const questions = answer(this.questions, questionId, ({ answerId }) => answerId === this.chosen);
    // Marks a change even if the same answer is confirmed again, so leaving the review will then
    // ask first.
    Object.assign(this.state, { questions, hasChanged: true });
    if (this.isInReview) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', stepAfter(this.page));
  }
}
