/*
 * Shows the meeting as chosen and sends it to the bank. What it shows and sends comes from the
 * booking road's state, filled by the earlier steps. The outcome decides the way on: a refusal
 * keeps the customer here with a message, while the others lead to another screen or do nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { Appointment, Office } from '../appointment';
import { MeetingFacts } from '../parts/meeting-facts';
import { bookingRoad, steps } from '../road';
import { RmAppointmentAppService } from '../rm-appointment-app-service';
import { tagPage } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The last look at the meeting before it is booked. */
@Component({
  selector: 'rm-appointment-booking',
  imports: [AsyncPipe, controls, MeetingFacts],
  template: `
    @if (office && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="back()" />
        <main class="page-body">
          <div class="card"><meeting-facts [meeting]="meetingAt(office)" [texts]="texts" /></div>
          <notice-box kind="bad" [title]="refusal && texts.Txt_RMAppointment_Error3" [text]="refusal" />
          @if (refusal && office.rmDetails.rmPhone) {
            <a class="button button-quiet" [href]="'tel:' + office.rmDetails.rmPhone.replaceAll(' ', '')">
              {{
                fillInName(texts.Btn_RMAppointment_ContactRM, {
                  name: office.rmDetails.rmName || texts.Txt_Manager,
                })
              }}
            </a>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Book"
            [spinnerBtn]="state.booking.isBusy"
            (onTapEmitter)="book(texts)"
          />
        </div>
        <question-sheet
          [status]="rmErrorPopup"
          [title]="texts.RmAppointment_Generic.title"
          [text]="texts.RmAppointment_Generic.genericError"
          [noText]="texts.RmAppointment_Generic.Btn_OK"
          (no)="rmErrorPopup = false"
        />
      </zorv-page>
    }
  `,
})
export class RmAppointmentBookingComponent {
  private readonly calls = inject(RmAppointmentAppService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);

  readonly texts$ = loadTexts('RmAppointment_700');
  readonly fillInName = fillInName;
  readonly state = bookingRoad.state;
  /**
   * Read once, when the screen is made. Without an office the template shows nothing at all.
   */
  readonly office = this.state.office;
  refusal = '';
  /** The bank has given no reason. */
  rmErrorPopup = false;

  /**
   * Gives what has been chosen the shape of a booked meeting, so that the same component can show
   * both. The branch goes along for online meetings too; the component leaves it out there.
   */
  meetingAt({ rmDetails, branchDetails }: Office): Omit<Appointment, 'appointmentId'> {
    const { startTime, topics, meetOnline } = this.state;
    return {
      relationshipManagerFullName: rmDetails.rmName,
      appointmentStartTime: startTime,
      topics,
      meetOnline,
      branchDetails,
    };
  }

  book(texts: Texts): void {
    // The route lets nobody in without a start time, so the empty default only satisfies the type.
    const { rmSoeId, startTime = '', topics, meetOnline, booking } = this.state;
    const wishes = { startTime, topics, meetOnline };
    this.refusal = '';
    // The submission belongs to the road and not to this screen, which is how the next screen can
    // still read the bank's reply from it.
    booking.send(this.calls.booking(rmSoeId, wishes, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        const reason = reasonIn(outcome.why, texts);
        this.refusal = reason ?? texts.Txt_RMAppointment_AssistanceError;
        // Without a known reason the customer gets both the general text in the page and the
        // sheet. Closing the sheet leaves the text and the telephone link in place.
        this.rmErrorPopup = reason === undefined;
        return tagPage(this.analytics, 'SITE_CATALYST_ERROR');
      }
      if (outcome.kind === 'left') return;
      // An outcome that is neither done, refused nor left leads to the list of meetings, where the
      // customer can see whether this one is there.
      const next = outcome.kind === 'done' ? steps.booked : steps.appointments;
      // Replaces the review in the history, so the browser's back button does not return to a
      // booking already sent.
      this.animation.routingService('forward', '', next, { replaceUrl: true });
    });
  }

  back(): void {
    this.animation.routingService('backward', '', steps.chooseTopics, { replaceUrl: true });
  }
}
