import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { BondRecord } from './bond-records';
import { loadBondOrderTexts } from './bond-order-texts';

/** What the buyer of a bond gets, and on what that hangs. */
@Component({
  selector: 'bond-promise',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <small>{{ texts[kind] }}</small>
    }
  `,
  styles: `
    :host {
      color: var(--ink-soft);
    }
  `,
})
export class BondPromise {
  protected readonly texts$ = loadBondOrderTexts('promise');
  @Input({ required: true }) bond!: Pick<BondRecord, 'securitySubtype' | 'isPerpetual'>;

  protected get kind(): 'Txt_Coupons' | 'Txt_ZeroCoupon' | 'Txt_Perpetual' {
    if (this.bond.isPerpetual) return 'Txt_Perpetual';
    return this.bond.securitySubtype === 'ZERO_COUPON' ? 'Txt_ZeroCoupon' : 'Txt_Coupons';
  }
}
