import { inject } from '@angular/core';
import { map } from 'rxjs';
import { RewardsApi } from '#business/api/rewards-api';
import { showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Coupon, couponsIn, sectionOf, sections } from './coupons';
import { text } from './texts';

interface Pocket {
  readonly coupons?: readonly Coupon[];
  readonly chosen?: Coupon;
}

export class MyPocketFdm extends LumoraProviderBase {
  private readonly rewards = inject(RewardsApi);
  private readonly text = this.texts(text);
  private readonly pocket = this.flow((): Pocket => ({}));

  hasChosen = () => this.pocket.has('chosen');
  isEmpty = () => this.pocket.need('coupons').length === 0;

  getMyPocket() {
    return this.withLoader(this.rewards.getPromotion({ containerId: 'YOURVOUCHERS' })).pipe(
      map((vouchers) => {
        if (!vouchers) return 'error';
        this.pocket.begin({ coupons: couponsIn(vouchers) });
        return 'loaded';
      }),
    );
  }

  validCoupons = () => this.rows(sections.filter((section) => section !== 'expired'));
  expiredCoupons = () => this.rows(['expired']);

  choose({ payload: chosen }: Tap<Coupon>): void {
    this.pocket.set({ chosen });
  }

  couponDetails() {
    const { merchantName, offer, promoCode, expiresOn } = this.pocket.need('chosen');
    return [
      { title: this.text.Lbl_Merchant, value: merchantName },
      { title: this.text.Lbl_Offer, value: offer },
      { title: this.text.Lbl_Code, value: promoCode },
      { title: this.text.Lbl_Until, value: showDay(expiresOn, 'D MMMM') },
    ];
  }

  private rows(wanted: readonly (typeof sections)[number][]) {
    const coupons = this.pocket.need('coupons');
    return wanted.flatMap((section) =>
      coupons
        .filter((coupon) => sectionOf(coupon, today()) === section)
        .map((coupon, index) => ({
          sectionTitle: index === 0 ? this.text[`Lbl_${section}`] : undefined,
          title: coupon.offer,
          note: `${coupon.merchantName}. ${fillIn(this.text.Txt_Until, { day: showDay(coupon.expiresOn, 'D MMMM') })}`,
          payload: coupon,
        })),
    );
  }
}
