import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { addDays, addMonths, type Day, dayNumberOf, monthOf, showDay, today } from '#base/days';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { daysWithoutPlans, firstDebitDay } from '../../shared/cash-plan';
import type { CalendarOptions } from '../../shared/calendar-options';
import type { FundDraft } from '../../shared/fund-draft';
import { withFirstDay } from '../../shared/fund-purchase';
import { RetailDatePickerComponent } from '../../shared/retail-date-picker';
import { loadTexts } from '../texts';

type Dates = Pick<FundDraft, 'monthlyStartDate' | 'monthlyEndDate'>;

/** When a savings plan buys first and last, chosen beside its amount. */
@Component({
  selector: 'plan-dates',
  imports: [AsyncPipe, controls, RetailDatePickerComponent],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row icon="calendar" (click)="openDateRange(false)">
          <small>{{ texts.Lbl_Start }}</small>
          {{ showDay(firstDay) }}
        </button>
        <button type="button" list-row icon="calendar" (click)="openDateRange(true)">
          <small>{{ texts.Lbl_End }}</small>
          {{ order.monthlyEndDate ? showDay(order.monthlyEndDate) : texts.Txt_EndDate_SelectDate }}
        </button>
      </div>
      @if (order.monthlyEndDate) {
        <button type="button" class="link" (click)="changed.emit({ monthlyEndDate: undefined })">
          {{ texts.Btn_NoEnd }}
        </button>
      }
      <retail-date-picker
        [title]="isEnd ? texts.Lbl_End : texts.Lbl_Start"
        [visible]="isPicking"
        [options]="days"
        (selectedDate)="selectedDate($event)"
        (close)="isPicking = false"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PlanDates {
  private readonly needsTime = inject(CommonService).getFeatureRuleByKey('isRSPT2EnhancementEnabled');
  protected readonly texts$ = loadTexts('planDates');
  protected readonly showDay = showDay;
  protected isPicking = false;
  /** Which day the calendar is for. */
  protected isEnd = false;
  /** The calendar goes by the record, so it stays the same while it is open. */
  protected days: CalendarOptions = { rangeMinDate: today(), rangeMaxDate: today() };

  @Input({ required: true }) order!: Dates;
  /** When the plan begins if the customer chooses no day. */
  @Input({ required: true }) usualDay!: Day;
  @Output() readonly changed = new EventEmitter<Dates>();

  protected get firstDay(): Day {
    return this.order.monthlyStartDate ?? this.usualDay;
  }

  protected openDateRange(isEnd: boolean): void {
    this.isEnd = isEnd;
    this.days = isEnd ? this.endDays() : this.startDays();
    this.isPicking = true;
  }

  /** A plan that would end before it begins goes on until the customer stops it. */
  protected selectedDate(day: Day): void {
    this.isPicking = false;
    if (!this.isEnd) this.changed.emit(withFirstDay(this.order, day));
    else this.changed.emit({ monthlyEndDate: day > this.firstDay ? day : undefined });
  }

  private startDays(): CalendarOptions {
    const [rangeMinDate, rangeMaxDate] = [firstDebitDay(this.needsTime), addDays(today(), 366)];
    return {
      rangeMinDate,
      rangeMaxDate,
      disableDates: daysWithoutPlans(rangeMinDate, rangeMaxDate),
      dateSelected: this.firstDay,
    };
  }

  private endDays(): CalendarOptions {
    const day = firstDebitDay(this.needsTime);
    // Where the next month lacks that day, it is one of the month after.
    const first = addDays(addMonths(monthOf(day), 1), dayNumberOf(day) - 1);
    return {
      rangeMinDate: first,
      rangeMaxDate: addMonths(first, 240),
      dateSelected: this.order.monthlyEndDate,
    };
  }
}
