import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap } from 'rxjs';
import { showPercent } from '#base/money';
import { LumoraPages } from '#core/app/lumora-pages';
import { CallFailure } from '#core/calls/failure';
import { Lasts } from '#core/session/lasts';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { FundInvestor } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { obstacleText, portfolioText, relationshipText, resultText } from './page-texts';
import { namesOfResults } from './texts';
import { circleIn, returnIn } from './portfolio';
import { PortfolioService, type Recommendation } from './portfolio-service';
import type { ModelPortfolio, PortfolioFund, SuitabilityResult } from './records';
import type { HandedOver } from './road';
import { accountIn, obstacleOf, resultIn } from './suitability';

interface Road {
  readonly relationships?: readonly FundInvestor[];
  readonly relationship?: FundInvestor;
  readonly found?: Recommendation;
  readonly chosen?: ModelPortfolio;
}

/** The portfolio that suits the customer, and those with less risk. Screens go on with the one that he chooses. */
export class MutualFundPortfolioFdm extends LumoraProviderBase {
  private readonly funds = inject(MutualFundApiService);
  private readonly pages = inject(LumoraPages);
  private readonly service = inject(PortfolioService);
  private readonly relationshipText = this.texts(relationshipText);
  private readonly obstacleText = this.texts(obstacleText);
  private readonly resultText = this.texts(resultText);
  private readonly text = this.texts(portfolioText);
  private readonly road = this.flow((): Road => ({}));

  /** What he has taken along to the screens: back from there, he finds it again. */
  @Lasts('session') private taken?: Road = undefined;

  hasPortfolio() {
    if (this.taken) this.road.begin(this.taken);
    this.taken = undefined;
    return this.road.has('chosen');
  }

  findRelationships() {
    return this.load(this.funds.getInvestors(), {
      ok: ({ relationships }) => {
        this.taken = undefined;
        this.road.begin({ relationships });
        return 'found';
      },
    });
  }

  relationshipRows = () =>
    this.road.state.relationships?.map((relationship) => ({
      title: relationship.relationshipTitle,
      note: accountIn(relationship, this.relationshipText),
      payload: relationship,
    }));

  chosenRelationship = () => ({ cloakedRelNo: this.road.state.relationship?.relationshipId });

  checkRiskProfileFlow({ payload: relationship }: Tap<FundInvestor>) {
    this.road.set({ relationship, chosen: undefined });
    const obstacle = obstacleOf(relationship);
    return obstacle ? of(this.wayPast(obstacle)) : this.recommend(relationship);
  }

  private recommend(relationship: FundInvestor) {
    return this.stepUp('mutualFundPortfolio').pipe(
      filter(Boolean),
      switchMap(() => this.withLoader(this.service.recommend(relationship))),
      map((found) => {
        this.road.set({ found, chosen: found.recommended });
        return 'found' as const;
      }),
      catchError((why: unknown): Observable<ReturnType<typeof this.wayPast>> => {
        const result = why instanceof CallFailure && resultIn(why, false);
        if (result) return of(this.wayPast(result));
        throw why;
      }),
    );
  }

  /** Where he can put right what stands against a portfolio, or why there is none. */
  private wayPast(result: SuitabilityResult) {
    if (result === 'NO_RISK_PROFILE') return 'LinkOutRiskProfile' as const;
    if (result === 'K&ECheckFailed') {
      // There he hears that it takes knowledge of funds.
      this.appStore.addCustStore('KNEValid', 'false');
      return 'LinkOutKE' as const;
    }
    const key = result === 'NO_ORDERS' ? 'noOrders' : 'refused';
    const texts = { ...this.obstacleText, ...this.resultText };
    return { key, args: { reason: texts[namesOfResults.standard[result].text] } } as const;
  }

  // The recommended one, and those with less risk

  portfolios = () =>
    this.road.live(({ found, chosen }) =>
      found
        ? [found.recommended, ...found.alternatives].map((one) => ({
            name: one.summary.portfolioDescription,
            value: one.riskRating,
            checked: one === chosen,
          }))
        : [],
    );

  onSelectPortfolio({ payload: { clickedItem } }: Tap<{ readonly clickedItem?: string }>): void {
    const { recommended, alternatives } = this.road.need('found');
    const chosen = [recommended, ...alternatives].find(({ riskRating }) => riskRating === clickedItem);
    if (chosen) this.road.set({ chosen });
  }

  doughnut = () =>
    this.road.live(({ found, chosen }) => {
      if (!chosen) return undefined;
      const { Txt_Portfolio_Recommend, Txt_Portfolio_Lowerisk } = this.text;
      const kind = chosen === found?.recommended ? Txt_Portfolio_Recommend : Txt_Portfolio_Lowerisk;
      const { productListing, riskRating, summary } = chosen;
      const shares = productListing.map(({ fundName: label, productAllocationPercentage: value }) => ({
        label,
        value,
      }));
      const name = circleIn(riskRating, this.text);
      return {
        bwTitle: `${kind}: ${summary.portfolioDescription}`,
        showDoughnut: true,
        chartList: [{ dataList: shares, name, doughnutVariation: 'medium' }],
        showLegend: true,
        legendItemList: shares.map(({ label, value }) => ({
          title: label,
          dataList: [{ value: showPercent(value, this.appUtils.format) }],
        })),
      };
    });

  returns = () => this.road.live(({ chosen }) => chosen && this.returnOf(chosen.productListing));

  private returnOf(funds: readonly PortfolioFund[]): string {
    return returnIn(funds, this.text, this.appUtils.format);
  }

  fundRows = () =>
    this.road.live(({ chosen }) =>
      chosen?.productListing.map((fund) => ({
        title: fund.fundName,
        note: this.returnOf([fund]),
        payload: fund,
      })),
    );

  /** Back from there, he finds his portfolio again. */
  openFund({ payload: { fundCode } }: Tap<PortfolioFund>): void {
    this.pages.leadOn('LUMORA_FUNDDETAIL', { fundCode });
  }

  // The way on

  setRecommendResponseAndFlagToR47 = () => this.handOver('amounts');
  changePortfolio = () => this.handOver('portfolio');

  private handOver(step: HandedOver['step']): void {
    const { recommended, alternatives } = this.road.need('found');
    this.taken = this.road.state;
    this.appStore.addCustStore('reccomendationValueMFP', {
      ...{ step, recommended, alternatives },
      relationship: this.road.need('relationship'),
      chosen: this.road.need('chosen'),
    });
  }
}
