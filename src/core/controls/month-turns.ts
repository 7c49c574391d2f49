import { Component, EventEmitter, Input, Output } from '@angular/core';
import { addMonths, type Day } from '#base/days';
import { LineIcon } from './line-icon';

/** The ways to the months beside the one that shows, on the line of its name. */
@Component({
  selector: 'month-turns',
  imports: [LineIcon],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="previous"
      [disabled]="month === earliest"
      (click)="turned.emit(addMonths(month, -1))"
    >
      <line-icon name="back" />
    </button>
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="next"
      [disabled]="month === latest"
      (click)="turned.emit(addMonths(month, 1))"
    >
      <line-icon name="onward" />
    </button>
  `,
  styles: `
    :host {
      position: var(--over);
      z-index: 1;
      top: 0;
      right: 0;
      display: flex;
      justify-content: flex-end;
    }

    :disabled {
      opacity: 0.35;
    }
  `,
})
export class MonthTurns {
  protected readonly addMonths = addMonths;

  @Input({ required: true }) month!: Day;
  /** There is no way beyond these months. */
  @Input() earliest?: Day;
  @Input() latest?: Day;
  /** What the two ways are called. */
  @Input({ required: true }) previous?: string;
  @Input({ required: true }) next?: string;
  /** To this month. */
  @Output() readonly turned = new EventEmitter<Day>();
}
