/** What the bank says of a coupon or a voucher, in which part of the pocket it is, and what becomes of it. */
import { inject, Injectable } from '@angular/core';
import * as v from 'valibot';
import { ApiBase } from '#business/api/api-base';
import { type Promotions, valuesIn } from '#business/api/rewards-api';
import { type Day, daysBetween } from '#base/days';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

const kept = v.object({
  id: v.string(),
  /** A coupon is a gift of the shop, a voucher is bought with points. */
  kind: v.picklist(['Coupon', 'Voucher']),
  merchantName: v.string(),
  offer: v.string(),
  /** Empty where there are none. */
  terms: v.string(),
  promoCode: v.string(),
  awardedOn: v.string(),
  /** The last day on which it counts. */
  expiresOn: v.string(),
  isUsed: v.picklist(['Y', 'N']),
});

export type Kept = v.InferOutput<typeof kept>;
export type Kind = Kept['kind'];

export const keptIn = (vouchers: Promotions): readonly Kept[] =>
  valuesIn(vouchers).filter((values) => v.is(kept, values));

/** In the order of the page. */
export const sections = ['recentlyAwarded', 'expiring', 'current', 'used', 'expired'] as const;

const fewDays = 7;

export function sectionOf({ awardedOn, expiresOn, isUsed }: Kept, today: Day): (typeof sections)[number] {
  if (isUsed === 'Y') return 'used';
  const daysLeft = daysBetween(today, expiresOn);
  if (daysLeft < 0) return 'expired';
  if (daysLeft < fewDays) return 'expiring';
  return daysBetween(awardedOn, today) < fewDays ? 'recentlyAwarded' : 'current';
}

/** What can be done with something in the pocket. */
@Injectable({ providedIn: 'root' })
export class PocketChanges extends ApiBase {
  private readonly steps = inject(Steps);

  change(operation: 'delOffer' | 'useOffer', id: string, whereToLook: string): Plan {
    return this.steps.given({ id }).request((one) => this.request('rewardsPocket', operation, one), {
      whereToLook: { text: whereToLook },
    });
  }
}
