import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { type Having, listedOrNone, numberIn } from '#base/told';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import type { FundRelationship } from '../shared/fund-records';
import type { ModelPortfolio, PortfolioFund, RateOfReturn } from './records';

/** Below this rating, there is nothing with less risk. */
const MIN_RISKRATING_ALTERNATE_PORTFOLIO = 3;

/** No portfolio is more careful. */
const lowestRating = 2;

export interface Recommendation {
  readonly recommended: ModelPortfolio;
  /** The ratings of those with less risk, the boldest first. */
  readonly alternatives: readonly string[];
}

/** The bank's side of model portfolios: it knows which mix of funds suits whom. */
@Injectable({ providedIn: 'root' })
export class MfpApiService extends ApiBase {
  private readonly common = inject(CommonService);

  /** Wants the step-up "mutualFundPortfolio". A refusal has a `SuitabilityResult` for its code. */
  recommend(relationship: FundRelationship): Observable<Recommendation> {
    return this.callRecommendationListApi(relationship).pipe(
      switchMap((recommended) =>
        this.getAlternateRecommendedPortfolio(relationship, recommended).pipe(
          map((alternatives) => ({ recommended, alternatives })),
        ),
      ),
    );
  }

  /** @param riskRating of the one that is wanted in place of the recommended one. */
  callRecommendationListApi(
    { relationshipId, riskRating: ownRating }: FundRelationship,
    riskRating?: string,
  ): Observable<ModelPortfolio> {
    const place = { uri: [relationshipId], query: { riskRating } } as const;
    return this.call('portfoliobuy/recommendedPortfolio', place).pipe(
      map((found) =>
        needed(portfolioIn(found, riskRating ?? found.portfolio?.customerInvestmentRating ?? ownRating)),
      ),
    );
  }

  /** From the customer's own rating down. One that the bank can't tell is left out. */
  ratesOfReturn(ownRating: string): Observable<readonly RateOfReturn[]> {
    const count = Math.max(0, Number(ownRating) - lowestRating + 1) || 0;
    const ratings = Array.from({ length: count }, (_, place) => String(Number(ownRating) - place));
    if (ratings.length === 0) return of([]);
    return forkJoin(
      ratings.map((rating) =>
        this.call('portfoliobuy/rateOfReturn', { query: { riskRating: rating } }).pipe(
          map(({ rateOfReturn, volatility }) => {
            const percent = readDecimal(rateOfReturn);
            return percent ? [{ rating, percent, volatility: readDecimal(volatility) }] : [];
          }),
          dataOr([]),
        ),
      ),
    ).pipe(map((found) => found.flat()));
  }

  /** The recommended one is worth showing without them. */
  private getAlternateRecommendedPortfolio(
    { relationshipId }: FundRelationship,
    { riskRating }: ModelPortfolio,
  ): Observable<readonly string[]> {
    if (Number(riskRating) < MIN_RISKRATING_ALTERNATE_PORTFOLIO) return of([]);
    return this.call('portfoliobuy/alternateRecommendedPortfolio', {
      uri: [relationshipId],
      query: this.common.isKrqFlow ? { krqIndicator: 'Y' } : {},
    }).pipe(
      map(({ alternatePortfolios }) =>
        listedOrNone('riskRating', alternatePortfolios).map(({ riskRating: rating }) => String(rating)),
      ),
      dataOr([]),
    );
  }
}

type Given = Reply<'portfoliobuy/recommendedPortfolio'>;

/**
 * Without a fund, there is nothing to invest in. Nor is there while nobody knows the share of one: the order would be for
 * the others alone.
 */
function portfolioIn(
  { summary = {}, productListing }: Given,
  rating: string | number | boolean | undefined,
): ModelPortfolio | undefined {
  const products = listedOrNone('fundCode', productListing);
  const isUntold = products.some((fund) => numberIn(fund.productAllocationPercentage) === undefined);
  const funds = products.flatMap(productIn);
  if (isUntold || funds.length === 0) return undefined;
  return {
    riskRating: String(rating ?? ''),
    summary: {
      portfolioType: summary.portfolioType ?? '',
      portfolioDescription: summary.portfolioDescription ?? '',
    },
    productListing: funds,
  };
}

function productIn({
  fundCode,
  rateOfReturn,
  timeHorizon,
  ...fund
}: Having<'fundCode', EntryOf<Given['productListing']>>): PortfolioFund | readonly [] {
  const share = numberIn(fund.productAllocationPercentage);
  const [earned, years] = [readDecimal(rateOfReturn), numberIn(timeHorizon)];
  if (!share) return [];
  return {
    fundCode,
    fundName: fund.fundName ?? fundCode,
    fundCurrencyCode: fund.fundCurrencyCode ?? '',
    productAllocationPercentage: share,
    canPayOut: fund.dividendMethod?.toUpperCase() === 'BOTH',
    mutualFundReturns: earned
      ? [{ averageReturnPeriod: years && 12 * years, averageReturnAmount: earned }]
      : [],
  };
}
