import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { CommonService } from '#core/market/common-service';
import { profiledIn } from './held-profiles';
import { relationshipBy } from './relationships';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Investors are led from their investments to the pages on their risk profile, not to its screens. */
    isIrpKneLumoraEnabled?: boolean;
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whether the app has these pages: it may be older than the market's wish. */
    isIrpKneLumoraEnabled: boolean;
  }
}

/** How much risk suits the customer in what he holds alone, or with the same people. */
export interface RiskSummary {
  readonly relationshipId: string;
  /** Missing where the profile has none of its accounts. */
  readonly relationshipType?: 'Joint' | 'Single';
  readonly accountNames: string;
  /** "1", the most careful, to "6". Empty where he has never been asked. */
  readonly riskRating: string;
}

/** What the pages on investments need to know of risk profiles. */
@Injectable({ providedIn: 'root' })
export class RiskSummaries extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);

  getInvRiskProfileSummary(): Observable<readonly RiskSummary[]> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(
      map((reply) =>
        profiledIn(reply).map(({ relationshipId, riskProfile }) => {
          const { isKnown, isJoint, accountNames } = relationshipBy(profile, relationshipId);
          return {
            relationshipId,
            accountNames,
            ...(isKnown && { relationshipType: isJoint ? 'Joint' : 'Single' }),
            riskRating: riskProfile?.riskRating ?? '',
          } as const;
        }),
      ),
    );
  }

  /**
   * Leads to the pages on his profile, or on what he knows, where the market wants them. Once he is done there, he is
   * back where he was, such as in the middle of an order.
   */
  openPages(link: 'LUMORA_IRPFNA' | 'LUMORA_IRPKNE', relationship: LinkParameters): 'screens' | undefined {
    if (this.getIrpKneFromMutualFund() === 'IRP_KNE_BAU') {
      // Nobody is led to what he knows unless he lacks something of it.
      if (link === 'LUMORA_IRPKNE') this.appStore.addCustStore('KNEValid', 'false');
      return 'screens';
    }
    this.pages.leadOn(link, { ...relationship, isAside: true });
    return undefined;
  }

  getIrpKneFromMutualFund() {
    const config = this.appStore.getGlobalConfig();
    const isWanted = config.getLumoraRules().functionsEligible?.isIrpKneLumoraEnabled === true;
    const isReady = !config.getIsThick() || this.common.getFeatureRuleByKey('isIrpKneLumoraEnabled');
    return isWanted && isReady ? 'IRP_KNE_LUMORA_ENABLED' : 'IRP_KNE_BAU';
  }
}
