/*
 * Joins the month grid and the footer over the state of CalendarBase. Taps and footer events
 * change that state, and the outcome flows back down through the inputs.
 */
import { Component } from '@angular/core';
import type { Changes } from '../core/changes';
import { CalendarBase } from './calendar-base';
import { type Day, today } from '#base/days';
import { Footer } from './footer';
import { Months } from './months';
import { defaultRange, type Range } from './range';

/** A few months in which a day or a range is chosen. A range begins as today and the next working day. */
@Component({
  selector: 'lumora-uiux-v2-calendar, lumora-uiux-calendar',
  imports: [Footer, Months],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <calendar-months
        class="calendar-list"
        hook="lvq-attr-dtrng"
        [months]="months"
        [names]="names"
        [offer]="offer"
        [firstWeekday]="firstWeekday"
        [range]="range"
        (dayTapped)="choose($event)"
      />
      <calendar-footer [summary]="summary" (cancelled)="cancel()" (confirmed)="confirm()" />
    }
  `,
})
export class Calendar extends CalendarBase {
  /**
   * A field, not a getter, so that the grid gets the same array until an input changes.
   */
  protected months: readonly Day[] = [];

  protected override get firstChoice(): Range | undefined {
    // A readable preselected date wins; without one, a single-date calendar starts empty.
    return super.firstChoice ?? (this.enableSingleDatePicker ? undefined : defaultRange(today()));
  }

  protected override lvOnChanges(changes: Changes): void {
    // Has to come first: it sets `offer`, from which `allMonths` works.
    super.lvOnChanges(changes);
    this.months = this.allMonths();
  }

  protected cancel(): void {
    // Goes back to the first choice, or to nothing if either end of it isn't offered.
    this.range = this.ifOffered(this.firstChoice);
    this.turn = 'from';
    this.cancelDateRange.emit();
  }
}
