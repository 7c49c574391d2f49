import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { addDays, type Day, daysBetween, readDay } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** By which the bank knows whom it expects. */
export interface Application {
  readonly applicationId: string;
  readonly controlFlowId: string;
  /** He doesn't bank here yet. */
  readonly NTBFlow: boolean;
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

interface Appointment extends Pick<Branch, 'branchName'>, Pick<Slot, 'time'> {
  readonly day: Day;
}

/** Branches see applicants every half hour. */
export const slots: readonly Slot[] = Array.from({ length: 15 }, (_, count) => {
  const minutes = 9.5 * 60 + count * 30;
  const hour = Math.floor(minutes / 60);
  const time = `${String(hour).padStart(2, '0')}:${String(minutes % 60).padStart(2, '0')}`;
  return { time, isPeak: hour === 12 || hour === 13 };
});

/** Where applicants whose phone can't check their identity show themselves and their papers. */
@Injectable({ providedIn: 'root' })
export class BranchAppointments extends ApiBase {
  private readonly steps = inject(Steps);

  /** The bank alone knows them. */
  getWorkingdayList(fromDate: Day, toDate: Day) {
    return this.call('tradelinkBookAppointment/getWorkingdayList', { body: { fromDate, toDate } }).pipe(
      map(({ calenderDays }) =>
        needed(calenderDays)
          .flatMap((told) => readDay(told) ?? [])
          .toSorted(),
      ),
    );
  }

  booking({ applicationId, controlFlowId }: Application, appointment: Appointment, text: string): Plan {
    return this.steps.given({ controlFlowId, ...appointment }).request(
      (body) =>
        this.call('tradelinkBookAppointment/bookAppointmentApplicationSubmission', {
          uri: [applicationId],
          body,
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
