import { inject, Injectable } from '@angular/core';
import {
  catchError,
  first,
  forkJoin,
  from,
  map,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  tap,
} from 'rxjs';
import { type Day, readDay } from '#base/days';
import { proposed, listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { FeatureLinks } from '#business/feature-links';
import { listed, needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import type { FundShare } from '../shared/fund-records';
import { isExpired, type ProfiledRelationship, profiledIn } from '../shared/held-profiles';
import { relationshipBy } from '../shared/relationships';
import { compareShares, modelsIn, wordFor } from './analysis';
import {
  bannersIn,
  classesIn,
  depositsIn,
  facilitiesIn,
  modelsFrom,
  readinessIn,
  returnsIn,
  trendIn,
  unprofiledIn,
  withUnasked,
} from './readers';
import type {
  Banner,
  BreakDownType,
  CreditFacility,
  Deposits,
  FinancialReadiness,
  InvestmentReturns,
  ModelPortfolio,
  ModelPortfolios,
  TotalAssetsTrending,
} from './records';
import { loadTexts } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    wealthanalysis?: {
      /** Over which a customer can look at what he has had, such as "6M". */
      readonly graphTimeDurations?: readonly string[];
    };
  }
}

export interface CustomersPortfolio {
  readonly processDate?: Day;
  /** Empty where nothing is invested. */
  readonly protfoiloList: readonly FundShare[];
}

/** What these people have a share of, beside what the bank would recommend to them. */
export interface Comparison {
  /** Missing where the bank has none for them. It only earns interest where no mix of funds is careful enough. */
  readonly model?: ModelPortfolio;
  readonly isCash: boolean;
  readonly rows: ReturnType<typeof compareShares>;
}

export interface PortfolioAnalysis extends Comparison {
  readonly all: readonly InvestmentReturns[];
  /** Nothing where the customer has never invested. */
  readonly chosen?: InvestmentReturns;
}

const noModels: ModelPortfolios = { riskRating: [] };

export function compared(own?: CustomersPortfolio, models?: ModelPortfolios): Comparison {
  const both = modelsIn(models ?? noModels);
  const model = both.isTooCareful ? both.cash : both.model;
  return {
    model,
    isCash: both.isTooCareful,
    rows: own ? compareShares(own.protfoiloList, model?.protfoiloList ?? []) : [],
  };
}

type OrNothing = <Found>(otherwise: undefined) => OperatorFunction<Found, Found | undefined>;

const orNothing: OrNothing = (otherwise) => catchError(() => of(otherwise));

/** The link to what researchers say of the markets. */
export const research = 'ZJQONDRELLA';

/** What screens and pages on all that a customer has ask the bank for. */
@Injectable({ providedIn: 'root' })
export class WealthAnalysisApi extends ApiBase {
  private readonly features = inject(FeatureLinks);
  private readonly utils = inject(AppUtils);
  /** The market's names for kinds of investments, currencies and regions: the bank tells of them by their codes. */
  private readonly nameOf$ = loadTexts('wealthanalysis_300').pipe(
    first(),
    map((texts) => (code: string) => wordFor(texts, `Txt_TotalInvAssets_${code}`, code)),
  );

  getTotalAssetsTrending(): Observable<TotalAssetsTrending> {
    return this.call('wealthAnalysis/totalAssetsTrending').pipe(
      map((trend) => trendIn(trend, this.utils.getLocalCurrency(), this.trendPeriods)),
    );
  }

  /**
   * Relationship by relationship. Those that have never invested are not among them.
   *
   * @param dispensable for the amounts, without which there are still the returns.
   */
  getMoneyWeightedReturns(dispensable: OrNothing = orNothing): Observable<readonly InvestmentReturns[]> {
    const profiled = this.getProfiled().pipe(orNothing(undefined));
    const gained = this.call('wealthAnalysis/totalInvestmentGainLoss').pipe(dispensable(undefined));
    return forkJoin([profiled, gained]).pipe(
      switchMap(([profiled, gains]) => {
        const profile = this.appStore.getCustomerProfile();
        const relationships = profiled ? withUnasked(profiled, gains, profile) : unprofiledIn(needed(gains));
        const relationshipList = relationships.map(({ relationshipId }) => ({ relationshipId }));
        return this.call('wealthAnalysis/moneyWeightedReturns', { body: { relationshipList } }).pipe(
          orNothing(undefined),
          map((returns) => {
            // Either says who has invested.
            needed(gains ?? returns);
            const currency = this.utils.getLocalCurrency();
            return returnsIn(relationships, gains ?? {}, returns ?? {}, currency, profile);
          }),
        );
      }),
    );
  }

  private getProfiled(): Observable<readonly ProfiledRelationship[]> {
    return this.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(map(profiledIn));
  }

  /** With the risk profiles: nobody can analyse a portfolio without them. */
  getProfiledReturns(dispensable?: OrNothing): Observable<readonly InvestmentReturns[]> {
    return this.getMoneyWeightedReturns(dispensable).pipe(
      tap((all) => all.forEach(({ riskProfile }) => riskProfile === null && needed(riskProfile))),
    );
  }

