import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** Hong Kong, or the exchanges of mainland China. */
export type MarketKey = 'HK' | 'CN';

/** Whether an exchange gets to know the investor's name. */
export interface InvestorConsentRecord {
  readonly marketKey: MarketKey;
  /** Missing: he has not decided yet. */
  readonly agreeFlag?: boolean;
}

const group = 'ebrokerage';

@Injectable({ providedIn: 'root' })
export class InvestorConsents extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of the markets on which he can trade. */
  retrieveInvestorConsents(): Observable<ServiceReply<{
    readonly consents: readonly InvestorConsentRecord[];
  }> | null> {
    return this.request(group, 'retrieveInvestorConsents');
  }

  updateInvestorConsent(consent: Required<InvestorConsentRecord>, text: string): Plan {
    return this.steps
      .given(consent)
      .request((given) => this.request(group, 'updateInvestorConsent', given), { whereToLook: { text } });
  }
}
