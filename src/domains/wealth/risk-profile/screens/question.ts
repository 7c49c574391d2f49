/*
 * Asks a single question, and serves several routes: the page number in the route data decides
 * which question, texts and tags are used. A choice goes into the shared answers at once, under
 * the id of the question, so the button only has to move on. It does so through
 * updatePreprocess(), which may put the sheet about age in between, and goOn(). If the market
 * doesn't ask this question, nothing is drawn.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { AnswerChoices } from '../parts/answer-choices';
import { marketRules, questionsIn, riskProfileRoad, stepAfter } from '../road';
import { pageView, tags, tapped } from '../tags';
import { loadQuestionTexts, loadTexts } from '../texts';

/**
 * The name under which the presses on the age sheet are reported.
 */
const agePage = 'Age Threshold Disclaimer';

/** One question of the bank, with a few answers to choose from. Who retires soon is asked whether his goal suits him. */
@Component({
  selector: 'answer-question',
  imports: [AsyncPipe, controls, AnswerChoices],
  template: `
    @if (question && (allTexts$ | async); as all) {
      @let texts = all[page];
      <zorv-page>
        <page-header
          [title]="
            fillInName((place$ | async)?.Hdr_Place ?? '', {
              place: questions.indexOf(question) + 1,
              count: questions.length,
            })
          "
          [backLabel]="texts.Txt_Aria_Back"
        />
        <main class="page-body">
          <answer-choices [question]="question" [chosen]="chosen" (choose)="choose($event)" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isInReview ? texts.Link_Done : texts.Txt_Update_Preprocess"
            [disabled]="!chosen"
            (onTapEmitter)="updatePreprocess()"
          />
        </div>
        <question-sheet
          isWarning
          [status]="isAgeAsked"
          [title]="all[330].Hdr_Age"
          [text]="all[330].Txt_Age"
          [yesText]="all[330].Btn_Proceed"
          [noText]="all[330].Btn_Cancel"
          (yes)="onClickAgeDrawerButton(true)"
          (no)="onClickAgeDrawerButton(false)"
        />
      </zorv-page>
    }
  `,
})
export class AnswerQuestion {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly rules = marketRules();
  private readonly state = riskProfileRoad.state;
  protected readonly allTexts$ = loadQuestionTexts();
  protected readonly place$ = loadTexts('riskProfileQuestionContent');
  protected readonly fillInName = fillInName;
  /**
   * The cast checks nothing at run time. A route has to carry one of these numbers, because they
   * pick the texts and make up the name of the tag in goOn().
   */
  protected readonly page = this.route.data['question'] as 330 | 360 | 390 | 400 | 430 | 460 | 490;
  protected readonly isInReview = this.route.queryParamMap.has('review');
  /**
   * Also gives the title its numbers: the question at index 2 in a list of 7 is shown as place 3
   * of 7.
   */
  protected readonly questions = questionsIn(this.state, this.rules);
  protected readonly question = this.questions.find(({ page }) => page === this.page);
  protected isAgeAsked = false;

  constructor() {
    this.analytics.openPage(pageView(`Question ${this.page}`));
  }

  /**
   * Stays undefined until there is an answer, which keeps the button disabled. Being a getter, it
   * sees the new object that choose() puts into the state.
   */
  protected get chosen(): string | undefined {
    return this.state.answers.choices[this.question?.questionId ?? ''];
  }

  /**
   * Copies the answers and the choices within them, so the answers to other questions are kept.
   * Each question has one key, so a second choice takes the place of the first.
   */
  protected choose(answerId: string): void {
    if (!this.question) return;
    const choices = { ...this.state.answers.choices, [this.question.questionId]: answerId };
    this.state.answers = { ...this.state.answers, choices };
  }

  protected updatePreprocess(): void {
    // Only an explicit true counts as elderly; a missing profile or flag goes straight on. The
    // sheet opens whichever answer he chose on this page.
    this.isAgeAsked = this.page === 330 && this.state.profile?.isElderly === true;
    if (!this.isAgeAsked) this.goOn();
  }

  /**
   * Both buttons close the sheet and are reported. Cancel leaves him on the question with his
   * choice still marked, so he can pick another or press on again.
   */
  protected onClickAgeDrawerButton(proceed: boolean): void {
    this.isAgeAsked = false;
    this.analytics.triggerSiteCatalyst('ACTION', ...tapped(agePage, proceed ? 'Proceed' : 'Cancel'));
    if (proceed) this.goOn();
  }

  private goOn(): void {
    // On page 330 this reads tags.riskProfile330Next, so a page that is added to the type needs a
    // tag named in the same way.
    this.analytics.triggerSiteCatalyst('ACTION', tags[`riskProfile${this.page}Next`]);
    if (this.isInReview) this.animation.routingService('backward', '', '');
    else this.animation.routingService('forward', '', stepAfter(this.question, this.rules));
  }
}
