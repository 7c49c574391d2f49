import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { GrowthTrial, GrowthTrialView } from '../../shared/growth-trial';
import { showReturn } from '../../shared/percent';
import { averageReturn, smallestAmount } from '../portfolio';
import { portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

interface RateOfReturn {
  readonly label: string;
  /** Percent a year. Missing where the customer enters his own. */
  readonly rate?: number;
  readonly volatility?: string;
}

const years = 20;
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
          <growth-trial [of]="trial" [currency]="currency">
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
  protected readonly texts$ = loadTexts('eMFPortfolioCalculator').pipe(
    tap((texts) => this.initializeDataForRateOfReturnDrawer(texts)),
  );
  protected readonly currency = this.state.funds[0]?.fundCurrencyCode ?? '';
  protected ownRate = '';
  protected rorRiskRatingList: readonly RateOfReturn[] = [];
  protected chosen?: RateOfReturn;
  /** At first, the least that buys the whole portfolio. */
  protected readonly trial = new GrowthTrial(
    { initial: this.leastOf('minimumSubscriptionAmount'), monthly: this.leastOf('regularSavingsPlanAmount') },
    () => {
      const { rate, chosen } = this;
      const { volatility } = chosen ?? {};
      return rate === undefined ? undefined : { investmentId: 'MODEL_PORTFOLIO', volatility, rate, years };
    },
  );
  protected isExplained = false;

  /** Percent a year. Nothing while the customer's own is none that could be. */
  protected get rate(): number | undefined {
    if (this.chosen?.rate !== undefined) return this.chosen.rate;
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

  /** From the customer's own rating downwards, each with what its portfolio has brought. */
  private initializeDataForRateOfReturnDrawer(texts: Texts['eMFPortfolioCalculator']): void {
    const { recommended, alternatives } = this.state;
    const known = (recommended ? [recommended, ...alternatives] : []).flatMap(
      ({ riskRating: rating, productListing, summary: { volatility } }) => {
        const { percent } = averageReturn(productListing) ?? {};
        if (!percent) return [];
        const shown = showReturn(percent, this.utils.format);
        const label = fillIn(texts.Txt_RoR_RiskRating, { percent: shown, rating });
        return { label, rate: percent.toNumber(), volatility };
      },
    );
    const volatility = recommended?.summary.volatility;
    this.rorRiskRatingList = [...known, { label: texts.Txt_OwnReturn, volatility }];
    this.chosen = this.rorRiskRatingList[0];
    this.trial.growth.again();
  }

  private leastOf(least: Parameters<typeof smallestAmount>[1]): Decimal {
    return smallestAmount(this.state.funds, least).toFixed() as Decimal;
  }
}
