import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { joined } from '#base/text';
import { controls } from '#core/controls/controls';
import type { BondDealing } from './bond-records';
import { loadBondOrderTexts, type BondOrderTexts } from './bond-order-texts';
import { BondRules } from './bond-rules';

/** Until when orders are carried out today. Nothing where the market doesn't tell. */
@Component({
  selector: 'dealing-day',
  imports: [AsyncPipe, controls],
  template: `
    @if (isTold && (texts$ | async); as texts) {
      <notice-box [text]="cutoff(texts)" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class DealingDay {
  protected readonly texts$ = loadBondOrderTexts('eBondsBondsCategories_100');
  protected readonly isTold = inject(BondRules).all.ISSHOWCUTOFFTIME === true;
  /** Missing as long as nobody knows whether it is a day like others. */
  @Input() day?: BondDealing;

  protected cutoff(texts: BondOrderTexts['eBondsBondsCategories_100']): string {
    const time = this.day?.cutoffTime ?? texts.Txt_eBondsBondsCategories_Normal_Cutoff;
    const { Txt_eBondsBondsCategories_Cutoff_Time_body1: before } = texts;
    return time && joined(' ', before, time, texts.Txt_eBondsBondsCategories_Cutoff_Time_body2);
  }
}
