/*
 * Shows all answers for a last look and sends them once the customer confirms. The service
 * receives consult as a function, and through it the bank's evaluation can raise up to two
 * questions before the update goes on. Those sheets and the one for leaving share a single
 * question-sheet: ask opens it, answer closes it and passes the reply through replies to whoever
 * is waiting. The answers, the update and the way back are held in profilingRoad.state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { filter, map, type Observable, of, Subject, switchMap, take } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { ageWarning, InvestorNotice } from '../../risk-profile/public';
import { GivenAnswers } from '../parts/given-answers';
import type { Evaluation, Question } from '../records';
import { RiskProfileKRQService } from '../risk-profile-krq-service';
import { inReview, profilingRoad, steps, stepOf } from '../road';
import { ageClick, ageView, clicks, sheetView, views } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * Merges one more key into an interface of another module. This concerns types alone and adds
 * nothing at runtime.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers of some age are asked to think again before they confirm their answers. */
    irpAgeThresholdDisclaimerRule: boolean;
  }
}

type PageTexts = Texts['risk_profile_600'];

/** A question to the customer before he goes on, or away. */
interface Sheet {
  readonly title: string;
  readonly text: string;
  readonly yesText: string;
  readonly noText: string;
  /** The careful answer catches the eye, then. */
  readonly isWarning?: boolean;
}

