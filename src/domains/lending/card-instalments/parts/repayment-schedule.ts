/*
 * Shows the instalments of a plan in a bottom sheet, each with its date, position, amount and
 * share of interest. A change of inputs makes the loader run again, and it asks the service for a
 * schedule only while the sheet is to be shown. Closing is merely reported: the parent owns
 * showTable and has to set it back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { EMPTY } from 'rxjs';
import { showDay } from '#base/days';
import type { BankAmount } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService, type ScheduleOf } from '../epp-booking-service';
import { loadTexts } from '../texts';

/** When each instalment is due, and what of it is interest. */
@Component({
  selector: 'repayment-schedule',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="showTable" (resetContent)="closeTableEmitter.emit()">
        <h2>{{ texts.Hdr_Schedule }}</h2>
        @if (schedule.value; as rows) {
          <ol tabindex="0" [attr.aria-label]="texts.Hdr_Schedule">
            @for (row of rows; track row.installmentNumber) {
              <li list-row>
                {{ showDay(row.installmentDate) }}
                <small>{{
                  fillIn(texts.Txt_Position, { number: row.installmentNumber, count: rows.length })
                }}</small>
                <span end>
                  <strong>{{ amount(row.installmentAmount) }}</strong>
                  <small>{{
                    fillIn(texts.Txt_Interest, { amount: amount(row.installmentInterestAmount) })
                  }}</small>
                </span>
              </li>
            }
          </ol>
        } @else {
          <loading-state [of]="schedule" [failure]="texts.Err_Load" />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    span {
      text-align: end;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class RepaymentSchedule implements OnChanges {
  private readonly bookings = inject(EppBookingService);
  protected readonly showDay = showDay;
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('Schedule');
  protected readonly fillIn = fillIn;

  /**
   * The inputs are read when the function runs, not when the field is set up. EMPTY for a closed
   * sheet spares the bank a request that nobody looks at.
   */
  protected readonly schedule = new Loading(() =>
    this.showTable ? this.bookings.getRepaymentSchedule(this.of) : EMPTY,
  );

  @Input() showTable = false;
  @Input({ required: true }) of!: ScheduleOf;
  @Input({ required: true }) currencyCode!: string;
  @Output() readonly closeTableEmitter = new EventEmitter<void>();

  /**
   * Runs for a change of any input, so a new currency code or a new plan loads the schedule again
   * while the sheet is open.
   */
  ngOnChanges(): void {
    this.schedule.again();
  }

  protected amount(amount: BankAmount): string {
    return this.utils.formatCurrencyHelper(this.currencyCode, amount);
  }
}
