import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addMonths, type Day, readDay, today } from '#base/days';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { MarketDays } from '#core/market/market-days';
import { loadTexts } from './texts';

/**
 * When a payment is made: today, or on a later day of the next twelve months. An iPhone has a calendar for it that keeps
 * to the days on offer, which the web view's own doesn't.
 */
@Component({
  selector: 'pay-date',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (isOnIPhone) {
        <list-field
          [label]="label || texts.Lbl_Date"
          [chosen]="{ label: days.showDay(day) }"
          [errorText]="error"
          (elsewhere)="pick()"
        />
      } @else {
        <date-field
          [label]="label || texts.Lbl_Date"
          [first]="first"
          [last]="last"
          [day]="day"
          [errorText]="error"
          (dayChange)="change($event)"
        />
      }
    }
  `,
})
export class PayDate {
  private readonly phone = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly days = inject(MarketDays);
  protected readonly isOnIPhone = this.phone.nativeValues.platformId === 'ios';
  protected readonly texts$ = loadTexts('PaymentFields');
  @Input({ required: true }) day!: Day;
  @Input() label = '';
  @Input() first = today();
  @Input() last = addMonths(today(), 12);
  @Input() error = '';
  /** What the buttons of the phone's calendar say, if the page has words for them. */
  @Input() words?: { readonly Lbl_PayBillDateDone: string; readonly Lbl_PayBillDateCancel: string };
  @Output() readonly dayChange = new EventEmitter<Day>();

  /** There always is one. */
  protected change(day: Day | undefined): void {
    if (day) this.dayChange.emit(day);
  }

  protected pick(): void {
    this.phone
      .getR47DatePickerWithDate({
        date: this.day,
        mode: 'date',
        minDate: this.first,
        maxDate: this.last,
        locale: this.common.getCurrentLocale(),
        doneButtonLabel: this.words?.Lbl_PayBillDateDone,
        cancelButtonLabel: this.words?.Lbl_PayBillDateCancel,
      })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((chosen) => this.change(readDay(chosen)));
  }
}
