import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { getDateString } from '#base/dates';
import { fillIn } from '#base/text';
import type { BondRecord } from '../../shared/bond-records';
import { loadTexts } from '../texts';

/** Of when the prices are on which a list of bonds stands. */
@Component({
  selector: 'price-time',
  imports: [AsyncPipe],
  template: `
    @if (bonds[0]?.askPriceTimestamp; as at) {
      @if (texts$ | async; as texts) {
        <small>{{
          fillIn(texts.Txt_LastUpdated, {
            time: getDateString(at, 'HH:mm'),
            day: getDateString(at, 'D MMM YYYY'),
          })
        }}</small>
      }
    }
  `,
  styles: `
    :host {
      color: var(--ink-soft);
    }
  `,
})
export class PriceTime {
  protected readonly texts$ = loadTexts('bondRows');
  protected readonly fillIn = fillIn;
  protected readonly getDateString = getDateString;
  @Input({ required: true }) bonds!: readonly BondRecord[];
}
