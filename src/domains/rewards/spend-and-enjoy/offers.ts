/** Offers that the customer unlocks, and completes by spending in a shop. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import * as v from 'valibot';
import type { Day } from '#base/days';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { type Promotions, valuesIn } from '#business/api/rewards-api';
import type { ServiceReply } from '#core/calls/reply';
import type { SpendingTarget } from '../shared/spending-target';

export const offerTypes = ['available', 'ongoing', 'completed'] as const;
export type OfferType = (typeof offerTypes)[number];

export interface SpendOffer extends SpendingTarget {
  readonly id: string;
  readonly type: OfferType;
  readonly merchantName: string;
  readonly title: string;
  readonly terms: string;
  readonly validTo: Day;
}

type Offers = Observable<ServiceReply<{ readonly offers: readonly SpendOffer[] }> | null>;

/** By which ways the bank may tell the customer of offers. */
export interface OptIn {
  readonly byEmail: boolean;
  readonly bySMS: boolean;
}

const consents = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ zorvKYCAndComplianceDetails: v.object({ okToEmail: v.string(), okToSMS: v.string() }) }),
);

/** Where the bank says nothing, the customer has not agreed. */
export function optInFrom(promotions: Promotions): OptIn {
  const { success, output } = v.safeParse(consents, Object.values(valuesIn(promotions)[0] ?? {})[0]);
  if (!success) return { byEmail: false, bySMS: false };
  const { okToEmail, okToSMS } = output.zorvKYCAndComplianceDetails;
  return { byEmail: okToEmail === 'Y', bySMS: okToSMS === 'Y' };
}

@Injectable({ providedIn: 'root' })
export class SpendAndGetApi extends ApiBase {
  getOffers(): Offers {
    return this.requestWithoutRow('rewardsSpendAndGet', 'getOffers');
  }

  /** Answers how things stand then. */
  unlock({ id }: SpendOffer): Offers {
    return this.requestWithoutRow<{ readonly offers: readonly SpendOffer[] }>(
      'rewardsSpendAndGet',
      'unlock',
      {
        id,
      },
    ).pipe(orAsk(() => this.getOffers()));
  }

  getOptIn() {
    return this.call('rewardsMarketing/rewardsPromotions', { body: { containerId: 'OPTINOUT' } });
  }

  optInPreferences({ byEmail, bySMS }: OptIn) {
    const offerId = [byEmail, bySMS].map((isWanted) => (isWanted ? 'Y' : 'N')).join();
    return this.call('rewardsMarketing/optInPreferences', { body: { offerType: 'OPTIN', offerId } });
  }
}
