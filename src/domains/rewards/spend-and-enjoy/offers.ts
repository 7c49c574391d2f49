/** Offers that the customer unlocks, and completes by spending in a shop. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import * as v from 'valibot';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Having, isSet, listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { type Promotions, valuesIn } from '#business/api/rewards-api';
import { type SpendingTarget, spendingTargetIn } from '../shared/spending-target';

export const offerTypes = ['available', 'ongoing', 'completed'] as const;
export type OfferType = (typeof offerTypes)[number];

export interface SpendOffer {
  readonly id: string;
  readonly type: OfferType;
  /** Its type in the bank's own word, by which the bank knows the offer. */
  readonly toldType: string;
  readonly merchantName: string;
  readonly title: string;
  readonly terms: string;
  readonly validTo?: Day;
  readonly goal?: SpendingTarget;
}

/** By which ways the bank may tell the customer of offers. */
export interface OptIn {
  readonly byEmail: boolean;
  readonly bySMS: boolean;
}

const consent = v.nullish(v.union([v.string(), v.number(), v.boolean()]), false);

const consents = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({
    zorvKYCAndComplianceDetails: v.object({ okToEmail: consent, okToSMS: consent }),
  }),
);

/** Where the bank says nothing, the customer has not agreed. */
export function optInFrom(promotions: Promotions): OptIn {
  const { success, output } = v.safeParse(consents, Object.values(valuesIn(promotions)[0] ?? {})[0]);
  if (!success) return { byEmail: false, bySMS: false };
  const { okToEmail, okToSMS } = output.zorvKYCAndComplianceDetails;
  return { byEmail: isSet(okToEmail), bySMS: isSet(okToSMS) };
}

@Injectable({ providedIn: 'root' })
export class SpendAndGetApi extends ApiBase {
  /** Nothing where the bank doesn't list them. One that may not be unlocked yet is none: nobody should spend for it. */
  getOffers() {
    return this.call('rewardsSpendAndGet/getOffers').pipe(
      map(({ offers }) => listedIfTold('type', listedIfTold('id', offers))?.map(offerIn)),
    );
  }

  /** The bank may have taken the order, and not unlocked the offer. */
  unlock({ id, toldType: type }: SpendOffer) {
    const isUnlocked = ({ saveOfferStatus }: Reply<'rewardsSpendAndGet/unlock'>) =>
      saveOfferStatus?.type?.toLowerCase() === 'success';
    return this.call('rewardsSpendAndGet/unlock', { body: { id, type } }).pipe(
      map((reply) => ({ isUnlocked: isUnlocked(reply) })),
    );
  }

  getOptIn() {
    return this.call('rewardsMarketing/rewardsPromotions', { body: { containerId: 'OPTINOUT' } });
  }

  optInPreferences({ byEmail, bySMS }: OptIn) {
    const offerId = [byEmail, bySMS].map((isWanted) => (isWanted ? 'Y' : 'N')).join();
    return this.call('rewardsMarketing/optInPreferences', { body: { offerType: 'OPTIN', offerId } });
  }
}

/** Nothing for a word that the app doesn't know. */
export const typeIn = (told: string): OfferType | undefined =>
  offerTypes.find((type) =>
    told
      .toLowerCase()
      .split(/[^a-z]+/)
      .includes(type),
  );

type Told = Having<'id' | 'type', EntryOf<Reply<'rewardsSpendAndGet/getOffers'>['offers']>>;

/** One without a name goes by its shop's. */
function offerIn({
  id,
  type,
  merchantName = '',
  title = merchantName,
  terms = '',
  ...told
}: Told): SpendOffer {
  return {
    id,
    // It may have to be unlocked before spending counts. If not, the bank says so.
    type: typeIn(type) ?? 'available',
    toldType: type,
    merchantName,
    title,
    terms,
    validTo: readDay(told.validTo),
    goal: spendingTargetIn(told),
  };
}
