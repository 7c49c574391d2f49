import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { joined } from '#base/text';
import type { BondRecord } from './bond-records';
import { type BondOrderTexts, loadBondOrderTexts } from './bond-order-texts';

/** What the buyer of a bond gets, and on what that hangs. */
@Component({
  selector: 'bond-promise',
  imports: [AsyncPipe],
  template: `
    @let texts = texts$ | async;
    @let own = own$ | async;
    @if (texts && own) {
      <small>{{ bond.isPerpetual ? own.Txt_Perpetual : promiseIn(texts) }}</small>
    }
  `,
  styles: `
    :host {
      color: var(--ink-soft);
    }
  `,
})
export class BondPromise {
  protected readonly texts$ = loadBondOrderTexts('eBondsBuyReviewConfirm_100');
  protected readonly own$ = loadBondOrderTexts('promise');
  @Input({ required: true }) bond!: Pick<BondRecord, 'securitySubtype' | 'isPerpetual'>;

  protected promiseIn(texts: BondOrderTexts['eBondsBuyReviewConfirm_100']): string {
    return this.bond.securitySubtype === 'ZERO_COUPON'
      ? texts.Lbl_eBondsBuy_ReviewConfirm_Disc_ZeroCoupon
      : joined(' ', texts.Txt_eBondsBuy_ReviewConfirm_Disc, texts.Lbl_eBondsBuy_ReviewConfirm_Disc);
  }
}
