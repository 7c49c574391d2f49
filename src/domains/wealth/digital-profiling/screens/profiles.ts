/*
 * Lists the customer's risk profiles and the products he knows, and starts the questions for the
 * profile he picks. Loading runs in a fixed order: prove first, then the calls for profiles,
 * products and needs side by side. Picking a profile fetches its questions, and begin puts them
 * into profilingRoad.state, from which the question, review and result screens read. That state
 * also remembers the passed step-up, the wanted relationship and whether the offer about needs is
 * due, so these outlast this screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { finalize, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { screenOwner } from '#base/screen-owner';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { KneService } from '../../product-knowledge/public';
import { RiskRating } from '../../risk-profile/public';
import { isAllQuesAnswered } from '../questions';
import type { Question, RiskProfileSummaryEntry } from '../records';
import { RiskProfileKRQService } from '../risk-profile-krq-service';
import { profilingRoad, stepAfter, steps } from '../road';
import { clicks, needsTags, views } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How much risk suits the customer, for each of his relationships, and which products he knows. */
@Component({
  selector: 'investment-profiles',
  imports: [AsyncPipe, controls, RiskRating],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_RiskProfile_Title" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (loading.value; as all) {
            @if (all.profiles.length) {
              <p>{{ texts.Txt_Intro }}</p>
            }
            @for (entry of all.profiles; track entry.relationshipId) {
              @let rating = entry.riskRating;
              @let name = entry.isJoint ? texts.Lbl_Joint : texts.Lbl_Single;
              <section>
                <h2>{{ name }}</h2>
                <small>{{ entry.accountNames }}</small>
                @if (rating) {
                  <risk-rating [rating]="rating" [expiryDate]="entry.riskExpiryDate" [words]="texts" />
                } @else {
                  <notice-box [title]="texts.Hdr_NoRating" [text]="texts.Txt_NoRating" />
                }
                <notice-box kind="bad" [text]="failed === entry ? error : ''" />
                <zorv-button
                  quiet
                  [text]="rating ? texts.Btn_Update : texts.Btn_Begin"
                  [a11yAria]="fillInName(rating ? texts.Lbl_Update : texts.Lbl_Begin, { name })"
                  [spinnerBtn]="opening === entry"
                  (onTapEmitter)="open(entry, texts)"
                />
              </section>
            } @empty {
              <p class="empty-list">{{ isMissed ? texts.Txt_Missed : texts.Txt_None }}</p>
            }
            @if (asksForKnowledge && all.products; as products) {
              <section>
                <h2>{{ texts.Hdr_Knowledge }}</h2>
                <div class="card">
                  @for (product of products; track product.productCategory) {
                    <div list-row icon="tick">{{ product.productCategoryDescription }}</div>
                  } @empty {
                    <p>{{ texts.Txt_NoKnowledge }}</p>
                  }
                </div>
                <zorv-button
                  quiet
                  [text]="products.length ? texts.Btn_Update : texts.Btn_Begin"
                  [a11yAria]="texts.Lbl_Knowledge"
                  (onTapEmitter)="openProducts()"
                />
              </section>
            }
          }
          @if (!loading.value || loading.hasFailed) {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
        </main>
        <question-sheet
          [status]="isOfferingNeeds"
          [title]="texts.Hdr_Needs"
          [text]="texts.Txt_Needs"
          [yesText]="texts.Link_UpdateNow"
          [noText]="texts.Link_UpdateLater"
          (yes)="answerOffer(true)"
          (no)="answerOffer(false)"
        />
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class InvestmentProfiles {
  private readonly service = inject(RiskProfileKRQService);
  private readonly knowledge = inject(KneService);
  private readonly stepUp = inject(StepUp);
  private readonly router = inject(Router);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly app = inject(AppService);
  /**
   * Compared strictly with true, so a rule that is absent or holds another value counts as
   * switched off.
   */
  private readonly hasNeeds = inject(CommonService).getFeatureRuleByKey('enable_IRP_eFNA') === true;
  private readonly destroyRef = inject(DestroyRef);
  /**
   * A snapshot, taken once when the screen is created. Query parameters that change while it is
   * open aren't noticed.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly state = profilingRoad.state;
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('investment_profiling_100');
  protected readonly fillInName = fillInName;
  /** Some come for the risk profile alone. */
  protected readonly asksForKnowledge = this.address.get('moduleName') !== 'IRP';
  /**
   * The three calls wait for prove: if it throws, none of them is sent and the loading fails. The
   * forkJoin gives its result once all three have completed, so the page appears in one go. The
   * two ways of having no products differ: undefined hides the knowledge section, while an empty
   * list still shows it, with Txt_NoKnowledge and a button to begin.
   */
  protected readonly loading = new Loading((dispensable) =>
    this.prove().pipe(
      switchMap(() =>
        forkJoin({
          profiles: this.service.getRiskProfileSummary().pipe(map((all) => this.wantedOf(all))),
          products: this.knowledge.products().pipe(
            map((products) => products.filter(({ knowledgeFlag }) => knowledgeFlag)),
            dispensable(undefined),
          ),
          // An offer that can't be told is none.
          needs: this.hasNeeds && this.state.isNeedsOfferDue ? this.service.getFNAStatus() : of(false),
        }),
      ),
      tap(({ needs }) => (this.isOfferingNeeds = needs === true)),
    ),
  );
  /**
   * Set anew by each load and taken back by answerOffer. It opens the question sheet, which lies
   * outside the loaded part of the template.
   */
  protected isOfferingNeeds = false;
  /** An order has led him here for a relationship that the bank makes no profile of in the app. */
  protected isMissed = false;
  /** The bank is asked for its questions. */
  protected opening?: RiskProfileSummaryEntry;
  /**
   * The template compares this by identity with each entry, so that the error shows in the section
   * whose button was tapped and not in the others.
   */
  protected failed?: RiskProfileSummaryEntry;
  protected error = '';

  constructor() {
    this.analytics.openPage(views['investemnt-profiling-100-krq']);
  }

  protected open(entry: RiskProfileSummaryEntry, texts: Texts['investment_profiling_100']): void {
    // One inquiry at a time: while one is running, taps on this or another profile do nothing,
    // until finalize clears the field.
    if (this.opening) return;
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.update('Risk Profile'));
    this.opening = entry;
    // Takes an earlier message off the page before the new attempt, whichever profile it belonged
    // to.
    this.failed = undefined;
    // Leaving the screen ends the subscription, so a late answer can't overwrite the shared state
    // or pull the customer into the questions. The finalize also covers that case, besides success
    // and error.
    this.service
      .riskProfileInquiry(entry.relationshipId)
      .pipe(
        finalize(() => (this.opening = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (questions) => this.begin(entry, questions),
        error: (why: CallFailure) => {
          this.failed = entry;
          // The error is an explained reason where reasonIn knows one, and the general Err_Open
          // otherwise.
          this.error = reasonIn(why, texts) ?? texts.Err_Open;
        },
      });
  }

  protected openProducts(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.update('Knowledge and Experience'));
    this.wayBack.leadOn(steps.products);
  }

  /**
   * Either answer uses up the offer; yes also follows the deeplink. The tag is sent twice over,
   * whole and as the text of its page_inter entry.
   */
  protected answerOffer(isYes: boolean): void {
    const tag = isYes ? needsTags.riskProfileFNAUpdate : needsTags.riskProfileFNACancel;
    this.analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));
    this.isOfferingNeeds = false;
    // Without this the next load would ask for the needs status again and could repeat the offer.
    // The review screen sets the flag once a profile has been renewed.
    this.state.isNeedsOfferDue = false;
    if (isYes) this.app.navigateWithDeeplink('LUMORA_INSURANCE_EFNA');
  }

  /** Who has answered all before looks at his answers; anybody else begins with the first question. */
  private begin(entry: RiskProfileSummaryEntry, questions: readonly Question[]): void {
    // The update is shared with the review screen, so what is left of an earlier run must be reset
    // before new answers are confirmed there.
    this.state.update.renew();
    // All five are replaced together, so that nothing of a former profile mixes with this one. The
    // review and result screens return to begunAt, and hasChanged starts as false so that leaving
    // the review untouched raises no question.
    Object.assign(this.state, {
      entry,
      questions,
      begunAt: this.router.url,
      hasChanged: false,
      opened: undefined,
    });
    // The question screen passes stepAfter the page just answered, such as 330. Here no page has
    // been answered yet, and 0 lies before them all.
    this.animation.routingService('forward', '', isAllQuesAnswered(questions) ? steps.review : stepAfter(0));
  }

  /**
   * Narrows the list to one relationship if one is wanted. The address goes before the remembered
   * value, and the result is remembered, so a later visit without the parameter is narrowed too.
   * With three profiles and an id that fits none, the list comes back empty and isMissed is true.
   * With no profiles at all isMissed stays false, and the page says Txt_None instead of
   * Txt_Missed.
   */
  private wantedOf(all: readonly RiskProfileSummaryEntry[]): readonly RiskProfileSummaryEntry[] {
    const relationshipId = this.address.get('cloakedRelNo') ?? this.state.relationshipId;
    this.state.relationshipId = relationshipId;
    if (!relationshipId) return all;
    const wanted = all.filter((entry) => entry.relationshipId === relationshipId);
    this.isMissed = all.length > 0 && wanted.length === 0;
    return wanted;
  }

  /** Once a visit. */
  private prove(): Observable<void> {
    // The flag lives in the shared state, so trying the loading again or coming back from the
    // questions doesn't ask for the step-up a second time.
    if (this.state.isProven) return of(undefined);
    return this.stepUp.begin({ group: 'authentication', screen: 'mutualFundPortfolio' }).pipe(
      map((isPassed) => {
        this.state.isProven = isPassed;
        if (isPassed) return;
        this.leaveUnlessGone();
        // Must throw and not merely return: any value coming out of here would let the switchMap
        // in loading go on and request the profiles.
        throw new Error('The customer has left the step-up');
      }),
    );
  }

  /** A link that leads elsewhere closes the step-up, too. Going back would take the customer away from there. */
  private leaveUnlessGone(): void {
    // A navigation already under way is taken as the sign that the customer is on his way
    // elsewhere; currentNavigation() gives null while the router is idle.
    if (screenOwner.showsContainer && !this.router.currentNavigation()) this.wayBack.leave();
  }
}
