/*
 * Shows what money could earn at the usual rate or one that the customer types, and takes his
 * figures along to the funds. `trial` holds the amounts, the year and the calculated growth; the
 * screen adds the rate and the relationship for which he invests. While the result is old, the
 * button calculates; after that it proceeds. `proceed` then writes the figures to the search and
 * to the store before it goes back, and the search's copy fills this screen when he returns.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { proposed } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { ChosenInvestor } from '../../shared/chosen-investor';
import type { FundRelationship } from '../../shared/fund-records';
import { GrowthTrial, GrowthTrialView } from '../../shared/growth-trial';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { type Amounts, firstAmounts, investmentId, isRate, longest, rates } from '../cash';
import { MoneyMarket } from '../money-market';
import { HowMuch } from '../parts/how-much';
import { searchRoad } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts } from '../texts';

/**
 * One option of the choice row, with the relationship that stands behind its label.
 */
interface Investor {
  readonly label: string;
  readonly relationship: FundRelationship;
}

/** What the customer could earn with money that he doesn't need at once. His figures go with him to the funds. */
@Component({
  selector: 'maximize-interest',
  imports: [AsyncPipe, controls, GrowthTrialView, HowMuch],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.hdr_Investcash" [backLabel]="texts.Txt_Aria_Back" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          @if (investors.value && investors.value.length > 1) {
            <div class="card">
              <choice-row
                [label]="texts.Lbl_Relationship"
                [options]="investors.value"
                [chosen]="investor"
                (chosenChange)="investor = $event"
              />
            </div>
          }
          @if (investor && !investor.relationship.riskRating) {
            <div class="notice notice-warn" role="status">
              <p>{{ texts.Txt_NoProfile }}</p>
              <button type="button" class="link" (click)="completeProfile()">
                {{ texts.Btn_NoProfile }}
              </button>
            </div>
          }
          <growth-trial [of]="trial" [currency]="currency" [tip]="texts.Txt_slide">
            <small [markup]="texts.Txt_Guide | safeMarkup: 'content'"></small>
            <button type="button" class="link" (click)="isGuided = true">{{ texts.Btn_Help }}</button>
            <zorv-textbox
              valueType="amount"
              currencySymbol="%"
              [labelText]="texts.Txt_Interestrate"
              [value]="typedRate ?? usualRate"
              [errorText]="isRateOfInterestError ? fillIn(texts.Err_Rate, rates) : ''"
              (onChangeEmitter)="typedRate = $event"
            />
            @if (typedRate === undefined && usualRate; as rate) {
              <small>{{ texts.Txt_Disclaimer1 }} {{ rate }}% {{ texts.Txt_Disclaimer2 }}</small>
            }
          </growth-trial>
        </main>
        <div class="page-actions">
          @if (trial.isOld) {
            <zorv-button
              [text]="texts.Btn_Calculate"
              [disabled]="!trial.wish"
              (onTapEmitter)="trial.growth.again()"
            />
          } @else {
            <zorv-button
              [text]="texts.Btn_fundselect"
              [disabled]="!trial.growth.value"
              (onTapEmitter)="proceed()"
            />
          }
        </div>
        <zorv-bottomsheet [status]="isGuided" (resetContent)="isGuided = false">
          @if (isGuided) {
            <how-much [currency]="currency" (taken)="take($event)" />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    small {
      color: var(--ink-soft);
    }
  `,
})
export class MaximizeInterest {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly chosen = inject(ChosenInvestor);
  private readonly animation = inject(AnimationService);
  private readonly market = inject(MoneyMarket);
  private readonly store = inject(AppStore);
  /**
   * `typedRate` is formatted with it while the fields are being set, so it has to stand above that
   * one, as does `search`.
   */
  private readonly utils = inject(AppUtils);
  private readonly openRiskProfile = wayToRiskProfile();
  private readonly search = searchRoad.state;
  protected readonly texts$ = loadTexts('idealCashInvestmentCalculator_100');
  protected readonly fillIn = fillIn;
  protected readonly rates = rates;
  /** Missing until he tries another than what the bank's money-market funds have brought. */
  protected typedRate?: string = this.rateIn(this.search.figures?.rate);
  /**
   * Starts from the figures he left with, or else from the first amounts and half of the longest
   * time. While the typed rate is wrong, the function gives undefined instead of a rate to
   * calculate with.
   */
  protected readonly trial = new GrowthTrial(
    this.search.figures ?? firstAmounts,
    () => (this.isRateOfInterestError ? undefined : { investmentId, rate: this.rate, years: longest }),
    this.search.figures?.year ?? longest / 2,
  );
  protected isGuided = false;
  /**
   * Undefined until the relationships have come; the notice about a missing profile stays away for
   * so long.
   */
  protected investor?: Investor;
  /** Who has a risk profile can invest at once, and is proposed first. */
  protected readonly investors = new Loading(() =>
    this.market.relationships().pipe(
      map((all) =>
        all
          .toSorted((one, other) => Number(!one.riskRating) - Number(!other.riskRating))
          .map((relationship): Investor => ({ label: relationship.relationshipTitle, relationship })),
      ),
      tap((all) => {
        // Runs with each load, after the sorting, and prefers the relationship that was chosen
        // before.
        this.investor = proposed(all, ({ relationship }) => this.chosen.isChosen(relationship));
      }),
    ),
  );

  constructor() {
    tellPage(this.analytics, 'maximizeInterestCalculator');
  }

  /** Of the bank's money-market funds, as soon as it has said so. */
  protected get currency(): string {
    // Empty as long as the trial has nothing to show.
    return this.trial.shown?.currencyCode ?? '';
  }

  protected get usualRate(): string {
    return this.rateIn(this.trial.shown?.annualReturnRate) ?? '';
  }

  protected get isRateOfInterestError(): boolean {
    // The usual rate is never called wrong, only a typed one. Text in which no number can be read
    // is judged like 0.
    return this.typedRate !== undefined && !isRate(this.rate ?? 0);
  }

  protected completeProfile(): void {
    this.openRiskProfile(this.investor?.relationship.relationshipId);
  }

  protected take(amounts: Amounts): void {
    // Closing the sheet also removes its content from the page, so it begins afresh when opened
    // again.
    this.isGuided = false;
    this.trial.take(amounts);
  }

  /** The customer has come from the funds: they stand behind this screen. */
  protected proceed(): void {
    tellTap(this.analytics, 'proceed');
    // The rate is undefined if he typed none. It is kept that way, so on his return the box offers
    // the usual rate again, not a typed copy of it.
    const { currency, rate } = this;
    const { amounts, year } = this.trial;
    // Without a relationship an empty choice is made, and he can still go on.
    this.chosen.choose(this.investor?.relationship ?? {});
    // For this screen, should he come back: `typedRate` and `trial` begin with these.
    this.search.figures = { ...amounts, currency, rate, year };
    // For the purchase: `takePlan` reads it under the same key, and uses it only for a fund in
    // this currency. With 700 at once and 0 a month, it fills in the 700 alone.
    this.store.addCustStore('KrqMmfEducationalFlowData', {
      flowIdentifier: 'maximizeInterest',
      currency,
      initialAmount: amounts.initial,
      monthlyAmount: amounts.monthly,
    });
    // Comes last, so that all is written when the screens change.
    this.animation.routingService('backward', '', '');
  }

  private get rate(): number | undefined {
    // Undefined both when nothing is typed and when it can't be read; `isRateOfInterestError`
    // tells the two apart by `typedRate`.
    const rate = this.utils.readTyped(this.typedRate);
    return rate === undefined ? undefined : Number(rate);
  }

  private rateIn(rate?: number): string | undefined {
    // The way back from `rate`, from a number to the text in the box. Only undefined stays without
    // text, so a rate of 0 is shown as well.
    return rate === undefined ? undefined : this.utils.amountFormatter(rate);
  }
}
