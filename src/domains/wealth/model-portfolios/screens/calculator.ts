/*
 * Lets the customer pick a past rate of return by risk rating, or type one of his own, and reckons
 * the growth of an amount with it. The loader waits for the texts and the bank's rates together,
 * turns them into options, chooses the first and asks the trial to reckon. From then on the trial
 * draws its wish from the rate getter and the chosen option. The button below calculates while the
 * trial is old and otherwise leads on to the portfolio step.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, take, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { GrowthTrial, GrowthTrialView } from '../../shared/growth-trial';
import { showReturn } from '../../shared/percent';
import { MfpApiService } from '../mfp-api-service';
import type { RateOfReturn } from '../records';
import { portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

interface Option {
  readonly label: string;
  /**
   * Holds the earned return when the label names a risk rating. Without such a name the return
   * itself becomes the label and this stays empty.
   */
  readonly note?: string;
  /** Percent a year. Missing where the customer enters his own. */
  readonly rate?: number;
  readonly volatility?: Decimal;
}

/** Something to begin with. */
const firstAmounts = { initial: '2000' as Decimal, monthly: '200' as Decimal };

const years = 20;
/**
 * The upper bound for a typed rate, in percent a year and itself allowed. Rates that come from the
 * bank aren't held to it.
 */
const highestReturn = 20;

/** How money could grow over the years, before the customer chooses a portfolio. */
@Component({
  selector: 'growth-calculator',
  imports: [AsyncPipe, controls, GrowthTrialView],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          @if (!rates.value) {
            <loading-state [of]="rates" failure="" />
          }
          <growth-trial [of]="trial" [currency]="currency" [tip]="texts.Txt_Graph_Slidealongthegraph">
            <choice-row
              [label]="texts.Lbl_Return"
              [options]="rorRiskRatingList"
              [chosen]="chosen"
              (chosenChange)="chosen = $event"
            />
            @if (chosen && chosen.rate === undefined) {
              <zorv-textbox
                valueType="amount"
                currencySymbol="%"
                [labelText]="texts.Lbl_OwnReturn"
                [value]="ownRate"
                [errorText]="rate === undefined ? texts.Err_OwnReturn : ''"
                (onChangeEmitter)="ownRate = $event"
              />
            }
            <button about type="button" class="link" (click)="explain()">{{ texts.Btn_Disclaimer }}</button>
          </growth-trial>
        </main>
        <div class="page-actions">
          @if (trial.isOld) {
            <zorv-button [text]="texts.Btn_Calculate" [disabled]="!trial.wish" (onTapEmitter)="calculate()" />
          } @else {
            <zorv-button [text]="texts.Btn_Proceed" (onTapEmitter)="proceed()" />
          }
        </div>
        <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
          <h2>{{ texts.Btn_Disclaimer }}</h2>
          @for (line of texts.Txt_Disclaimer; track line) {
            <p>{{ line }}</p>
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class GrowthCalculator {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly tags = portfolioTags();
  private readonly state = portfolioRoad.state;
  private readonly service = inject(MfpApiService);
  protected readonly texts$ = loadTexts('portfolioCalculator');
  protected readonly currency = this.state.funds[0]?.fundCurrencyCode ?? '';
  /**
   * The text as typed, not yet a number. The rate getter reads it anew whenever it is asked, so
   * nothing else has to be kept in step.
   */
  protected ownRate = '';
  protected rorRiskRatingList: readonly Option[] = [];
  protected chosen?: Option;
  /**
   * The callback gives undefined while there is no usable rate, and the calculate button stays
   * disabled as long as the trial has no wish. It reads the fields when it is called, so a newly
   * chosen option counts without further wiring.
   */
  protected readonly trial = new GrowthTrial(firstAmounts, () => {
    const { rate, chosen } = this;
    const { volatility } = chosen ?? {};
    return rate === undefined ? undefined : { investmentId: 'MODEL_PORTFOLIO', volatility, rate, years };
  });
  /** What portfolios have brought that are as bold as the customer, or calmer. */
  protected readonly rates = new Loading(() =>
    combineLatest([this.texts$, this.service.ratesOfReturn(this.ownRating)]).pipe(
      take(1),
      tap(([texts, rates]) => this.initializeDataForRateOfReturnDrawer(texts, rates)),
    ),
  );
  protected isExplained = false;

  /** Percent a year. Nothing while the customer's own is none that could be. */
  protected get rate(): number | undefined {
    // The test is against undefined, not for truth, so a listed rate of 0 or below is used as it
    // is and never falls through to the typed one.
    if (this.chosen?.rate !== undefined) return this.chosen.rate;
    // Text that can't be read counts as 0 and so fails the range below. Typed 7.5 gives 7.5 and 20
    // gives 20, while 0, 20.5 and NaN give undefined, which also brings up the error under the
    // textbox.
    const own = Number(this.utils.readTyped(this.ownRate) ?? 0);
    return own > 0 && own <= highestReturn ? own : undefined;
  }

  protected calculate(): void {
    this.tags.reckon('calculate');
    this.trial.growth.again();
  }

  protected explain(): void {
    this.tags.reckon('disclaimer');
    this.tags.open('disclaimer');
    this.isExplained = true;
  }

  protected proceed(): void {
    this.tags.reckon('proceed');
    this.animation.routingService('forward', '', steps.portfolio);
  }

  /**
   * The rating of the chosen relationship goes before that of the recommended portfolio. An empty
   * string is sent when neither has one.
   */
  private get ownRating(): string {
    return this.state.relationship?.riskRating ?? this.state.recommended?.riskRating ?? '';
  }

  private initializeDataForRateOfReturnDrawer(
    texts: Texts['portfolioCalculator'],
    rates: readonly RateOfReturn[],
  ): void {
    // Widened so that a key built from the rating can be looked up. The value is then unknown,
    // hence the check for a string before it serves as a label.
    const names: Readonly<Record<string, unknown>> = texts;
    const known = rates.map(({ rating, percent, volatility }) => {
      const earned = showReturn(percent, this.utils.format);
      const label = names[`Txt_RoR_RiskRating_${rating}`];
      return typeof label === 'string'
        ? { label, note: earned, rate: Number(percent), volatility }
        : { label: earned, rate: Number(percent), volatility };
    });
    // The customer's own option comes last and has no rate, which is what makes the textbox
    // appear. It borrows the volatility of the first rate. With no rates at all it is the sole
    // option, without volatility, and so becomes the chosen one.
    this.rorRiskRatingList = [...known, { label: texts.Txt_OwnReturn, volatility: rates[0]?.volatility }];
    // Set before the trial is asked again, because the trial's callback takes rate and volatility
    // from the chosen option.
    this.chosen = this.rorRiskRatingList[0];
    this.trial.growth.again();
  }
}
