/*
 * Shows the risk profile that is held for the chosen relationship, with its rating, main answers
 * and validity, and is where an update begins. Loading it also fills the shared state: take()
 * stores the profile and the answers that the question pages start from. goNext() leads to the
 * legal notice, by way of a question sheet if the last update is recent. When a new profile has
 * just been made, the constructor also asks for the state of the customer's needs, and
 * offerNeeds() picks the sheet that follows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, tap } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { formatArrToStr, lastAnswers, selectedIn } from '../answers';
import { RiskRating } from '../parts/rating';
import type { RiskProfile } from '../records';
import { riskProfileRoad, steps } from '../road';
import { RiskProfileService } from '../risk-profile-service';
import { pageView, tags } from '../tags';
import { loadTexts } from '../texts';

/** The risk profile that the customer has, until he updates it. */
@Component({
  selector: 'current-profile',
  imports: [AsyncPipe, controls, RiskRating],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Profile" (back)="goBack()" />
        <main class="page-body">
          @if (profile.value; as profile) {
            @if (profile.riskRating; as rating) {
              <risk-rating
                [rating]="rating"
                [expiryDate]="profile.expiryDate"
                (explained)="tellOfRatings()"
              />
            } @else {
              <notice-box [title]="texts.Hdr_None" [text]="texts.Txt_None" />
            }
            <div class="card">
              <zorv-label-value [labelValue]="texts.Txt_Name" [contentValue]="investor" />
              <zorv-label-value
                [labelValue]="texts.Txt_Objectives"
                [contentValue]="answerTo(330, profile) || texts.Txt_NotSelected"
              />
              <zorv-label-value
                [labelValue]="texts.Txt_RiskAttitude"
                [contentValue]="answerTo(400, profile) || texts.Txt_NotSelected"
              />
              @if (profile.expiryDate; as day) {
                <zorv-label-value
                  [labelValue]="texts.Txt_Status"
                  [contentValue]="day < today() ? texts.Txt_StatusExpired : texts.Txt_StatusValid"
                />
              }
              @if (profile.lastUpdatedDate; as day) {
                <zorv-label-value [labelValue]="texts.Txt_Lastupdatedon" [contentValue]="showDay(day)" />
              }
            </div>
            @if (profile.updateLimit; as limit) {
              <notice-box kind="warn" [text]="texts.Txt_Limits[limit]" />
            } @else if (profile.riskRating) {
              <p>{{ texts.Txt_RiskProfile_UpdateAnytime }}</p>
            }
          } @else {
            <loading-state [of]="profile" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="profile.value?.riskRating ? texts.Btn_Update : texts.Btn_Begin"
            [disabled]="!profile.value || !!profile.value.updateLimit"
            (onTapEmitter)="goNext()"
          />
        </div>
        <question-sheet
          [status]="isAsked"
          [title]="texts.Hdr_Recent"
          [text]="fillIn(texts.Txt_Recent, { date: showDay(profile.value?.lastUpdatedDate) })"
          [yesText]="texts.Btn_Again"
          [noText]="texts.Btn_Keep"
          (yes)="begin()"
          (no)="isAsked = false"
        />
        <question-sheet
          [status]="needs === 'asked'"
          [title]="texts.Hdr_Needs"
          [text]="texts.Txt_Needs"
          [yesText]="texts.Btn_Needs"
          [noText]="texts.Btn_Later"
          (yes)="findNeeds()"
          (no)="needs = undefined"
        />
        <question-sheet
          [status]="needs === 'unknown'"
          [title]="texts.Hdr_NeedsUnknown"
          [text]="texts.Txt_NeedsUnknown"
          [noText]="texts.Btn_Close"
          (no)="needs = undefined"
        />
      </zorv-page>
    }
  `,
})
export class CurrentProfile {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly service = inject(RiskProfileService);
  private readonly wayBack = inject(WayBack);
  private readonly app = inject(AppService);
  protected readonly texts$ = loadTexts('riskProfile130Content');
  /**
   * The template reaches only members of the class, so the imported functions it calls are held in
   * fields.
   */
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly today = today;
  private readonly userName = inject(AppStore).getCustomerProfile()?.welcomeMessage?.userName;
  protected readonly state = riskProfileRoad.state;
  protected isAsked = false;
  /** After a new profile: whether he is asked what he needs his money for. */
  protected needs?: 'asked' | 'unknown';
  /**
   * The relationship is read when the loading runs, not when the field is set. Without one, EMPTY
   * ends without a value, so there is no profile to show and the button stays disabled. tap comes
   * before the value is handed on, so the shared state is filled by the time the page shows the
   * profile.
   */
  protected readonly profile = new Loading(() => {
    const { relationship } = this.state;
    return relationship
      ? this.service.getProfile(relationship).pipe(tap((profile) => this.take(profile)))
      : EMPTY;
  });

  /** He can have one profile for himself, and another for what he holds with others. */
  protected get investor(): string {
    // The empty object keeps the destructuring from failing where no relationship is chosen. For
    // Jordan with the account names Together, a joint relationship gives "Jordan · Together" and a
    // single one just "Jordan".
    const { isJoint, accountNames } = this.state.relationship ?? {};
    return joined(' · ', this.userName, isJoint && accountNames);
  }

  constructor() {
    this.analytics.openPage(pageView('Overview'));
    // The status is asked for only while the service holds the mark of a finished profile and the
    // market has the feature. Both inject() and takeUntilDestroyed() without an argument work only
    // while the page is being made, so this can't simply move into a later method.
    if (this.service.irpSuccessfullyDone && inject(CommonService).getFeatureRuleByKey('enable_IRP_eFNA'))
      this.service
        .getFNAStatus()
        .pipe(takeUntilDestroyed())
        .subscribe((lacksNeeds) => this.offerNeeds(lacksNeeds));
  }

  /**
   * Three outcomes: false means nothing is lacking and no sheet opens, true asks him to go through
   * his needs, and undefined tells him that the status isn't known.
   */
  private offerNeeds(lacksNeeds: boolean | undefined): void {
    if (lacksNeeds === false) return;
    this.needs = lacksNeeds ? 'asked' : 'unknown';
    // The mark is taken away only where he is really asked. After an unknown status it stays, so
    // the next time this page is made the status is asked for again.
    if (!lacksNeeds) return;
    this.service.irpSuccessfullyDone = false;
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.riskProfileFNA);
  }

  protected findNeeds(): void {
    this.needs = undefined;
    this.app.navigateWithDeeplink('LUMORA_FACTFIND');
  }

  /** What the customer has answered on this page. */
  protected answerTo(page: number, { profilingQuestions }: RiskProfile): string {
    // Takes the first question with that page number; where there is none, the list is empty. It
    // goes by what is selected in the loaded profile and not by the choices in the shared state,
    // so an update that he hasn't finished doesn't show here.
    const answers = profilingQuestions.find((question) => question.page === page)?.profilingAnswer ?? [];
    return formatArrToStr(answers, selectedIn(answers));
  }

  /**
   * Only reports, first the press and then the explanation as a page view; it opens nothing
   * itself.
   */
  protected tellOfRatings(): void {
    this.analytics.triggerSiteCatalyst('ACTION', tags.riskProfile130HelpIcon);
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.riskProfile130Overview);
  }

  /**
   * With isOnly he was sent on without choosing, and this page took the place of the list of
   * relationships. Going one step back would not lead to a choice, so he leaves the road
   * altogether.
   */
  protected goBack(): void {
    if (this.state.isOnly) this.wayBack.leave();
    else this.animation.routingService('backward', '', '');
  }

  protected goNext(): void {
    this.analytics.triggerSiteCatalyst('ACTION', tags.riskProfile130Next);
    const updated = this.profile.value?.lastUpdatedDate;
    // The border itself doesn't count as recent: on 15 July it lies at 15 January, so an update of
    // 16 January opens the sheet and one of 15 January begins at once. Without a date of update he
    // isn't asked either.
    if (updated && updated > addMonths(today(), -6)) this.isAsked = true;
    else this.begin();
  }

  protected begin(): void {
    this.animation.routingService('forward', '', steps.legalNotice);
  }

  /** Who comes back from the questions finds what he has answered so far. */
  private take(profile: RiskProfile): void {
    // Has to look at the state before the next line fills it, or the answers would never be set
    // from the profile. On a later load the answers stay and only the profile is renewed. Choosing
    // a relationship clears the profile, and so the answers start afresh there.
    if (!this.state.profile) this.state.answers = lastAnswers(profile);
    this.state.profile = profile;
  }
}
