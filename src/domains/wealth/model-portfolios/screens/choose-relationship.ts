/*
 * Splits the investor's relationships into suitable and unsuitable ones and fetches a recommended
 * portfolio for the one chosen. A tap, or the loaded list itself when the choice is already clear,
 * leads into onProceedNext. That method reuses a recommendation still valid, stops at an obstacle
 * with a drawer, or asks for a step-up and then for the recommendation. The outcome is written to
 * the shared road state before the next screen opens, since later screens read it from there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, finalize, map, switchMap, tap } from 'rxjs';
import { onlyOne } from '#base/told';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import type { FundInvestor, FundRelationship } from '../../shared/fund-records';
import { MfpApiService, type Recommendation } from '../mfp-api-service';
import { Failure } from '../parts/failure';
import { SuitabilitySheet } from '../parts/suitability-sheet';
import type { SuitabilityResult } from '../records';
import { portfolioRoad, steps, takePortfolio } from '../road';
import { accountIn, isSuitable, obstacleOf, resultIn } from '../suitability';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** With which relationship the customer invests: the bank recommends what suits it. Who has only one goes on by himself. */
@Component({
  selector: 'choose-portfolio-relationship',
  imports: [AsyncPipe, controls, Failure, SuitabilitySheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <mfp-err-hint [errHint]="hasFailed ? texts.Err_Recommendation : ''" />
          <notice-box kind="warn" [text]="state.isOutdated ? texts.Txt_Outdated : ''" />
          @if (relationships.value; as all) {
            @let suitable = all.filter(isSuitable);
            @let others = all.filter(isUnsuitable);
            @if (suitable.length) {
              <p>{{ texts.Txt_Choose }}</p>
              <div class="card">
                @for (one of suitable; track one.relationshipId) {
                  <button
                    type="button"
                    list-row
                    [spinnerBtn]="one === asked"
                    (click)="onProceedNext(one, all.length === 1)"
                  >
                    {{ one.relationshipTitle }}
                    <small>{{ accountIn(one, texts) }}</small>
                  </button>
                }
              </div>
            }
            @if (others.length) {
              <card-section [title]="texts.Txt_NonEligibleRel_Title1">
                @for (one of others; track one.relationshipId) {
                  <button type="button" list-row (click)="onProceedNext(one)">
                    {{ one.relationshipTitle }}
                    <small>{{ ratingOf(one, texts, ratings$ | async) }}</small>
                  </button>
                }
              </card-section>
            }
            @if (!all.length) {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="relationships" [failure]="texts.Err_Load" />
          }
        </main>
        <suitabilty-check-drawer
          [suitabilityCheckStatus]="isStopped"
          [result]="result"
          [relationshipId]="state.relationship?.relationshipId ?? ''"
          (closePopUpEmitter)="isStopped = false"
        />
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly investors = inject(FundInvestorsApi);
  private readonly service = inject(MfpApiService);
  private readonly stepUp = inject(StepUp);
  private readonly destroyRef = inject(DestroyRef);
  private readonly investor = inject(ChosenInvestor);
  /**
   * Read while the component is built, because the router has a current navigation just as long as
   * one is under way. A popstate trigger means the browser's own history brought the customer
   * here.
   */
  private readonly isBack = inject(Router).currentNavigation()?.trigger === 'popstate';
  private readonly tags = portfolioTags();
  protected readonly state = portfolioRoad.state;
  protected readonly texts$ = loadTexts('eMFP_trade_200');
  protected readonly ratings$ = loadTexts('eMFP_trade_300');
  protected readonly accountIn = accountIn;
  protected readonly isSuitable = isSuitable;
  protected readonly isUnsuitable = (one: FundRelationship) => !isSuitable(one);
  /**
   * Loading has a side effect: once the list arrives, goOnWithKnown may leave the screen without a
   * tap.
   */
  protected readonly relationships = new Loading(() =>
    this.investors.getInvestors().pipe(
      map((reply) => reply.relationships),
      tap((all) => this.goOnWithKnown(all)),
    ),
  );
  /** The bank looks for his portfolio. */
  protected asked?: FundInvestor;
  /**
   * A mere starting value. The drawer stays shut until stop() has put the real result here.
   */
  protected result: SuitabilityResult = 'NO_RISK_PROFILE';
  protected isStopped = false;
  protected hasFailed = false;

  constructor() {
    this.tags.open('relationship');
  }

  /**
   * Joins label, rating and short description, so rating 3 reads as the label, then "3 - " and the
   * description. While the names are still loading, join turns the undefined last part into an
   * empty string.
   */
  protected ratingOf(
    { riskRating = '' }: FundRelationship,
    { Txt_NonEligibleRel_RiskRating: label }: Texts['eMFP_trade_200'],
    names: Readonly<Record<string, unknown>> | null,
  ): string {
    return [label, riskRating, '-', names?.[`Txt_RiskRating_ShortDesc${riskRating}`]].join(' ');
  }

  /** @param isOnly There was none to choose: the way back leads past this screen. */
  protected onProceedNext(relationship: FundInvestor, isOnly = false): void {
    // A further tap is ignored while a recommendation is being fetched, so two answers can't
    // compete for the shared state.
    if (this.asked) return;
    // An unchecked relationship can't be judged yet, so the list is asked for again and nothing is
    // stored.
    if (relationship.isUnchecked) return this.relationships.again();
    this.investor.choose(relationship);
    const { relationship: known, recommended } = this.state;
    // Both id and rating must match. If the same relationship comes back with rating 4 instead of
    // 3, the earlier recommendation no longer fits and is fetched anew.
    const isKnown =
      known?.relationshipId === relationship.relationshipId && known.riskRating === relationship.riskRating;
    if (recommended && isKnown) return this.goOn(isOnly);
    // The old portfolio goes together with the old relationship, so a failure further down can't
    // leave funds of one beside the name of another. It must follow the comparison above, which
    // needs the earlier relationship, and precede stop(), as the drawer takes its relationship id
    // from this state.
    Object.assign(this.state, { relationship, recommended: undefined, funds: [], isOutdated: false });
    this.hasFailed = false;
    const obstacle = obstacleOf(relationship);
    if (obstacle) return this.stop(obstacle);
    // Marks the row that shows the spinner and locks onProceedNext. The finalize below clears it
    // on completion, on failure and when the screen is destroyed, so the list can be tapped again.
    // A step-up that yields a falsy value is filtered out and asks for no recommendation.
    this.asked = relationship;
    this.stepUp
      .begin({ group: 'authentication', screen: 'mutualFundPortfolio' })
      .pipe(
        filter(Boolean),
        switchMap(() => this.service.recommend(relationship)),
        finalize(() => (this.asked = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (found) => this.take(found, isOnly),
        error: (failure: unknown) => this.rdipCheckErrorHandling(failure),
      });
  }

  /** Who has said before who invests can choose anew on his way back. Whoever needs another portfolio reads first why. */
  private goOnWithKnown(all: readonly FundInvestor[]): void {
    const only = onlyOne(all);
    // A sole relationship is taken even on the way back, as there is nothing to choose. Otherwise
    // the one chosen earlier is taken, unless the customer came back, perhaps to change it.
    const known = only ?? (this.isBack ? undefined : all.find(this.investor.isChosen));
    // Unchecked ones are held back here because onProceedNext would ask for the list again, and
    // its arrival leads back to this method. An outdated state also waits, so that the notice can
    // be read.
    if (known && !known.isUnchecked && !this.state.isOutdated) this.onProceedNext(known, only !== undefined);
  }

  /**
   * The state is filled before goOn, because the next screen reads it as soon as it is built.
   */
  private take({ recommended, alternatives }: Recommendation, isOnly: boolean): void {
    Object.assign(this.state, { recommended, alternatives });
    takePortfolio(recommended);
    this.goOn(isOnly);
  }

  /**
   * With replaceUrl the next screen takes this one's place in the history. Going back then doesn't
   * land on a choice of one, which would send the customer straight forward again.
   */
  private goOn(replaceUrl: boolean): void {
    const next = this.state.isKrq ? steps.calculator : steps.portfolio;
    this.animation.routingService('forward', '', next, { replaceUrl });
  }

  private rdipCheckErrorHandling(failure: unknown): void {
    // False for anything but a CallFailure, and falsy when the failure stands for no suitability
    // result. Both cases end in the general hint below, which the next attempt clears.
    const result = failure instanceof CallFailure && resultIn(failure, this.state.isKrq);
    if (result) return this.stop(result);
    this.hasFailed = true;
    this.tags.open('failure');
  }

  private stop(result: SuitabilityResult): void {
    this.result = result;
    this.isStopped = true;
  }
}
