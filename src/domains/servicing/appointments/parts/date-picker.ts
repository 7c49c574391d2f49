import { Component, EventEmitter, Input, type OnInit, Output } from '@angular/core';
import { type Day, monthOf, monthsBetween, sunday } from '#base/days';
import { controls } from '#core/controls/controls';
import { Months } from '#lumora/primitives/calendar/months';
import type { Offer } from '#lumora/primitives/calendar/range';
import { offeredDays, type Office } from '../appointment';
import type { Texts } from '../texts';

/** A calendar of one month at a time. */
@Component({
  selector: 'app-rm-date-picker',
  imports: [controls, Months],
  template: `
    <div class="turn">
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="texts.Lbl_PreviousMonth"
        [disabled]="place === 0"
        (click)="turn(-1)"
      >
        <line-icon name="back" />
      </button>
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="texts.Lbl_NextMonth"
        [disabled]="place === months.length - 1"
        (click)="turn(1)"
      >
        <line-icon name="onward" />
      </button>
    </div>
    <calendar-months
      hook="lvq-attr-rm"
      [months]="[months[place]!]"
      [names]="{
        weekdays: texts.dayNames,
        months: texts.monthNames,
        spokenMonths: texts.monthNames,
      }"
      [offer]="offer"
      [firstWeekday]="firstWeekday"
      [range]="{ from: day, to: day }"
      (dayTapped)="selectedDate.emit($event)"
    />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .turn {
      position: absolute;
      z-index: 1;
      right: 0;
      display: flex;
    }

    .icon-button:disabled {
      opacity: 0.35;
    }
  `,
})
export class DatePicker implements OnInit {
  protected readonly firstWeekday = sunday;
  protected months: readonly Day[] = [];
  /** Of the month that shows. */
  protected place = 0;
  protected offer: Offer = {};
  @Input({ required: true }) office!: Office;
  @Input({ required: true }) day!: Day;
  @Input({ required: true }) texts!: Texts;
  @Output() readonly selectedDate = new EventEmitter<Day>();

  ngOnInit(): void {
    this.offer = offeredDays(this.office);
    this.months = monthsBetween(this.office.rangeMinDate, this.office.rangeMaxDate);
    this.place = Math.max(0, this.months.indexOf(monthOf(this.day)));
  }

  protected turn(count: number): void {
    this.place += count;
  }
}
