/** A partner's income guard, and the way to the partner's site. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { type PartnerContent, partnerContentIn } from '../shared/partner-cover';

/** The partner's domains, by environment. */
type PartnerDomains = Readonly<Partial<Record<'UAT2' | 'OTHERS', string>>>;

export interface IncomeGuardContent extends PartnerContent {
  /** The partner's page that says what the cover is good for. */
  readonly whyLink?: string;
  /** Of a customer who has taken it out. */
  readonly policyNumber?: string;
}

export const partnerDomain = (domains: PartnerDomains, envName?: string): string | undefined =>
  (envName === 'UAT2' ? domains.UAT2 : domains.OTHERS) || undefined;

@Injectable({ providedIn: 'root' })
export class IncomeGuardApi extends ApiBase {
  getContent() {
    return this.call('incomeGuard/getContent').pipe(map(contentIn));
  }

  /** The link signs the customer on at the partner's: whoever has it is taken for him. Open it, and keep it nowhere. */
  getJWTtokenForAndroid(
    { customerID = '', activeUserId = '', currentMfaType = '', appMode = '' }: CustomerProfile,
    domain: string | undefined,
    consumerOrgCode: string,
  ) {
    const customer = { customerNumber: customerID, userId: activeUserId, mfaType: currentMfaType, appMode };
    return this.call('incomeGuard/getToken', { body: { ...customer, domain, consumerOrgCode } });
  }
}

const contentIn = (told: Reply<'incomeGuard/getContent'>): IncomeGuardContent => ({
  ...partnerContentIn(told, told.vhistips),
  name: told.Hdr_AIASIG_Header,
  whyLink: told.learnMoreLinks?.WhyVHISlink,
  policyNumber: told.policyNumber,
});
