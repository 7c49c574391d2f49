/*
 * Shows a meeting as a heading with rows for time, place and topics, and leaves out a row when
 * there is nothing to put in it. The review before booking and the list of booked meetings both
 * use it, so that a meeting looks the same in either.
 */
import { Component, inject, Input } from '@angular/core';
import { fillInName, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { type Appointment, showDate, showTime } from '../appointment';
import type { Texts } from '../texts';

/**
 * Adds the flag to the shared interface by declaration merging. This is for the type only; the
 * value comes with the global configuration.
 */
declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Online meetings are held on the bank's live video channel. */
    isTalvaneEnable?: boolean;
  }
}

/** With whom a meeting is, when, where and what about. */
@Component({
  selector: 'meeting-facts',
  imports: [controls],
  template: `
    @let online = meeting.meetOnline;
    <h2>
      {{
        fillInName(online ? texts.Txt_RMAppointment_VirtualMeeting : texts.Txt_RMAppointment_BranchMeeting, {
          name: meeting.relationshipManagerFullName || texts.Txt_Manager,
        })
      }}
    </h2>
    @if (online && isTalvaneEnable) {
      <p>{{ texts.Txt_Talvane }}</p>
    }
    @if (meeting.appointmentStartTime; as start) {
      <zorv-label-value
        [labelValue]="texts.Lbl_When"
        [contentValue]="showDate(start) + ', ' + showTime(start)"
      />
    }
    @if (online === false && meeting.branchDetails; as branch) {
      <zorv-label-value
        [labelValue]="texts.Lbl_Where"
        [contentValue]="joined(', ', branch.branchName, branch.branchAddress)"
      />
    }
    @if (meeting.topics.length) {
      <zorv-label-value [labelValue]="texts.Lbl_About" [contentValue]="meeting.topics.join(', ')" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    h2:not(:last-child) {
      padding-bottom: var(--space-3);
    }

    p {
      margin-block: calc(-1 * var(--space-2)) var(--space-3);
      color: var(--ink-soft);
    }
  `,
})
export class MeetingFacts {
  protected readonly isTalvaneEnable = inject(AppStore).getGlobalConfig().functionsEligible.isTalvaneEnable;
  protected readonly fillInName = fillInName;
  protected readonly joined = joined;
  protected readonly showDate = showDate;
  protected readonly showTime = showTime;
  /**
   * `meetOnline` has three cases. True gives the online heading, false the branch heading with its
   * address, and undefined the branch heading without an address, because only a plain false shows
   * the place. The id is left out since a meeting under review has none yet.
   */
  @Input({ required: true }) meeting!: Omit<Appointment, 'appointmentId'>;
  @Input({ required: true }) texts!: Texts;
}
