import { Component, Input } from '@angular/core';
import { type DateInput, getDateString } from '#base/dates';

/** Of when the prices are on which a list of bonds stands. */
@Component({
  selector: 'price-time',
  template: `
    @if (at) {
      <small
        >{{ asOf }} {{ getDateString(at, 'HH:mm') }} {{ on }} {{ getDateString(at, 'D MMM YYYY') }}</small
      >
    }
  `,
  styles: `
    :host {
      color: var(--ink-soft);
    }
  `,
})
export class PriceTime {
  protected readonly getDateString = getDateString;
  @Input({ required: true }) at: DateInput | undefined;
  /** The words before the time, and between it and the day. */
  @Input({ required: true }) asOf!: string;
  @Input({ required: true }) on!: string;
}
