import { inject, Injectable } from '@angular/core';
import { addDays, type Day, daysBetween } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** By which the bank knows whom it expects. */
export interface ApplicationIds {
  readonly applicationId: string;
  readonly controlFlowId: string;
}

export interface Branch {
  readonly branchName: string;
  readonly branchAddress: string;
}

export interface Slot {
  /** By the clock of the branch, such as "12:30". */
  readonly time: string;
  /** He may have to wait for up to an hour. */
  readonly isPeak: boolean;
}

export interface Appointment extends Pick<Branch, 'branchName'>, Pick<Slot, 'time'> {
  readonly day: Day;
}

export interface Diary {
  readonly branchList: readonly Branch[];
  readonly slots: readonly Slot[];
  /** The one that he has already. */
  readonly appointment?: Appointment;
}

const group = 'tradelinkBookAppointment';

/** Where applicants whose phone can't check their identity show themselves and their papers. */
@Injectable({ providedIn: 'root' })
export class BranchAppointments extends ApiBase {
  private readonly steps = inject(Steps);

  getDiary({ applicationId, controlFlowId }: ApplicationIds) {
    return this.request<Diary>(group, 'getDiary', { controlFlowId }, { uriParam: [applicationId] });
  }

  /** The bank alone knows them. */
  getWorkingdayList(fromDate: Day, toDate: Day) {
    return this.request<{ readonly calenderDays: readonly Day[] }>(group, 'getWorkingdayList', {
      fromDate,
      toDate,
    });
  }

  booking(
    { applicationId, controlFlowId }: ApplicationIds,
    appointment: Appointment,
    text: string,
  ): Plan<object> {
    return this.steps.given({ controlFlowId, ...appointment }).request(
      (values) =>
        this.request<object>(group, 'bookAppointmentApplicationSubmission', values, {
          uriParam: [applicationId],
        }),
      { whereToLook: { text } },
    );
  }
}

/** The days between the first and the last on which nobody is there. */
export function closedDays(workingDays: readonly Day[]): Day[] {
  const [first = '', last = ''] = [workingDays[0], workingDays.at(-1)];
  return Array.from({ length: Math.max(0, daysBetween(first, last)) }, (_, count) =>
    addDays(first, count),
  ).filter((day) => !workingDays.includes(day));
}
