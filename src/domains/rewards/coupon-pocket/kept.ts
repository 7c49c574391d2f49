/** What the bank says of a coupon or a voucher, in which part of the pocket it is, and what becomes of it. */
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import * as v from 'valibot';
import { ApiBase } from '#business/api/api-base';
import { type Promotions, valuesIn } from '#business/api/rewards-api';
import { type Day, daysBetween, readDay } from '#base/days';
import { isSet } from '#base/told';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

const day = v.optional(
  v.pipe(
    v.string(),
    v.transform((told) => readDay(told)),
  ),
);

/** Whatever the bank leaves out of it, what the customer has stays in his pocket. */
const kept = v.object({
  /** Without one, the customer can still show its code. */
  id: v.optional(v.string(), ''),
  /** A coupon is a gift of the shop, a voucher is bought with points. Missing where the bank doesn't say which it is. */
  kind: v.fallback(v.optional(v.picklist(['Coupon', 'Voucher'])), undefined),
  merchantName: v.optional(v.string(), ''),
  /** The kind of shop, as the customer reads it. */
  category: v.optional(v.string(), ''),
  offer: v.optional(v.string(), ''),
  terms: v.optional(v.string(), ''),
  promoCode: v.optional(v.string(), ''),
  awardedOn: day,
  /** The last day on which it counts. */
  expiresOn: day,
  /** In the bank's own word. */
  isUsed: v.optional(v.string()),
});

export type Kept = v.InferOutput<typeof kept>;
export type Kind = NonNullable<Kept['kind']>;

/** Without any word on what it is, an entry is none. */
export const keptIn = (vouchers: Promotions): readonly Kept[] =>
  valuesIn(vouchers).flatMap((values) => {
    const { success, output } = v.safeParse(kept, values);
    return success && (output.offer || output.promoCode || output.merchantName) ? [output] : [];
  });

/** A carousel without its entries says nothing of what he has, and neither do entries that nobody can use. */
export const isTold = (vouchers: Promotions): boolean => {
  const { carousels } = vouchers;
  const isListed = carousels?.length === 0 || carousels?.some(({ carouselItems }) => carouselItems) === true;
  return isListed && (keptIn(vouchers).length > 0 || valuesIn(vouchers).length === 0);
};

/** Of which nobody knows the kind stands among coupons and among vouchers. */
export const ofKind = (kind: Kind, all: readonly Kept[]): readonly (Kept & { readonly kind: Kind })[] =>
  all.flatMap((one) => ((one.kind ?? kind) === kind ? [{ ...one, kind }] : []));

/** In the order of the page. */
const sections = ['recentlyAwarded', 'expiring', 'current', 'used', 'expired'] as const;
export type Section = (typeof sections)[number];

export const isOver = (section: Section): boolean => section === 'used' || section === 'expired';

const fewDays = 7;

export function sectionOf({ awardedOn, expiresOn, isUsed }: Kept, today: Day): Section {
  if (isSet(isUsed)) return 'used';
  const daysLeft = expiresOn ? daysBetween(today, expiresOn) : Infinity;
  if (daysLeft < 0) return 'expired';
  if (daysLeft < fewDays) return 'expiring';
  return awardedOn && daysBetween(awardedOn, today) < fewDays ? 'recentlyAwarded' : 'current';
}

/** What has no end comes last. */
const endOf = ({ expiresOn = '9999' }: Kept): Day => expiresOn;

/** In the order of the sheet. The bank names what came last first. */
const orders = {
  Latest: () => 0,
  EndingSoon: (one: Kept, other: Kept) => endOf(one).localeCompare(endOf(other)),
  Merchant: (one: Kept, other: Kept) => one.merchantName.localeCompare(other.merchantName),
};

export type SortingRule = keyof typeof orders;
export const sortingRules = Object.keys(orders) as SortingRule[];

/** Section by section. In an order of the customer's own, all that he can use stands together. */
export function sorted<One extends Kept>(
  kept: readonly One[],
  rule: SortingRule,
  today: Day,
): readonly { readonly section: Section; readonly one: One }[] {
  const placed = kept.toSorted(orders[rule]).map((one) => {
    const section = sectionOf(one, today);
    return { section: rule === 'Latest' || isOver(section) ? section : 'current', one };
  });
  return sections.flatMap((section) => placed.filter((one) => one.section === section));
}

/** What the bank has in the pocket, and does with it. */
@Injectable({ providedIn: 'root' })
export class CouponPocket extends ApiBase {
  private readonly steps = inject(Steps);

  /** Whoever buys a voucher elsewhere drops what is kept here. */
  getPromotion({ containerId }: { readonly containerId: 'YOURVOUCHERS' }): Observable<Promotions | null> {
    return this.once(`promotions:${containerId}`, () =>
      this.call('rewardsMarketing/rewardsPromotions', { body: { containerId } }),
    );
  }

  change(operation: 'delOffer' | 'useOffer', id: string, whereToLook: string): Plan {
    return this.steps.given({ id }).request((body) => this.call(`rewardsPocket/${operation}`, { body }), {
      whereToLook: { text: whereToLook },
    });
  }
}
