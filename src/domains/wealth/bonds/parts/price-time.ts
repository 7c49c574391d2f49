import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { type DateInput, getDateString } from '#base/dates';
import { loadTexts } from '../texts';

/** Of when the prices are on which a list of bonds stands. */
@Component({
  selector: 'price-time',
  imports: [AsyncPipe],
  template: `
    @if (at) {
      @if (texts$ | async; as texts) {
        <small
          >{{ texts.Txt_eBondsWatchlist_LastUpdated }} {{ getDateString(at, 'HH:mm') }}
          {{ texts.Txt_eBondsWatchlist_On }} {{ getDateString(at, 'D MMM YYYY') }}</small
        >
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
  protected readonly texts$ = loadTexts('eBondsWatchlist_100');
  protected readonly getDateString = getDateString;
  @Input({ required: true }) at: DateInput | undefined;
}
