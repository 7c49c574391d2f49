import { Component, inject, Input } from '@angular/core';
import { joined } from '#base/text';
import { controls } from '#core/controls/controls';
import type { BondDealing } from './bond-records';
import { BondRules } from './bond-rules';

/** Until when orders are carried out today. Nothing where the market doesn't tell. */
@Component({
  selector: 'dealing-day',
  imports: [controls],
  template: `
    @if (isTold) {
      <notice-box [text]="cutoff" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class DealingDay {
  protected readonly isTold = inject(BondRules).all.ISSHOWCUTOFFTIME === true;
  /** Missing as long as nobody knows whether it is a day like others. */
  @Input() day?: BondDealing;
  /** On a day like others. */
  @Input({ required: true }) normal!: string;
  /** What stands around the time. */
  @Input({ required: true }) before!: string;
  @Input({ required: true }) after!: string;

  protected get cutoff(): string {
    const time = this.day?.cutoffTime ?? this.normal;
    return time && joined(' ', this.before, time, this.after);
  }
}
