/*
 * Shows a box with the day's `cutoffTime` filled into its text, once both that time and the texts
 * are there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import type { BondDealing } from '../../shared/bond-records';
import { loadTexts } from '../texts';

/** Until when orders are carried out today. Nothing where the market doesn't tell. */
@Component({
  selector: 'dealing-day',
  imports: [AsyncPipe, controls],
  template: `
    @if (day?.cutoffTime && (texts$ | async); as texts) {
      <notice-box [text]="fillIn(texts.Txt_CutOff, { time: day?.cutoffTime ?? '' })" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class DealingDay {
  /**
   * In the template `as texts` names the result of the whole `&&`, which is these texts and not
   * the time.
   */
  protected readonly texts$ = loadTexts('dealingDay');
  protected readonly fillIn = fillIn;
  @Input() day?: BondDealing;
}
