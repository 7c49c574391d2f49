/** Which part of the pocket a coupon is in. */
import { type Day, daysBetween } from '#base/days';

export interface Coupon {
  readonly couponId: string;
  readonly merchantName: string;
  readonly offer: string;
  readonly promoCode: string;
  readonly awardedOn: Day;
  /** The last day on which it counts. */
  readonly expiresOn: Day;
}

/** In the order of the page. */
export const sections = ['recentlyAwarded', 'expiring', 'current', 'expired'] as const;

const fewDays = 7;

export function sectionOf({ awardedOn, expiresOn }: Coupon, today: Day): (typeof sections)[number] {
  const daysLeft = daysBetween(today, expiresOn);
  if (daysLeft < 0) return 'expired';
  if (daysLeft < fewDays) return 'expiring';
  return daysBetween(awardedOn, today) < fewDays ? 'recentlyAwarded' : 'current';
}
