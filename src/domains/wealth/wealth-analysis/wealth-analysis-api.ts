import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, from, map, type Observable, of, switchMap } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { ProfileApi } from '#business/api/profile-api';
import { FeatureLinks } from '#business/feature-links';
import { rsData } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import type { FundShare } from '../shared/fund-records';
import { compareShares, isExpired, modelsIn } from './analysis';
import type {
  BreakDownType,
  CreditFacility,
  Deposits,
  FinancialReadiness,
  InvestmentReturns,
  ModelPortfolio,
  ModelPortfolios,
  TotalAssetsTrending,
} from './records';

export interface CustomersPortfolio {
  readonly processDate: Day;
  /** The largest first. */
  readonly protfoiloList: readonly FundShare[];
}

/** The investments of one relationship, beside those that the bank would recommend. */
export interface PortfolioAnalysis {
  readonly all: readonly InvestmentReturns[];
  /** Nothing where the customer has never invested. */
  readonly chosen?: InvestmentReturns;
  /** Missing without a risk profile that holds. It only earns interest where no mix of funds is careful enough. */
  readonly model?: ModelPortfolio;
  readonly isCash: boolean;
  readonly rows: ReturnType<typeof compareShares>;
}

/** The link to what researchers say of the markets. */
export const research = 'ZJQONDRELLA';

/** What screens and pages on all that a customer has ask the bank for. */
@Injectable({ providedIn: 'root' })
export class WealthAnalysisApi extends ApiBase {
  private readonly features = inject(FeatureLinks);
  private readonly profileApi = inject(ProfileApi);

  getTotalAssetsTrending(): Observable<TotalAssetsTrending> {
    return this.ask('totalAssetsTrending');
  }

  /** Relationship by relationship. Those that have never invested are not among them. */
  getMoneyWeightedReturns(): Observable<readonly InvestmentReturns[]> {
    return this.ask<{ readonly relationshipList: readonly InvestmentReturns[] }>('moneyWeightedReturns').pipe(
      map(({ relationshipList }) => relationshipList),
    );
  }

  /** Of one relationship, or of all. */
  getCustomersPortfolio(
    breakDownType: BreakDownType,
    relationshipId?: string,
  ): Observable<CustomersPortfolio> {
    return this.ask('customersPortfolio', { breakDownType, relationshipId });
  }

  getDeposits(): Observable<Deposits> {
    return this.ask('deposits');
  }

  /** For investors with this rating, or else with the customer's own. */
  getModelPortfolio(riskRating?: string): Observable<ModelPortfolios> {
    return this.ask('modelPortfolio', { riskRating });
  }

  /** Of these people, or of those who come first. */
  getPortfolioAnalysis(relationshipId: unknown): Observable<PortfolioAnalysis> {
    return this.getMoneyWeightedReturns().pipe(
      switchMap((all) => {
        const chosen = all.find((one) => one.relationshipId === relationshipId) ?? all[0];
        if (!chosen) return of({ all, isCash: false, rows: [] });
        const { riskProfile } = chosen;
        return forkJoin({
          own: this.getCustomersPortfolio('ASSET_CLASS', chosen.relationshipId),
          models:
            riskProfile && !isExpired(riskProfile)
              ? this.getModelPortfolio(riskProfile.riskRating).pipe(catchError(() => of({ riskRating: [] })))
              : of({ riskRating: [] }),
        }).pipe(
          map(({ own, models }): PortfolioAnalysis => {
            const both = modelsIn(models);
            const model = both.model ?? both.cash;
            const rows = compareShares(own.protfoiloList, model?.protfoiloList ?? []);
            return { all, chosen, model, isCash: !both.model, rows };
          }),
        );
      }),
    );
  }

  wealthAnalysisFinancialReadinessAPI(): Observable<FinancialReadiness> {
    return this.ask('financialReadiness');
  }

  getCreditFacilities(): Observable<readonly CreditFacility[]> {
    return this.request<{ readonly creditFacilities: readonly CreditFacility[] }>(
      'portfolioFinance',
      'creditFacilities',
    ).pipe(map((reply) => rsData(reply).creditFacilities));
  }

  /** For whoever has all the tags that it takes, where the market has it. */
  hasResearch(wanted: readonly string[]): Observable<boolean> {
    return from(this.features.offered([research])).pipe(
      switchMap((offered) => (offered.has(research) ? this.profileApi.getZJQVVisibilityTags() : of(null))),
      map((found) => {
        const tags = found?.loggedInCustomer?.positiveTags?.map(({ tag }) => tag);
        return tags !== undefined && wanted.every((tag) => tags.includes(tag));
      }),
    );
  }

  private ask<Data>(operation: string, queryParam: Fields = {}): Observable<Data> {
    return this.request<Data>('wealthAnalysis', operation, {}, { queryParam }).pipe(map(rsData));
  }
}
