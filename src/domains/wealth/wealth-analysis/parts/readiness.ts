import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { switchMap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { MoneyGoals, rooms, RoomWays, WealthPlatform } from '../../dashboard/public';
import type { ChallengeId, FinancialReadiness } from '../records';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

interface Readiness extends FinancialReadiness {
  readonly challenges: readonly (FinancialReadiness['challenges'][number] & { readonly isThere: boolean })[];
}

/** Where the customer settles each. */
const places: Readonly<Record<ChallengeId, Parameters<RoomWays['open']>[0]>> = {
  // Every market has savings accounts, but not every one has time deposits.
  SAVINGS: { link: 'LUMORA_FURTHERACCOUNT' },
  RISK_PROFILE: rooms.profile.investmentProfile,
  KNOWLEDGE: rooms.profile.knowledgeAssessment,
  INVESTMENT: rooms.funds.findFund,
  SAVINGS_PLAN: rooms.funds.buyFund,
};

/** How ready the customer is for what comes: what he has settled, and the way to what he hasn't. */
@Component({
  selector: 'readiness-steps',
  imports: [AsyncPipe, controls, DoughnutChart, MoneyGoals, WealthPlatform],
  template: `
    @if (texts$ | async; as texts) {
      @if (readiness.value; as all) {
        <section class="card">
          <h2>{{ texts.Txt_FinancialReadiness }}</h2>
          <lumora-uiux-v2-doughnut-chart
            variation="medium"
            [elementsList]="ringOf(all)"
            [contents]="['', show(all.percentageCompleted)]"
            [doughnutChartAria]="{ ariaHidden: true }"
          />
          <p>{{ levelIn(all, texts) }}</p>
        </section>
        @for (part of partsOf(all, texts); track part.title) {
          @if (part.challenges.length) {
            <card-section [title]="part.title">
              @for (one of part.challenges; track one.challengeId) {
                @let words = texts.Challenges[one.challengeId];
                @if (one.isCompleted) {
                  <div list-row icon="tick">{{ words.title }}</div>
                } @else if (one.isThere) {
                  <button type="button" list-row (click)="ways.open(places[one.challengeId])">
                    {{ words.title }}<small>{{ words.text }}</small>
                  </button>
                } @else {
                  <div list-row>
                    {{ words.title }}<small>{{ words.text }}</small>
                  </div>
                }
              }
            </card-section>
          }
        }
        <zorv-button
          quiet
          [text]="texts.Btn_Platform"
          (onTapEmitter)="
            platform.open(
              { ...request, relayState: texts.relayState_FR_Dashboard },
              texts.relayState_FR_Challenge_Completion
            )
          "
        />
      } @else {
        <loading-state [of]="readiness" [failure]="texts.Txt_Error_Financialreadiness_Unable" />
      }
      <money-goals view="Wealth Analysis" (handOver)="platform.open($event)" />
      <wealth-platform #platform />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
      text-align: center;
    }

    h2 {
      font-size: var(--text-m);
      text-align: start;
    }
  `,
})
export class ReadinessSteps {
  private readonly api = inject(WealthAnalysisApi);
  private readonly utils = inject(AppUtils);
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('wealthanalysis_600');
  protected readonly places = places;
  protected readonly request = {
    flow: 'TQ',
    contextId: '',
    contentId: '',
    requestFrom: 'WealthAnalysis',
  } as const;
  protected readonly readiness = new Loading(() =>
    this.api.wealthAnalysisFinancialReadinessAPI().pipe(switchMap((all) => this.findPlaces(all))),
  );
  private ring?: readonly { readonly value: number; readonly color?: string }[];

  /** Kept: a new list draws the ring anew. */
  protected ringOf({ percentageCompleted: done }: FinancialReadiness) {
    return (this.ring ??= [{ value: done }, { value: 100 - done, color: 'ui-2' }]);
  }

  protected show(percentage: number): string {
    return showPercent(percentage, this.utils.format, 0);
  }

  protected levelIn(
    { percentageCompleted, nextLevelChallengesCount: count, nextLevelName: level = '' }: FinancialReadiness,
    texts: Texts['wealthanalysis_600'],
  ): string {
    if (percentageCompleted === 0) return texts.Txt_FinancialReadiness_1sttimeuser;
    return count === undefined ? texts.Txt_Complete : fillIn(texts.Txt_Level, { count, level });
  }

  protected partsOf({ challenges }: Readiness, texts: Texts['wealthanalysis_600']) {
    return [
      { title: texts.Hdr_Open, challenges: challenges.filter(({ isCompleted }) => !isCompleted) },
      { title: texts.Hdr_Done, challenges: challenges.filter(({ isCompleted }) => isCompleted) },
    ];
  }

  /** Not every market has all of them. */
  private async findPlaces(all: FinancialReadiness): Promise<Readiness> {
    const challenges = all.challenges.map(async (one) => ({
      ...one,
      isThere: await this.ways.has(places[one.challengeId].link),
    }));
    return { ...all, challenges: await Promise.all(challenges) };
  }
}