/** All answers, by which the profile is renewed once the customer has confirmed them. */
@Component({
  selector: 'review-and-confirm',
  imports: [AsyncPipe, controls, GivenAnswers, InvestorNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="goBack(texts)" />
        <main class="page-body">
          @if (entry?.accountNames; as names) {
            <h2>{{ names }}</h2>
          }
          <p [markup]="texts.Txt_NewProfiling_Disclaimer1 | safeMarkup: 'content'"></p>
          <given-answers [isFixed]="update.isBusy" (change)="edit($event)" />
          <p [markup]="texts.Txt_NewProfiling_Disclaimer2 | safeMarkup: 'content'"></p>
          <button type="button" class="link" (click)="impNoticeBtmSheetOpen = true">
            {{ texts.Link_RiskProfile_LearnMore }}
          </button>
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [spinnerBtn]="update.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
        </div>
        <question-sheet
          [status]="isAsked"
          [title]="sheet?.title ?? ''"
          [text]="sheet?.text ?? ''"
          [yesText]="sheet?.yesText ?? ''"
          [noText]="sheet?.noText ?? ''"
          [isWarning]="sheet?.isWarning ?? false"
          (yes)="answer(true)"
          (no)="answer(false)"
        />
        <zorv-bottomsheet [status]="impNoticeBtmSheetOpen" (resetContent)="impNoticeBtmSheetOpen = false">
          <h2>{{ texts.Hdr_Notice }}</h2>
          <investor-notice [isJoint]="entry?.isJoint === true" />
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class ReviewAndConfirm {
  private readonly service = inject(RiskProfileKRQService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly state = profilingRoad.state;
  /**
   * One channel for all sheets. A reply doesn't say which sheet it belongs to, so no two may be
   * open at the same time.
   */
  private readonly replies = new Subject<boolean>();
  protected readonly texts$ = loadTexts('risk_profile_600');
  protected readonly update = this.state.update;
  protected readonly entry = this.state.entry;
  private readonly minds =
    inject(CommonService).getFeatureRuleByKey('irpAgeThresholdDisclaimerRule') === true;
  /** Stays while it sinks. */
  protected sheet?: Sheet;
  /**
   * Kept apart from sheet, so that closing leaves the texts in place.
   */
  protected isAsked = false;
  protected impNoticeBtmSheetOpen = false;
  protected error = '';

  constructor() {
    this.analytics.openPage(views['risk-profile-600-krq']);
    // Whoever has gone leaves the bank's questions unanswered: nothing waits for him.
    inject(DestroyRef).onDestroy(() => this.replies.complete());
  }

  protected edit(question: Question): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.question(question.questionText));
    // Stored in the shared state because this screen is left for the question; begin on the
    // profiles screen resets it.
    this.state.opened = question.questionId;
    this.animation.routingService('forward', '', stepOf(question), inReview);
  }

  protected goBack({ Hdr_Leave, Txt_Leave, Btn_Leave, Btn_Stay }: PageTexts): void {
    // What the bank is about to say may be a question of its own, or that the new profile holds.
    if (this.update.isBusy) return;
    // With nothing changed there is nothing to lose, so no sheet opens. Otherwise a no is filtered
    // out and the customer simply stays.
    if (!this.state.hasChanged) return this.leave();
    this.analytics.triggerSiteCatalyst('PAGELOAD', sheetView('Are you sure'));
    this.ask({ title: Hdr_Leave, text: Txt_Leave, yesText: Btn_Leave, noText: Btn_Stay })
      .pipe(filter(Boolean))
      .subscribe(() => this.leave());
  }

  protected confirm(texts: PageTexts): void {
    const { entry } = this;
    const { questions } = this.state;
    // Nothing can be sent without a picked profile and its questions, for instance when this
    // address is opened without having gone through the profiles first.
    if (!entry || !questions) return;
    this.error = '';
    const consult = (evaluation: Evaluation) => this.consult(evaluation, texts);
    this.update
      .send(this.service.riskProfileUpdate(entry.relationshipId, questions, consult, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        // A refusal keeps the customer here with his answers, so he can change them or confirm
        // again. An unknown outcome leads back to the profiles.
        if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Update;
        if (outcome.kind === 'unknown') this.leave();
        if (outcome.kind !== 'done') return;
        // Read by the profiles screen at its next load, where it allows the offer about needs.
        this.state.isNeedsOfferDue = true;
        // The result takes this screen's place in the history, so that going back from it doesn't
        // lead to answers already sent.
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      });
  }

  protected answer(isYes: boolean): void {
    // Has to come before the reply is passed on. Subscribers run at once, and a yes at the limit
    // may open the age warning within this very call; closing afterwards would shut that second
    // sheet unseen.
    this.isAsked = false;
    this.replies.next(isYes);
  }

  /** What the bank wants the customer to know. He goes on with all of it, or not at all. */
  private consult(evaluation: Evaluation, texts: PageTexts): Observable<object> {
    // Gives one empty object if all is agreed to, and completes without a value after any no. If
    // the limit is exceeded and there is an age warning, two sheets follow one another; a no to
    // the first means the second isn't shown.
    const limit = evaluation.permissibleLimitExceeded ? this.askAtLimit(texts) : of(true);
    return limit.pipe(
      filter(Boolean),
      switchMap(() => this.handleIRPAgeThresholdDisclaimer(evaluation, texts)),
      filter(Boolean),
      map(() => ({})),
    );
  }

  private askAtLimit({ Hdr_Limit, Txt_Limit, Btn_Proceed, Btn_Check }: PageTexts): Observable<boolean> {
    this.analytics.triggerSiteCatalyst('PAGELOAD', sheetView('Befor you proceed', 'Investment Profile'));
    return this.ask({ title: Hdr_Limit, text: Txt_Limit, yesText: Btn_Proceed, noText: Btn_Check }).pipe(
      map((isYes) => {
        // Only a yes is recorded here, whereas the age warning below records both answers.
        if (isYes) this.analytics.triggerSiteCatalyst('ACTION', ...clicks.proceed);
        return isYes;
      }),
    );
  }

  private handleIRPAgeThresholdDisclaimer(
    evaluation: Evaluation,
    { Hdr_Age, Btn_Understood, Btn_NotNow }: PageTexts,
  ): Observable<boolean> {
    const warning = ageWarning(evaluation);
    // Nothing to ask counts as agreement, so that consult goes on. This holds when the rule is off
    // as well as when there is no warning.
    if (!this.minds || !warning) return of(true);
    const { code, details } = warning;
    this.analytics.triggerSiteCatalyst('PAGELOAD', ageView(code));
    const sheet = {
      title: Hdr_Age,
      text: details,
      yesText: Btn_Understood,
      noText: Btn_NotNow,
      isWarning: true,
    };
    return this.ask(sheet).pipe(
      map((isYes) => {
        this.analytics.triggerSiteCatalyst('ACTION', ...ageClick(code, isYes ? 'Proceed' : 'Cancel'));
        return isYes;
      }),
    );
  }

  /**
   * The sheet opens on the call itself, not on subscribing, so the caller must subscribe or the
   * reply is lost. After take(1) the next sheet's reply can't reach an earlier asker. If the
   * screen is destroyed first, the result completes without a value.
   */
  private ask(sheet: Sheet): Observable<boolean> {
    this.sheet = sheet;
    this.isAsked = true;
    return this.replies.pipe(take(1));
  }

  /** To the profiles, where the old one stays as it is. */
  private leave(): void {
    // Drops the edited answers from the shared state. The profiles screen fetches the questions
    // anew when a profile is opened again.
    this.state.questions = undefined;
    this.animation.returnTo(this.state.begunAt);
  }
}
