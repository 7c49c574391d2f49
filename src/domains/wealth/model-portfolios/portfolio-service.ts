import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import type { RequestParameters } from '#core/calls/request';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { FundRelationship } from '../shared/fund-records';
import type { ModelPortfolio } from './records';

/** Below this rating, there is nothing with less risk. */
const MIN_RISKRATING_ALTERNATE_PORTFOLIO = 3;

export interface Recommendation {
  readonly recommended: ModelPortfolio;
  /** Those with less risk, the boldest first. */
  readonly alternatives: readonly ModelPortfolio[];
}

/** The bank's side of model portfolios: it knows which mix of funds suits whom. */
@Injectable({ providedIn: 'root' })
export class PortfolioService {
  private readonly bank = inject(AppController);

  /** Wants the step-up "mutualFundPortfolio". A refusal has a `SuitabilityResult` for its code. */
  recommend(relationship: FundRelationship): Observable<Recommendation> {
    return this.ask<ModelPortfolio>('recommendedPortfolio', relationship).pipe(
      switchMap((recommended) =>
        this.getAlternateRecommendedPortfolio(relationship, recommended).pipe(
          map((alternatives) => ({ recommended, alternatives })),
        ),
      ),
    );
  }

  /** The recommended one is worth showing without them. */
  private getAlternateRecommendedPortfolio(
    relationship: FundRelationship,
    { riskRating }: ModelPortfolio,
  ): Observable<readonly ModelPortfolio[]> {
    if (Number(riskRating) < MIN_RISKRATING_ALTERNATE_PORTFOLIO) return of([]);
    return this.ask<{ readonly alternatePortfolios?: readonly ModelPortfolio[] }>(
      'alternateRecommendedPortfolio',
      relationship,
    ).pipe(
      map(({ alternatePortfolios = [] }) => alternatePortfolios),
      catchError(() => of([])),
    );
  }

  private ask<Data>(operation: string, { relationshipId }: FundRelationship): Observable<Data> {
    const parameters: RequestParameters = { uriParam: [relationshipId] };
    return this.bank.post<ServiceReply<Data>>('portfoliobuy', operation, null, parameters).pipe(map(rsData));
  }
}
