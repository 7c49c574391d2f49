import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { type Growth, GrowthApi } from '../../shared/growth';
import { GrowthGraph } from '../../shared/growth-graph';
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
  imports: [AsyncPipe, controls, GrowthGraph],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          <section class="card figures">
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Initial"
              [currencySymbol]="currency"
              [value]="typed.initial"
              [errorText]="hasAmount ? '' : texts.Err_Amounts"
              (onChangeEmitter)="change({ initial: $event })"
            />
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Lbl_Monthly"
              [currencySymbol]="currency"
              [value]="typed.monthly"
              (onChangeEmitter)="change({ monthly: $event })"
            />
            <choice-row
              [label]="texts.Lbl_Return"
              [options]="rorRiskRatingList"
              [chosen]="chosen"
              (chosenChange)="onProceedROR($event)"
            />
            @if (chosen && chosen.rate === undefined) {
              <zorv-textbox
                valueType="amount"
                currencySymbol="%"
                [labelText]="texts.Lbl_OwnReturn"
                [value]="typed.rate"
                [errorText]="rate === undefined ? texts.Err_OwnReturn : ''"
                (onChangeEmitter)="change({ rate: $event })"
              />
            }
          </section>
          @if (shown) {
            <section class="card" [class.old]="isOld">
              <growth-graph [growth]="shown" />
              <button type="button" class="link" (click)="explain()">{{ texts.Btn_Disclaimer }}</button>
            </section>
          }
          @if (!growth.value && rate !== undefined) {
            <loading-state [of]="growth" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          @if (isOld) {
            <zorv-button
              [text]="texts.Btn_Calculate"
              [disabled]="!hasAmount || rate === undefined"
              (onTapEmitter)="calculate()"
            />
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
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    .card.figures {
      padding-block: var(--space-4);
    }

    /* Other figures stand above it by now. */
    .old {
      opacity: 0.5;
    }
  `,
})
export class GrowthCalculator {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(GrowthApi);
  private readonly utils = inject(AppUtils);
  private readonly tags = portfolioTags();
  private readonly state = portfolioRoad.state;
  protected readonly texts$ = loadTexts('eMFPortfolioCalculator').pipe(
    tap((texts) => this.initializeDataForRateOfReturnDrawer(texts)),
  );
  protected readonly currency = this.state.funds[0]?.fundCurrencyCode ?? '';
  /** At first, the least that buys the whole portfolio. */
  protected typed = {
    initial: this.leastOf('minimumSubscriptionAmount'),
    monthly: this.leastOf('regularSavingsPlanAmount'),
    rate: '',
  };
  protected rorRiskRatingList: readonly RateOfReturn[] = [];
  protected chosen?: RateOfReturn;
  /** It stays while other figures are worked out. */
  protected shown?: Growth;
  /** The figures above are no longer those that the graph shows. */
  protected isOld = false;
  protected isExplained = false;
  protected readonly growth = new Loading(() => {
    const { rate, chosen, typed } = this;
    if (rate === undefined) return EMPTY;
    return this.api
      .calculate({
        investmentId: 'MODEL_PORTFOLIO',
        initial: this.amountOf('initial'),
        monthly: this.amountOf('monthly'),
        volatility: chosen?.volatility,
        rate,
        years,
      })
      .pipe(
        tap((growth) => {
          this.shown = growth;
          this.isOld = typed !== this.typed || chosen !== this.chosen;
        }),
      );
  });

  protected get hasAmount(): boolean {
    return [this.amountOf('initial'), this.amountOf('monthly')].some((amount) => Number(amount) > 0);
  }

  /** Percent a year. Nothing while the customer's own is none that could be. */
  protected get rate(): number | undefined {
    if (this.chosen?.rate !== undefined) return this.chosen.rate;
    const own = Number(this.utils.readTyped(this.typed.rate) ?? 0);
    return own > 0 && own <= highestReturn ? own : undefined;
  }

  protected change(typed: Partial<typeof this.typed>): void {
    this.typed = { ...this.typed, ...typed };
    this.isOld = true;
  }

  protected onProceedROR(chosen: RateOfReturn): void {
    this.chosen = chosen;
    this.isOld = true;
  }

  protected calculate(): void {
    this.tags.reckon('calculate');
    this.growth.again();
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
    this.growth.again();
  }

  private leastOf(least: Parameters<typeof smallestAmount>[1]): string {
    return this.utils.formatAmount(smallestAmount(this.state.funds, least));
  }

  private amountOf(box: 'initial' | 'monthly'): Decimal {
    return this.utils.readTyped(this.typed[box]) ?? ('0' as Decimal);
  }
}
