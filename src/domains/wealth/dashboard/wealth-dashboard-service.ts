import { type DestroyRef, inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, shareReplay, switchMap, tap } from 'rxjs';
import { getDateString, now } from '#base/dates';
import { isSet, numberIn, onlyOne } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { FundShare } from '../shared/fund-records';
import { type HeldProfile, profiledIn } from '../shared/held-profiles';
import { articlesIn, goalsIn, holdingsIn, overviewIn, sharesIn } from './readers';
import type {
  Article,
  ArticleContext,
  AssetType,
  ExposureType,
  HeldFund,
  Holdings,
  InvestmentOverview,
  MoneyGoalList,
} from './records';
import { DashboardVisit } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers look at what they hold alone, and at what they hold with others. */
    multiRelationshipsAllowed: boolean;
    /** The bank writes to investors whenever they are about to trade. */
    alertNotificationEnabled: boolean;
  }
}

const relationshipQuery = (relationshipId: string) =>
  relationshipId ? { mutualFundRelationshipId: relationshipId } : {};

/** What the home of investors asks the bank for. */
@Injectable({ providedIn: 'root' })
export class WealthDashboardService extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);
  private readonly visit = inject(DashboardVisit);

  /** While the customer looks around on his home, an answer serves all its tabs. */
  @Lasts('session') private kept?: Map<string, Observable<unknown>> = undefined;

  keepAnswersUntil(left: DestroyRef): void {
    const kept = (this.kept = new Map<string, Observable<unknown>>());
    left.onDestroy(() => {
      if (this.kept === kept) this.kept = undefined;
    });
  }

  /** What has failed is asked for anew. */
  askOnce<Found>(question: string, ask: () => Observable<Found>): Observable<Found> {
    const { kept } = this;
    const known = kept?.get(question) as Observable<Found> | undefined;
    if (!kept || known) return known ?? ask();
    const answer = ask().pipe(tap({ error: () => kept.delete(question) }), shareReplay(1));
    kept.set(question, answer);
    return answer;
  }

  /** Of the customer's first relationship, if none is named. */
  overview(relationshipId: string): Observable<InvestmentOverview> {
    return this.call('wealthDashboard/investmentOverview', { query: relationshipQuery(relationshipId) }).pipe(
      map((overview) => overviewIn(overview, this.utils.getLocalCurrency())),
    );
  }

  assetAllocation(relationshipId: string, assetType: AssetType): Observable<readonly FundShare[]> {
    return this.call('wealthDashboard/assetAllocation', {
      query: { ...relationshipQuery(relationshipId), assetType },
    }).pipe(map(({ investmentAllocationDetails }) => sharesIn(investmentAllocationDetails ?? [])));
  }

  /** What the customer's funds hold, taken together. */
  exposure(relationshipId: string, breakDownType: ExposureType): Observable<readonly FundShare[]> {
    return this.call('wealthDashboard/mfExposure', {
      uri: [relationshipId],
      query: { breakDownType, assetType: 'MUTUAL_FUND' },
    }).pipe(map(({ exposureDetails }) => sharesIn(exposureDetails)));
  }

  /** Funds of one kind, or of all; and bonds. */
  holdings(relationshipId: string, assetType: AssetType): Observable<Holdings> {
    return this.askOnce(`holdings ${assetType} ${relationshipId}`, () =>
      this.call('wealthDashboard/currentHoldings', {
        query: { ...relationshipQuery(relationshipId), assetType },
      }).pipe(
        map((holdings) => {
          // The bank may leave out the kinds of which they have none, but not all of them.
          needed(holdings.holdingsDetails ?? holdings.monthlyDetails ?? holdings.bondDetails);
          return holdingsIn(holdings, assetType, this.utils.getLocalCurrency(), {
            ofFunds: this.visit.fundAccountOf(relationshipId),
            ofBonds: this.visit.accountOf(relationshipId),
          });
        }),
        switchMap((holdings) => this.withKinds(holdings, relationshipId)),
      ),
    );
  }

  /** Where the bank doesn't say which of all funds are money-market funds, its list of these does. */
  private withKinds(holdings: Holdings, relationshipId: string): Observable<Holdings> {
    const { holdingsDetails: all } = holdings;
    if (!all?.some(({ isMoneyMarket }) => isMoneyMarket === undefined)) return of(holdings);
    return this.holdings(relationshipId, 'MONEY_MARKET_FUND').pipe(
      map(({ holdingsDetails: found }) => {
        const isFound = (fund: HeldFund) => found?.some(({ fundCode }) => fundCode === fund.fundCode);
        return {
          ...holdings,
          holdingsDetails: all.map((fund) => ({
            ...fund,
            isMoneyMarket: fund.isMoneyMarket ?? isFound(fund),
          })),
        };
      }),
      catchError(() => of(holdings)),
    );
  }

  /** How much risk suits these people. Null where they have never been asked. */
  riskProfile(relationshipId: string): Observable<HeldProfile | null | 'unknown'> {
    return this.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(
      map(profiledIn),
      map((all) => {
        const own = relationshipId ? all.filter((one) => one.relationshipId === relationshipId) : all;
        const profiles = own.flatMap(({ riskProfile }) => riskProfile ?? []);
        // While nobody knows which of them he looks at, one for all would do.
        return profiles.length > 0 ? (onlyOne(own)?.riskProfile ?? 'unknown') : null;
      }),
    );
  }

  /** The customer sees them also where the bank can't say which one needs his attention. */
  goals(): Observable<MoneyGoalList> {
    const notified = this.call('wealthDashboard/kindaraNotifications', { query: this.localeQuery }).pipe(
      map(({ targetId }) => numberIn(targetId)),
      catchError(() => of(undefined)),
    );
    const goals = this.call('wealthDashboard/kindaraTargets').pipe(map(goalsIn));
    return forkJoin([goals, notified]).pipe(
      map(([contentListDetails, notifiedTargetId]) => ({
        currencyCode: this.utils.getLocalCurrency(),
        contentListDetails,
        notifiedTargetId,
      })),
    );
  }

  financialReadiness(): Observable<{ readonly percentageCompleted: number }> {
    return this.call('wealthDashboard/financialReadiness').pipe(
      map(({ percentageCompleted }) => ({ percentageCompleted: needed(numberIn(percentageCompleted)) })),
    );
  }

  newsInsight(userContext: ArticleContext): Observable<readonly Article[]> {
    return this.call('wealthDashboard/newsAndInsights', { query: { userContext } }).pipe(map(articlesIn));
  }

  markArticle({ contentId }: Article, favouriteFlag: boolean, text: string): Plan {
    return this.steps
      .given({ contentId, favouriteFlag })
      .request((body) => this.call('wealthDashboard/markArticle', { body }), { whereToLook: { text } });
  }

  /** Whether the outside wealth platform may know who he is. */
  hasConsented(): Observable<boolean | undefined> {
    return this.call('mutualFund/customerAgreementAccountOpening', { query: {} }).pipe(
      map(({ consentGivenFlag }) => isSet(consentGivenFlag)),
    );
  }

  consent(text: string): Plan {
    return this.steps
      .given({ consentGivenFlag: true })
      .request((body) => this.call('wealthDashboard/updatePersonalisedContentConsent', { body }), {
        whereToLook: { text },
      });
  }

  /** Whether there are markets on which he could trade, too. Where the bank can't say, or refuses, there are none. */
  getStockAcctEligibility(): Observable<boolean> {
    return this.askOnce('stockAcctEligibility', () =>
      this.call('ebrokerageAcctOpening/stockAcctEligibility', {
        query: { isForFATCAValidation: false },
      }).pipe(
        // A no mostly comes as a refusal.
        map(({ eligibleFlag }) => isSet(eligibleFlag) !== false),
        catchError(() => of(false)),
      ),
    );
  }

  /** The customer is about to trade: where the market wants it, the bank writes to him. Nobody waits for that. */
  tellAccess(): void {
    if (this.common.getFeatureRuleByKey('alertNotificationEnabled') !== true) return;
    const moment = now();
    this.messages
      .notifyAlert({
        customerReferenceId: this.appStore.getCustomerProfile()?.customerID,
        messageCode: 'ESBSYSACCESSALT',
        notes: [
          { name: 'DATE', value: getDateString(moment, 'DD/MM/YYYY') },
          { name: 'TIME', value: getDateString(moment, 'HH:mm') },
        ],
      })
      .subscribe({ error: () => undefined });
  }

  /** For readers of Chinese, whose words differ by country. */
  private get localeQuery() {
    const locale = this.common.getCurrentLocale();
    return locale === 'zh' ? { Locale: `${locale}-${this.common.countryCode}` } : {};
  }
}
