/*
 * Lists the booked meetings and lets the customer cancel them one at a time. A tap on a card sets
 * `asked`, which opens the question; a yes sends the cancellation, and its outcome either marks
 * the card as cancelled or loads the list again. Everything here lives as long as the screen and
 * shares nothing with the booking road.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { screenSubmission } from '#core/step-up/submission';
import { type Appointment, showDate, showTime } from '../appointment';
import { MeetingFacts } from '../parts/meeting-facts';
import { RmAppointmentAppService } from '../rm-appointment-app-service';
import { tagAction, tagPage } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The meetings that are booked. Here the customer cancels one. */
@Component({
  selector: 'booked-appointments',
  imports: [AsyncPipe, controls, MeetingFacts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Btn_Appointments" />
        <main class="page-body">
          <notice-box kind="bad" [title]="refusal && texts.Err_NotCancelled" [text]="refusal" />
          @for (meeting of appointments.value; track meeting.appointmentId) {
            @if (cancelled.has(meeting.appointmentId)) {
              <div class="card gone" role="status">
                <strong>{{ texts.Txt_RMAppointment_CancellationConfirm }}</strong>
                @if (meeting.appointmentStartTime; as start) {
                  <span>{{ showDate(start, 'D MMM') }}, {{ showTime(start) }}</span>
                  <span>{{ showDate(start, 'dddd') }}</span>
                }
              </div>
            } @else {
              <div class="card">
                <meeting-facts [meeting]="meeting" [texts]="texts" />
                <button type="button" class="link" [disabled]="cancellation.isBusy" (click)="ask(meeting)">
                  {{ texts.Btn_Cancel }}
                </button>
              </div>
            }
          } @empty {
            @if (appointments.value) {
              <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
            } @else {
              <loading-state [of]="appointments" [failure]="texts.Err_Appointments" />
            }
          }
        </main>
        <question-sheet
          [status]="!!asked"
          [title]="texts.Hdr_Cancel"
          [text]="texts.Txt_Cancel"
          [yesText]="texts.Btn_CancelYes"
          [noText]="texts.Btn_CancelNo"
          (yes)="cancel(texts)"
          (no)="keep()"
        />
      </zorv-page>
    }
  `,
  styles: `
    .gone {
      display: grid;
      gap: var(--space-1);
      color: var(--ink-soft);
    }

    strong {
      text-transform: uppercase;
    }
  `,
})
export class Appointments {
  private readonly calls = inject(RmAppointmentAppService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);

  readonly texts$ = loadTexts();
  readonly showDate = showDate;
  readonly showTime = showTime;
  /**
   * An empty list and a missing one both end in the template's empty branch. There a value means
   * that nothing is booked, and no value means that the list is still loading or has failed.
   */
  readonly appointments = new Loading(() => this.calls.getAppointments());
  /**
   * One submission serves all the cards, so while it is busy every cancel link is disabled.
   */
  readonly cancellation = screenSubmission();
  /** They stay in sight until the customer leaves. */
  readonly cancelled = new Set<string>();
  /** The one that he is asked about. */
  asked?: Appointment;
  refusal = '';

  constructor() {
    tagPage(this.analytics, 'SITE_CATALYST_APPOINTMENTS');
  }

  /**
   * The last refusal goes first, or it would stand beside a question about another meeting.
   */
  ask(meeting: Appointment): void {
    tagAction(this.analytics, 'SITE_CATALYST_CANCEL_START');
    this.refusal = '';
    this.asked = meeting;
  }

  keep(): void {
    tagAction(this.analytics, 'SITE_CATALYST_CANCEL_NO');
    this.asked = undefined;
  }

  cancel(texts: Texts): void {
    // Kept in a constant because the field is cleared at once to close the sheet, while the
    // outcome comes later and still needs the id.
    const { asked } = this;
    this.asked = undefined;
    // Without a meeting in question nothing is tagged or sent.
    if (!asked) return;
    tagAction(this.analytics, 'SITE_CATALYST_CANCEL_YES');
    // Once the screen is gone its outcome is no longer listened to. The reference is passed in
    // because this runs outside an injection context.
    this.cancellation
      .send(this.calls.cancellation(asked, texts.Txt_WhereToLook))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((outcome) => {
        // The list is not loaded again here: the meeting stays in it, and its id in this set turns
        // the card into the notice.
        if (outcome.kind === 'done') this.cancelled.add(asked.appointmentId);
        // A refusal for which no reason is found still gets a general text, since an empty one
        // would show no notice.
        if (outcome.kind === 'refused')
          this.refusal = reasonIn(outcome.why, texts) ?? texts.Txt_RMAppointment_AssistanceError;
        // The list says what has become of it.
        if (outcome.kind !== 'done') this.appointments.again();
        // Made ready again after each outcome, so that the next meeting can be cancelled with the
        // same submission.
        this.cancellation.renew();
      });
  }
}
