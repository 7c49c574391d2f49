/** What the bank says of a coupon, and which part of the pocket it is in. */
import * as v from 'valibot';
import { type Promotions, valuesIn } from '#business/api/rewards-api';
import { type Day, daysBetween } from '#base/days';

const coupon = v.object({
  merchantName: v.string(),
  offer: v.string(),
  promoCode: v.string(),
  awardedOn: v.string(),
  /** The last day on which it counts. */
  expiresOn: v.string(),
});

export type Coupon = v.InferOutput<typeof coupon>;

export const couponsIn = (vouchers: Promotions): readonly Coupon[] =>
  valuesIn(vouchers).filter((values) => v.is(coupon, values));

/** In the order of the page. */
export const sections = ['recentlyAwarded', 'expiring', 'current', 'expired'] as const;

const fewDays = 7;

export function sectionOf({ awardedOn, expiresOn }: Coupon, today: Day): (typeof sections)[number] {
  const daysLeft = daysBetween(today, expiresOn);
  if (daysLeft < 0) return 'expired';
  if (daysLeft < fewDays) return 'expiring';
  return daysBetween(awardedOn, today) < fewDays ? 'recentlyAwarded' : 'current';
}
