import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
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

const isKnown = (market: unknown): market is MarketKey => market === 'HK' || market === 'CN';

/** Of a market that asks for it the bank may have no record until he decides. */
export const consentOn = (
  market: unknown,
  consents: readonly InvestorConsentRecord[],
): InvestorConsentRecord | undefined =>
  consents.find(({ marketKey }) => marketKey === market) ??
  (isKnown(market) ? { marketKey: market } : undefined);

@Injectable({ providedIn: 'root' })
export class InvestorConsents extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of the markets on which he can trade. */
  retrieveInvestorConsents() {
    return this.call('ebrokerage/retrieveInvestorConsents').pipe(
      map(({ consents }) => ({
        consents: listed(
          ({ marketKey, agreeFlag }): readonly InvestorConsentRecord[] =>
            isKnown(marketKey)
              ? [{ marketKey, ...(agreeFlag !== undefined && { agreeFlag: isSet(agreeFlag) }) }]
              : [],
          consents,
        ),
      })),
    );
  }

  updateInvestorConsent({ marketKey, agreeFlag }: Required<InvestorConsentRecord>, text: string): Plan {
    const operation = `ebrokerage/show${marketKey}Consent` as const;
    return this.steps
      .given({ agreeFlag })
      .request((body) => this.call(operation, { body }), { whereToLook: { text } });
  }
}
