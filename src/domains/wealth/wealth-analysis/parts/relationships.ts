/*
 * Lists the investment relationships it is given, each as a row with risk label and return,
 * followed by a button that leads to its risk profile. It loads nothing but its texts, and shows
 * nothing until they are there. Either way out reports the click to analytics first. A row then
 * hands its relationship on through the shared ChosenInvestor, whereas the profile button passes
 * id and query directly.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showDay } from '#base/days';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { showReturn } from '../../shared/percent';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { profileQuery, riskLabel } from '../analysis';
import type { InvestmentReturns } from '../records';
import { clicks } from '../tags';
import { loadTexts, type Texts } from '../texts';

const pattern = 'DD MMM YYYY';

/** With whom the customer invests, and how that has done. Each leads to a closer look. */
@Component({
  selector: 'investing-relationships',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Txt_PortfolioAnalysis_View">
        @for (one of of; track one.relationshipId) {
          <button type="button" list-row (click)="gotToPortfolioAnalysis(one)">
            {{ one.relationshipTitle }}
            <small>{{ riskLabel(one, texts) }}</small>
            <span end>
              <span [class]="toneOf(one)">{{ showReturn(one.moneyWeightedReturn, utils.format) }}</span>
              @if (one.moneyWeightedReturnStartDate) {
                <small>{{ periodOf(one, texts) }}</small>
              }
            </span>
          </button>
          <button
            type="button"
            class="link"
            [attr.aria-label]="texts.Btn_PortfolioAnalysis_UpdateIRP + ': ' + one.relationshipTitle"
            (click)="gotToIRP(one)"
          >
            {{ texts.Btn_PortfolioAnalysis_UpdateIRP }}
          </button>
        }
      </card-section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    [end] {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    [end] > small {
      display: block;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class InvestingRelationships {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly investor = inject(ChosenInvestor);
  /**
   * Made once while the component is built; the function that it gives back is what each click in
   * gotToIRP calls.
   */
  private readonly openProfile = wayToRiskProfile('RiskProfiling');
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthanalysis_300');
  /**
   * An Angular template reaches only members of its component, so the two imported functions are
   * held as fields.
   */
  protected readonly showReturn = showReturn;
  protected readonly riskLabel = riskLabel;

  /**
   * The template tracks its rows by relationshipId, so no id should occur twice in this list.
   */
  @Input({ required: true }) of!: readonly InvestmentReturns[];

  protected periodOf(
    { moneyWeightedReturnStartDate: start, moneyWeightedReturnEndDate: end }: InvestmentReturns,
    texts: Texts['wealthanalysis_300'],
  ): string {
    // The template calls this only when there is a start date. Without an end date the period
    // stays open and just the first half is returned.
    const from = `${texts.Txt_PortfolioAnalysis_MWRReturn} ${showDay(start, pattern)}`;
    return end ? `${from} ${texts.Txt_PortfolioAnalysis_MWRTo} ${showDay(end, pattern)}` : from;
  }

  protected toneOf({ moneyWeightedReturn }: InvestmentReturns): string {
    // A missing return becomes NaN and a return of zero becomes 0; both are falsy and get no tone.
    // Otherwise the sign decides: 2.5 is a 'gain', -0.4 a 'loss'.
    const percent = Number(moneyWeightedReturn);
    if (!percent) return '';
    return percent > 0 ? 'gain' : 'loss';
  }

  protected gotToIRP(one: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.updateProfileFromList);
    // The id goes as an argument of its own, and the query names the main page as the place from
    // which the customer comes.
    this.openProfile(one.relationshipId, undefined, profileQuery(one, 'requestFromWealthAnalysisMain'));
  }

  protected gotToPortfolioAnalysis(one: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.portfolio);
    // The choice has to be stored before the way leads on, because the path carries no id and the
    // provider's analysis reads it from ChosenInvestor.
    this.investor.choose(one);
    this.wayBack.leadOn('wealth-analysis/portfolio-analysis');
  }
}
