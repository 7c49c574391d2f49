/*
 * Confirms the booked meeting with its day and time, then leads home or to the list of all
 * meetings. It asks the bank for nothing: the time comes from the booking road, which still holds
 * both the reply and the customer's choice.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { showDate, showTime } from '../appointment';
import { bookingRoad, steps } from '../road';
import { tagPage } from '../tags';
import { loadTexts } from '../texts';

/** The meeting is in the manager's diary. */
@Component({
  selector: 'appointment-booked',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Booked">
            <p>{{ showDate(startTime) }}, {{ showTime(startTime) }} {{ texts.Txt_RMAppointment_TimeZone }}</p>
          </result-message>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
          <button type="button" class="button button-quiet" (click)="showAll()">
            {{ texts.Btn_Appointments }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class AppointmentBooked {
  private readonly animation = inject(AnimationService);
  readonly wayBack = inject(WayBack);
  readonly texts$ = loadTexts();
  readonly home = home;
  readonly showDate = showDate;
  readonly showTime = showTime;
  private readonly state = bookingRoad.state;
  /**
   * The bank's own time comes first, and the chosen one serves when the reply names none. If 09:00
   * was chosen and the reply says 09:30, the screen shows 09:30. Fields are set in order, so
   * `state` has to stand above this one.
   */
  readonly startTime = this.state.booking.reply?.appointmentStartTime ?? this.state.startTime;

  constructor() {
    tagPage(inject(AnalyticsEngine), 'SITE_CATALYST_COMPLETE');
  }

  showAll(): void {
    // The list takes this screen's place in the history, so going back from it does not show the
    // confirmation again.
    this.animation.routingService('forward', '', steps.appointments, { replaceUrl: true });
  }
}
