import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { joined } from '#base/text';
import type { BondRecord } from './bond-records';
import { loadBondOrderTexts } from './bond-order-texts';

/** What the buyer of a bond gets, and on what that hangs. */
@Component({
  selector: 'bond-promise',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <small>{{ joined(' ', promise, bond.isPerpetual && texts.Txt_Perpetual) }}</small>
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
  protected readonly joined = joined;
  @Input({ required: true }) bond!: Pick<BondRecord, 'securitySubtype' | 'isPerpetual'>;
  /** The market's words for the two kinds of bonds. */
  @Input({ required: true }) withCoupons!: string;
  @Input({ required: true }) withoutCoupons!: string;

  protected get promise(): string {
    return this.bond.securitySubtype === 'ZERO_COUPON' ? this.withoutCoupons : this.withCoupons;
  }
}