  /** Of one relationship, or of all. */
  getCustomersPortfolio(
    breakDownType: BreakDownType,
    relationshipId?: string,
  ): Observable<CustomersPortfolio> {
    const query = { breakDownType, ...(relationshipId && { relationshipId }) };
    return this.nameOf$.pipe(
      switchMap((nameOf) =>
        this.call('wealthAnalysis/customersPortfolio', { query }).pipe(
          map(({ processDate, protfoiloList = [] }) => ({
            processDate: readDay(processDate),
            protfoiloList: classesIn(listed('assetClassCode', protfoiloList), nameOf),
          })),
        ),
      ),
    );
  }

  getDeposits(): Observable<Deposits> {
    return this.call('wealthAnalysis/deposits').pipe(
      map((deposits) => depositsIn(deposits, this.utils.getLocalCurrency())),
    );
  }

  /** None without a risk profile that holds. */
  getModelFor(riskProfile: InvestmentReturns['riskProfile']): Observable<ModelPortfolios> {
    return riskProfile && !isExpired(riskProfile)
      ? this.getModelPortfolio(riskProfile.riskRating)
      : of(noModels);
  }

  /** For investors with this rating, or else with the customer's own. */
  getModelPortfolio(riskRating?: string): Observable<ModelPortfolios> {
    if (!riskRating)
      return this.getProfiled().pipe(
        switchMap((all) => {
          const profile = this.appStore.getCustomerProfile();
          const holding = all.filter((one) => one.riskProfile && !isExpired(one.riskProfile));
          const own = proposed(holding, (one) => !relationshipBy(profile, one.relationshipId).isJoint);
          return this.getModelFor(own?.riskProfile);
        }),
      );
    return this.nameOf$.pipe(
      switchMap((nameOf) =>
        this.call('wealthAnalysis/modelPortfolio', { query: { riskRating } }).pipe(
          map((models) => modelsFrom(models, riskRating, nameOf)),
        ),
      ),
    );
  }

  /** Of these people, or of those who come first. Without the shares of either side, there is still the rest. */
  getPortfolioAnalysis(relationshipId: unknown): Observable<PortfolioAnalysis> {
    return this.getProfiledReturns().pipe(
      switchMap((all) => {
        const chosen = proposed(all, (one) => one.relationshipId === relationshipId);
        if (!chosen) return of({ all, isCash: false, rows: [] });
        const { riskProfile } = chosen;
        return forkJoin({
          own: this.getCustomersPortfolio('ASSET_CLASS', chosen.relationshipId).pipe(orNothing(undefined)),
          models: this.getModelFor(riskProfile).pipe(orNothing(undefined)),
        }).pipe(
          map(({ own, models }): PortfolioAnalysis => {
            const found = compared(own, models);
            return { all, chosen, ...found };
          }),
        );
      }),
    );
  }

  /** None where the bank has nothing for this place, or can't say. */
  getBanners(bannerId: string): Observable<readonly Banner[]> {
    return this.call('dataOffer/getBanners', { query: { bannerId } }).pipe(
      map(bannersIn),
      catchError(() => of([])),
    );
  }

  wealthAnalysisFinancialReadinessAPI(): Observable<FinancialReadiness> {
    return this.call('wealthAnalysis/financialReadiness').pipe(map(readinessIn));
  }

  getCreditFacilities(): Observable<readonly CreditFacility[]> {
    return this.call('portfolioFinance/creditFacilities').pipe(
      map((facilities) =>
        facilitiesIn(facilities, this.utils.getLocalCurrency(), this.appStore.getCustomerProfile()),
      ),
    );
  }

  /** Those that the market offers; all, if it doesn't say. */
  private get trendPeriods(): readonly string[] | undefined {
    const { functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    return functionsEligible?.wealthanalysis?.graphTimeDurations;
  }

  /** For whoever has all the tags that it takes, where the market has it. */
  hasResearch(wanted: readonly string[]): Observable<boolean> {
    return from(this.features.isOffered(research)).pipe(
      switchMap((isOffered) => (isOffered ? this.checkResearch(wanted) : of(false))),
      map((isForHim) => isForHim === true),
    );
  }

  /** By which the bank's research is shown. Null where it has none. */
  getZJQVVisibilityTags() {
    return this.once('visibilityTags', () => this.call('customerProfile/visibilityTags'));
  }

  /** Whether the customer has all the tags that it takes. Nothing while the bank can't say. */
  checkResearch(wanted: readonly string[]): Observable<boolean | undefined> {
    return this.getZJQVVisibilityTags().pipe(
      map((found) => {
        const { positiveTags = [] } = found?.loggedInCustomer ?? {};
        const tags = listedIfTold('tag', positiveTags)?.map(({ tag }) => tag);
        return found ? tags && wanted.every((tag) => tags.includes(tag)) : undefined;
      }),
    );
  }
}
