/*
 * Lets the customer choose a day and then one of its free times. The address says whom to meet;
 * the office loaded for that person gives the days, and each day chosen loads its own times. The
 * ids, the office and the start time are written into the booking road's state, where the later
 * steps and their guards read them. The day itself stays here, because the start time already
 * contains it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, tap } from 'rxjs';
import { type Day, showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { daysOf, type Office, showDate, showTime } from '../appointment';
import { DatePicker } from '../parts/date-picker';
import { bookingRoad, steps } from '../road';
import { RmAppointmentAppService } from '../rm-appointment-app-service';
import { tagPage } from '../tags';
import { loadTexts } from '../texts';

/**
 * Where the flag is missing the calendar shows.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The days stand beside each other, instead of in a calendar. */
    rmDatePickerHorizontal?: boolean;
  }
}

/** When the customer meets his relationship manager. */
@Component({
  selector: 'choose-appointment-time',
  imports: [AsyncPipe, ChoiceChips, controls, DatePicker],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_RMAppointment_Book" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (rmName; as name) {
            <p>{{ fillIn(texts.Txt_With, { name }) }}</p>
          }
          @if (office.value && day) {
            <div class="card">
              <button type="button" list-row icon="calendar" (click)="goTo(steps.appointments)">
                {{ texts.Btn_Appointments }}
              </button>
            </div>
            @if (rmDatePickerHorizontal) {
              <section>
                <h2>{{ texts.Txt_RMAppointment_TimeSlot }}</h2>
                <choice-chips
                  class="strip"
                  [label]="texts.Txt_RMAppointment_TimeSlot"
                  [values]="days"
                  [chosen]="[day]"
                  [show]="showShort"
                  (choose)="getRmbookingTimeSlot($event)"
                />
              </section>
            } @else {
              <card-section [title]="texts.Txt_RMAppointment_TimeSlot.toUpperCase()">
                <app-rm-date-picker
                  [office]="office.value"
                  [day]="day"
                  [texts]="texts"
                  (selectedDate)="getRmbookingTimeSlot($event)"
                />
              </card-section>
            }
            <section>
              <h2>{{ showDay(day, 'dddd, D MMMM') }} {{ texts.Txt_RMAppointment_TimeZone }}</h2>
              @if (slots.value?.length) {
                <choice-chips
                  [label]="showDay(day, 'dddd, D MMMM')"
                  [values]="slots.value!"
                  [chosen]="[state.startTime]"
                  [show]="showTime"
                  (choose)="state.startTime = $event"
                />
                <small>{{ texts.Txt_RMAppointment_TimeTaken }}</small>
              } @else if (slots.value) {
                <notice-box [text]="texts.Txt_NoTimes" />
              } @else {
                <loading-state
                  [of]="slots"
                  [failure]="texts.Txt_RMAppointment_Error1"
                  [retry]="texts.Btn_RMAppointment_Try_Again"
                />
              }
            </section>
          } @else if (office.value === null) {
            <notice-box [text]="state.rmSoeId.length ? texts.Txt_OtherManager : texts.Txt_NoManager" />
          } @else {
            <loading-state [of]="office" [failure]="texts.Err_Load" />
          }
        </main>
        @if (office.value) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Continue"
              [disabled]="!state.startTime"
              (onTapEmitter)="goTo(steps.chooseTopics)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    /* From edge to edge of the phone, however many days there are. */
    .strip {
      flex-wrap: nowrap;
      width: 0;
      min-width: calc(100% + 2 * var(--space-4));
      margin: calc(-1 * var(--space-1)) calc(-1 * var(--space-4));
      padding: var(--space-1) var(--space-4);
      overflow-x: auto;
      white-space: nowrap;
    }
  `,
})
export class ChooseTime {
  private readonly calls = inject(RmAppointmentAppService);
  private readonly animation = inject(AnimationService);
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts();
  readonly fillIn = fillIn;
  readonly showDay = showDay;
  readonly showTime = showTime;
  readonly showShort = (day: Day) => showDay(day, 'ddd D MMM');
  readonly rmDatePickerHorizontal =
    inject(AppStore).getGlobalConfig().functionsEligible.rmDatePickerHorizontal;
  readonly steps = steps;
  readonly state = bookingRoad.state;
  /**
   * Feeds the strip of days and supplies the first choice. The calendar works out its own days
   * from the office.
   */
  days: readonly Day[] = [];
  /**
   * Brings a returning customer back to his day: "2026-12-28T09:05:00+08:00" gives "2026-12-28".
   * Without a chosen time it stays undefined until the office has come.
   */
  day?: Day = this.state.startTime && showDate(this.state.startTime, 'YYYY-MM-DD');
  /**
   * Reads the day afresh on each run, so the same loader serves every day. Without a day it makes
   * no call. The chosen time is checked in `tap`, before the times are passed on, so a time that
   * is gone is dropped before the new chips show.
   */
  readonly slots = new Loading(() =>
    this.day
      ? this.calls.getTimeSlots(this.state.rmSoeId, this.day).pipe(tap((times) => this.keepFree(times)))
      : EMPTY,
  );
  readonly office: Loading<Office | null>;

  /**
   * The ids must be in the state before the office is loaded, because the call reads them from
   * there. That is why `office` is made here and not beside its declaration.
   */
  constructor() {
    // The parameter may be repeated, hold several ids with commas, or both: "a1,b2" and "c3"
    // become three ids, and empty parts fall out. No id at all means the customer's own manager,
    // and the notice for a missing office is chosen by the same test.
    this.state.rmSoeId = this.address.getAll('RMSOEID').flatMap((ids) => ids.split(',').filter(Boolean));
    this.office = new Loading(() =>
      this.calls.getOffice(this.state.rmSoeId, this.address.get('RMNAME') ?? '').pipe(
        tap((office) => {
          // Null becomes undefined here, and the guard of the review lets nobody through without
          // an office.
          this.state.office = office ?? undefined;
          this.days = office ? daysOf(office) : [];
          // Only for a customer without a day, or the time of one who returns would be lost. With
          // 1 to 5 January 2027 in range and the 1st disabled, the 4th is taken, as the 2nd and
          // 3rd are a weekend. If no day is left, the first of the range is used, because the
          // template shows nothing of the choice without one.
          if (office && !this.day) this.getRmbookingTimeSlot(this.days[0] ?? office.rangeMinDate);
        }),
      ),
    );
    tagPage(inject(AnalyticsEngine), 'SITE_CATALYST_START');
  }

  /** The name in the address is good until the bank has said who it is. */
  get rmName(): string | null | undefined {
    const { value } = this.office;
    // Undefined means that the office is not known yet, so the address speaks. Null means that
    // there is nobody to meet, and then no name shows, whatever the address says.
    return value === undefined ? this.address.get('RMNAME') : value?.rmDetails.rmName;
  }

  /**
   * The day is set before the times are loaded, since the loader reads it. The start time belongs
   * to the day before and is cleared, which disables the continue button until a new one is
   * chosen. A tap on the same day clears it as well.
   */
  getRmbookingTimeSlot(day: Day): void {
    this.day = day;
    this.state.startTime = undefined;
    this.slots.again();
  }

  goTo(step: string): void {
    this.animation.routingService('forward', '', step);
  }

  /** Somebody else may have taken his time since he chose it. */
  private keepFree(times: readonly string[]): void {
    // Times are compared as whole text, with date and offset, so the chosen one must stand in the
    // list exactly as the bank wrote it. With nothing chosen the state just stays undefined.
    if (!times.includes(this.state.startTime ?? '')) this.state.startTime = undefined;
  }
}
