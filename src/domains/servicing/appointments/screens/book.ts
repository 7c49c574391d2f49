import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { BridgeService } from '#core/bridge/bridge-service';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { Appointment, Branch } from '../appointment';
import { ChoiceChips } from '../parts/chips';
import { MeetingFacts } from '../parts/meeting-facts';
import { bookingRoad, steps } from '../road';
import { RmAppointmentAppService } from '../rm-appointment-app-service';
import { tagAction, tagPage } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the meeting is about and where it is, then the last look at it. */
@Component({
  selector: 'rm-appointment-booking',
  imports: [AsyncPipe, ChoiceChips, controls, MeetingFacts],
  template: `
    @if (office && (texts$ | async); as texts) {
      @if (rmBookingReview) {
        <zorv-page>
          <page-header [title]="texts.Hdr_Review" [backLabel]="texts.Lbl_Back" (back)="review(false)" />
          <main class="page-body">
            <meeting-facts class="card" [meeting]="meeting" [texts]="texts" />
            <notice-box kind="bad" [title]="refusal && texts.Txt_RMAppointment_Error3" [text]="refusal" />
            @if (refusal) {
              <a class="button button-quiet" [href]="'tel:' + office.rmDetails.rmPhone">
                {{ fillIn(texts.Btn_RMAppointment_ContactRM, { name: office.rmDetails.rmName }) }}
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
        </zorv-page>
      } @else {
        <zorv-page>
          <page-header [title]="texts.Hdr_Topics" [backLabel]="texts.Lbl_Back" (back)="back()" />
          <main class="page-body">
            <h2>{{ texts.Lbl_Topics }}</h2>
            <choice-chips
              [label]="texts.Lbl_Topics"
              [values]="office.topics"
              [chosen]="state.topics"
              (choose)="toggle($event)"
            />
            <h2>{{ texts.Hdr_Where }}</h2>
            <zorv-button-toggle
              [attr.aria-label]="texts.Hdr_Where"
              [buttonList]="[
                { id: 'online', label: texts.Txt_RMAppointment_MeetOnline, selected: state.meetOnline },
                { id: 'branch', label: texts.Txt_RMAppointment_MeetInPerson, selected: !state.meetOnline },
              ]"
              (selectedOptionBtn)="selcetTab($event.id === 'online')"
            />
            @if (state.meetOnline) {
              <p>{{ texts.Txt_Online }}</p>
            } @else {
              @let branch = office.branchDetails;
              <div class="card">
                <button type="button" list-row icon="home" (click)="showRouteInMap(branch)">
                  {{ branch.branchName }}
                  <small>{{ branch.branchAddress }}</small>
                  <small>{{ texts.Lbl_Directions }}</small>
                </button>
              </div>
            }
          </main>
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Continue"
              [disabled]="!state.topics.length"
              (onTapEmitter)="review(true)"
            />
          </div>
        </zorv-page>
      }
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class RmAppointmentBookingComponent {
  private readonly calls = inject(RmAppointmentAppService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly phone = inject(BridgeService);

  readonly texts$ = loadTexts();
  readonly fillIn = fillIn;
  readonly state = bookingRoad.state;
  readonly office = this.state.office;
  /** False: the customer says what the meeting is about. */
  rmBookingReview = false;
  refusal = '';

  constructor() {
    tagPage(this.analytics, 'SITE_CATALYST_STEP2');
  }

  get meeting(): Omit<Appointment, 'appointmentId'> {
    const { office, startTime, topics, meetOnline } = this.state;
    return {
      relationshipManagerFullName: office!.rmDetails.rmName,
      appointmentStartTime: startTime,
      topics,
      meetOnline,
      branchDetails: office!.branchDetails,
    };
  }

  toggle(topic: string): void {
    const { topics } = this.state;
    this.state.topics = topics.includes(topic) ? topics.filter((one) => one !== topic) : [...topics, topic];
  }

  selcetTab(online: boolean): void {
    this.state.meetOnline = online;
  }

  /** From wherever the customer is. */
  showRouteInMap({ latitude, longitude }: Branch): void {
    this.phone.showRouteInMap(latitude, longitude, '', '');
  }

  review(isReady: boolean): void {
    if (isReady) tagAction(this.analytics, 'SITE_CATALYST_CHAT_ABOUT');
    this.rmBookingReview = isReady;
    this.refusal = '';
    scrollTo(0, 0);
  }

  book(texts: Texts): void {
    const { rmSoeId, startTime = '', topics, meetOnline, booking } = this.state;
    const wishes = { startTime, topics, meetOnline };
    this.refusal = '';
    booking.send(this.calls.booking(rmSoeId, wishes, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') return this.refuse(outcome.why, texts);
      if (outcome.kind === 'left') return;
      const next = outcome.kind === 'done' ? steps.booked : steps.appointments;
      this.animation.routingService('forward', '', next, { replaceUrl: true });
    });
  }

  back(): void {
    this.animation.routingService('backward', '', '');
  }

  private refuse({ customCode }: CallFailure, texts: Texts): void {
    const known: Readonly<Record<string, string>> = texts.Txt_Refusals;
    this.refusal = known[customCode] ?? texts.Txt_RMAppointment_AssistanceError;
    tagPage(this.analytics, 'SITE_CATALYST_ERROR');
  }
}
