/*
 * Lets the customer choose what a meeting is about and whether it is held online or at the branch.
 * The choices are not kept in the component: toggle and selcetTab write them into the state of
 * bookingRoad, and the template reads them back from there. Continue stays disabled until
 * isAboutSomething accepts the chosen topics for this office, then goOn leads to the booking step.
 * Without an office in the state, or before the texts have arrived, nothing is rendered.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { BridgeService } from '#core/bridge/bridge-service';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { type Branch, isAboutSomething } from '../appointment';
import { bookingRoad, steps } from '../road';
import { tagAction, tagPage } from '../tags';
import { loadTexts } from '../texts';

/** What the meeting is about, and where it is. */
@Component({
  selector: 'choose-appointment-topics',
  imports: [AsyncPipe, ChoiceChips, controls],
  template: `
    @if (office && (texts$ | async); as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Topics" />
        <main class="page-body">
          @if (office.topics.length) {
            <h2>{{ texts.Lbl_Topics }}</h2>
            <choice-chips
              [label]="texts.Lbl_Topics"
              [values]="office.topics"
              [chosen]="state.topics"
              (choose)="toggle($event)"
            />
          }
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
          } @else if (office.branchDetails; as branch) {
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
            [disabled]="!isAboutSomething(state.topics, office)"
            (onTapEmitter)="goOn()"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class ChooseTopics {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly phone = inject(BridgeService);

  readonly texts$ = loadTexts();
  /**
   * A template reaches only members of its class, so the imported function is put on the
   * component.
   */
  readonly isAboutSomething = isAboutSomething;
  readonly state = bookingRoad.state;
  /**
   * Read once, when the screen is created, and after `state`, since fields are initialised from
   * top to bottom.
   */
  readonly office = this.state.office;

  constructor() {
    // Counted once for each time the screen is created, whether or not the texts have arrived.
    tagPage(this.analytics, 'SITE_CATALYST_STEP2');
  }

  toggle(topic: string): void {
    const { topics } = this.state;
    // Builds a new array each time, because the chips' input notices a new reference and not a
    // change inside the old one. With ['a', 'b'], 'a' leaves ['b'] and 'c' gives ['a', 'b', 'c'].
    this.state.topics = topics.includes(topic) ? topics.filter((one) => one !== topic) : [...topics, topic];
  }

  selcetTab(online: boolean): void {
    this.state.meetOnline = online;
  }

  /** From wherever the customer is. */
  showRouteInMap({ latitude, longitude }: Branch): void {
    // Without both coordinates the tap does nothing.
    if (latitude && longitude) this.phone.showRouteInMap(latitude, longitude, '', '');
  }

  /** The review takes the place of this step, so that no way back leads here from a meeting that is booked. */
  goOn(): void {
    tagAction(this.analytics, 'SITE_CATALYST_CHAT_ABOUT');
    this.animation.routingService('forward', '', steps.book, { replaceUrl: true });
  }
}
