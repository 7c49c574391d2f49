import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { addMonths, type Day, readDay, today } from '#base/days';
import { type Having, listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Appointment, type Office } from './appointment';

/** What the customer has decided about a meeting. */
interface Wishes {
  readonly startTime: string;
  readonly topics: readonly string[];
  readonly meetOnline: boolean;
}

/** The bank's word for it. */
export type Booked = Reply<'rmAppointment/book'>;

/**
 * The diary of relationship managers. `rmSoeId` names whom the customer wants to meet, by any of his ids. Without one
 * it is whoever looks after the customer.
 */
@Injectable({ providedIn: 'root' })
export class RmAppointmentAppService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /**
   * Null: nobody looks after the customer, or not whom he wants to meet. The name is whom he has asked for, unless the bank
   * says it.
   */
  getOffice(rmSoeId: readonly string[], name = ''): Observable<Office | null> {
    return this.bank
      .call('rmAppointment/details', { body: { rmSoeId } })
      .pipe(map((reply) => officeIn(reply, name)));
  }

  /** The times of that day that are free. Without a list nobody knows whether there are any. */
  getTimeSlots(rmSoeId: readonly string[], date: Day): Observable<readonly string[]> {
    return this.bank
      .call('rmAppointment/timeSlots', { body: { rmSoeId, date } })
      .pipe(map((reply) => listed('startTime', reply.timeSlots).map(({ startTime }) => startTime)));
  }

  /** Those to come, the next first. */
  getAppointments(): Observable<readonly Appointment[]> {
    return this.bank
      .call('rmAppointment/appointments')
      .pipe(map((reply) => listed('appointmentId', reply.appointments).map(appointmentIn)));
  }

  booking(rmSoeId: readonly string[], wishes: Wishes, text: string): Plan<Booked> {
    return this.steps
      .given({ rmSoeId, ...wishes })
      .request((body) => this.bank.call('rmAppointment/book', { body }), {
        whereToLook: { text },
      });
  }

  cancellation({ appointmentId }: Appointment, text: string): Plan<Booked> {
    return this.steps
      .given({ appointmentId })
      .request((body) => this.bank.call('rmAppointment/cancel', { body }), {
        whereToLook: { text },
      });
  }
}

function officeIn(told: Reply<'rmAppointment/details'>, name: string): Office | null {
  // Where there is something to say of a meeting, there is somebody to meet.
  if (Object.keys(told).length === 0) return null;
  const { rmDetails = {}, branchDetails, topics, rangeMinDate, rangeMaxDate, disableDates = [] } = told;
  const { rmName = name, rmPhone = '' } = rmDetails;
  // Where the bank names no days, its free times alone say when a meeting can be.
  const first = readDay(rangeMinDate) ?? today();
  return {
    rmDetails: { rmName, rmPhone },
    branchDetails,
    topics: listedOrNone('topic', topics).map(({ topic }) => topic),
    rangeMinDate: first,
    rangeMaxDate: readDay(rangeMaxDate) ?? addMonths(first, 12),
    disableDates: disableDates.flatMap((day) => readDay(day) ?? []),
  };
}

type Booking = Having<'appointmentId', EntryOf<Reply<'rmAppointment/appointments'>['appointments']>>;

const appointmentIn = ({
  relationshipManagerFullName = '',
  topics = [],
  ...meeting
}: Booking): Appointment => ({ ...meeting, relationshipManagerFullName, topics });
