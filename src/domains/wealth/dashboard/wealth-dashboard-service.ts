import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { getDateString } from '#base/dates';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { rsData } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { FundShare } from '../shared/fund-records';
import type {
  Article,
  ArticleContext,
  AssetType,
  ExposureType,
  Holdings,
  InvestmentOverview,
  MoneyGoalList,
} from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers look at what they hold alone, and at what they hold with others. */
    multiRelationshipsAllowed: boolean;
    /** The bank writes to investors whenever they are about to trade. */
    alertNotificationEnabled: boolean;
  }
}

const group = 'wealthDashboard';

/** What the home of investors asks the bank for. */
@Injectable({ providedIn: 'root' })
export class WealthDashboardService extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);

  overview(mutualFundRelationshipId: string): Observable<InvestmentOverview> {
    return this.ask('investmentOverview', { mutualFundRelationshipId });
  }

  assetAllocation(mutualFundRelationshipId: string, assetType: AssetType): Observable<readonly FundShare[]> {
    return this.ask<{ readonly investmentAllocationDetails: readonly FundShare[] }>('assetAllocation', {
      mutualFundRelationshipId,
      assetType,
    }).pipe(map(({ investmentAllocationDetails }) => investmentAllocationDetails));
  }

  /** What the customer's funds hold, taken together. */
  exposure(relationshipId: string, breakDownType: ExposureType): Observable<readonly FundShare[]> {
    return this.request<{ readonly exposureDetails: readonly FundShare[] }>(
      group,
      'mfExposure',
      {},
      { uriParam: [relationshipId], queryParam: { breakDownType, assetType: 'MUTUAL_FUND' } },
    ).pipe(map((reply) => rsData(reply).exposureDetails));
  }

  holdings(mutualFundRelationshipId: string): Observable<Holdings> {
    return this.ask('currentHoldings', { mutualFundRelationshipId });
  }

  goals(): Observable<MoneyGoalList> {
    return this.ask('kindaraTargets');
  }

  financialReadiness(): Observable<{ readonly percentageCompleted: number }> {
    return this.ask('financialReadiness');
  }

  newsInsight(userContext: ArticleContext): Observable<readonly Article[]> {
    return this.ask<{ readonly contentList: readonly Article[] }>('newsAndInsights', { userContext }).pipe(
      map(({ contentList }) => contentList),
    );
  }

  markArticle({ contentId }: Article, favouriteFlag: boolean, text: string): Plan {
    return this.steps
      .given({ contentId, favouriteFlag })
      .request((mark) => this.request(group, 'markArticle', mark), { whereToLook: { text } });
  }

  /** Whether the outside wealth platform may know who he is. */
  hasConsented(): Observable<boolean> {
    return this.ask<{ readonly consentGivenFlag?: boolean }>('personalisedContentConsent').pipe(
      map(({ consentGivenFlag }) => consentGivenFlag === true),
    );
  }

  consent(text: string): Plan {
    return this.steps
      .given({ consentGivenFlag: true })
      .request((given) => this.request(group, 'updatePersonalisedContentConsent', given), {
        whereToLook: { text },
      });
  }

  /** The customer is about to trade: where the market wants it, the bank writes to him. Nobody waits for that. */
  tellAccess(): void {
    if (this.common.getFeatureRuleByKey('alertNotificationEnabled') !== true) return;
    const now = new Date();
    this.messages
      .notifyAlert({
        customerReferenceId: this.appStore.getCustomerProfile()?.customerID,
        messageCode: 'ESBSYSACCESSALT',
        notes: [
          { name: 'DATE', value: getDateString(now, 'DD/MM/YYYY') },
          { name: 'TIME', value: getDateString(now, 'HH:mm') },
        ],
      })
      .subscribe({ error: () => undefined });
  }

  private ask<Data>(operation: string, queryParam: Fields = {}): Observable<Data> {
    return this.request<Data>(group, operation, {}, { queryParam }).pipe(map(rsData));
  }
}
