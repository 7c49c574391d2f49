/** A partner's income guard, and the way to the partner's site. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { CustomerProfile } from '#core/stores/customer-profile';
import type { PartnerContent } from '../shared/partner-cover';

/** The partner's domains, by environment. */
export type PartnerDomains = Readonly<Partial<Record<'UAT2' | 'OTHERS', string>>>;

export interface IncomeGuardContent extends PartnerContent {
  readonly AIA_DOMAIN: PartnerDomains;
  /** Goes with each request for a link to the partner. */
  readonly consumerOrgCode: string;
  /** The partner's page that says what the cover is good for. */
  readonly whyLink: string;
  /** Of a customer who has taken it out. */
  readonly policyNumber?: string;
}

export const partnerDomain = (domains: PartnerDomains, envName?: string): string | null =>
  (envName === 'UAT2' ? domains.UAT2 : domains.OTHERS) ?? null;

@Injectable({ providedIn: 'root' })
export class IncomeGuardApi extends ApiBase {
  /** The link signs the customer on at the partner's: whoever has it is taken for him. Open it, and keep it nowhere. */
  getJWTtokenForAndroid(
    { customerID, activeUserId, currentMfaType, appMode }: CustomerProfile,
    domain: string | null,
    consumerOrgCode: string,
  ): Observable<ServiceReply<{ readonly externalLink: string }> | null> {
    const customer = { customerNumber: customerID, userId: activeUserId, mfaType: currentMfaType, appMode };
    return this.requestWithoutRow('incomeGuard', 'getToken', { customer, domain, consumerOrgCode });
  }
}
