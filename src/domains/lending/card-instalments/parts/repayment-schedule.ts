import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { catchError, map, of, startWith, Subject, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService, type ScheduleOf } from '../epp-booking-service';
import type { ScheduleRow } from '../plans';
import { loadTexts } from '../texts';

interface View {
  readonly rows?: readonly ScheduleRow[];
  readonly hasFailed?: boolean;
}

/** When each instalment is due, and what of it is interest. */
@Component({
  selector: 'repayment-schedule',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="showTable" (resetContent)="closeTableEmitter.emit()">
        <h2>{{ texts.Hdr_Schedule }}</h2>
        @let view = view$ | async;
        @if (view?.hasFailed) {
          <notice-box kind="bad" [text]="texts.Err_Load" />
          <zorv-button [text]="texts.Btn_TryAgain" (onTapEmitter)="ngOnChanges()" />
        } @else if (view?.rows; as rows) {
          <ol tabindex="0" [attr.aria-label]="texts.Hdr_Schedule">
            @for (row of rows; track row.installmentNumber) {
              <li list-row>
                {{ bookings.getDDMMYYYY(row.installmentDate) }}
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
          <p class="shimmer" role="status">{{ texts.Txt_Loading }}</p>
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
  protected readonly bookings = inject(EppBookingService);
  private readonly utils = inject(AppUtils);
  private readonly asked = new Subject<void>();
  protected readonly texts$ = loadTexts('Schedule');
  protected readonly fillIn = fillIn;

  /** The newest question counts. */
  protected readonly view$ = this.asked.pipe(
    startWith(undefined),
    switchMap(() =>
      this.showTable
        ? this.bookings.getRepaymentSchedule(this.of).pipe(
            map((rows): View => ({ rows })),
            catchError(() => of<View>({ hasFailed: true })),
            startWith<View>({}),
          )
        : of<View>({}),
    ),
  );

  @Input() showTable = false;
  @Input({ required: true }) of!: ScheduleOf;
  @Input({ required: true }) currencyCode!: string;
  @Output() readonly closeTableEmitter = new EventEmitter<void>();

  ngOnChanges(): void {
    this.asked.next();
  }

  protected amount(amount: string): string {
    return this.utils.formatCurrencyHelper(this.currencyCode, amount);
  }
}
