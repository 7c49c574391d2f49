import { Injectable } from '@angular/core';
import { ApiBase } from './api-base';
import { carouselItems } from './rewards-api';

/** What the customer wants to be protected from. */
export interface ProtectionNeeds {
  readonly apiCodes?: readonly string[];
  /** Those of an earlier profile. */
  readonly updateapiCodes?: readonly string[];
  readonly maritalCode: string;
  /** How long he wants to be protected, and to pay for it, where the bank asks for that. */
  readonly benefitPeriod?: string;
  readonly paymentPeriod?: string;
}

/** The customer's insurance, and what he might need. */
@Injectable({ providedIn: 'root' })
export class InsuranceApi extends ApiBase {
  /** Tells the bank that a bundle was taken out behind a step-up. It sends the customer word of that. */
  getAfterOtpCall() {
    return this.call('customerOffer/insurance', { body: { containerId: 'POST_MFA_ALERT_BUNDLE' } });
  }

  /** Tells the bank that a partner's cover for a hobby or a home was taken out behind a step-up. */
  getHkZurichAfterOtpCall() {
    return this.call('customerOffer/insurance', { body: { containerId: 'POST_MFA_ALERT_ZURICH' } });
  }

  /** Keeps the customer's profile of needs. */
  getUpdateFNASg({
    apiCodes = [],
    updateapiCodes,
    maritalCode,
    benefitPeriod,
    paymentPeriod,
  }: ProtectionNeeds) {
    const codes = apiCodes.length > 0 ? apiCodes : updateapiCodes;
    return this.call('rewardsMarketing/rewardsPromotions', {
      body: {
        containerId: 'DISCOVERY_FNA_UPDATE',
        carouselItems: carouselItems({
          NEEDS: codes?.join() ?? 'DNWD',
          maritalStatus: maritalCode,
          ...(benefitPeriod && { benefitPeriod }),
          ...(paymentPeriod && { paymentPeriod }),
        }),
      },
    });
  }
}
