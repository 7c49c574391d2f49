import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Appointment, Office } from './appointment';

/** What the customer has decided about a meeting. */
interface Wishes {
  readonly startTime: string;
  readonly topics: readonly string[];
  readonly meetOnline: boolean;
}

/** The bank's word for it. */
export type Booked = Pick<Appointment, 'appointmentId' | 'appointmentStartTime'>;

/**
 * The diary of relationship managers. `rmSoeId` names whom the customer wants to meet, by any of his ids. Without one
 * it is whoever looks after the customer.
 */
@Injectable({ providedIn: 'root' })
export class RmAppointmentAppService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  /** Null: nobody looks after the customer, or not whom he wants to meet. */
  getOffice(rmSoeId: readonly string[]): Observable<Office | null> {
    return this.ask<Partial<Office>>('details', { rmSoeId }).pipe(
      map((office) => (office.rmDetails ? (office as Office) : null)),
    );
  }

  /** The times of that day that are free. */
  getTimeSlots(rmSoeId: readonly string[], date: Day): Observable<readonly string[]> {
    return this.ask<{ readonly timeSlots: readonly { readonly startTime: string }[] }>('timeSlots', {
      rmSoeId,
      date,
    }).pipe(map(({ timeSlots }) => timeSlots.map(({ startTime }) => startTime)));
  }

  /** Those to come, the next first. */
  getAppointments(): Observable<readonly Appointment[]> {
    return this.ask<{ readonly appointments: readonly Appointment[] }>('appointments').pipe(
      map(({ appointments }) => appointments),
    );
  }

  booking(rmSoeId: readonly string[], wishes: Wishes, whereToLook: string): Plan<Booked> {
    return this.change('book', { rmSoeId, ...wishes }, whereToLook);
  }

  cancellation({ appointmentId }: Appointment, whereToLook: string): Plan<Booked> {
    return this.change('cancel', { appointmentId }, whereToLook);
  }

  private change(operation: string, request: object, text: string): Plan<Booked> {
    return this.steps
      .given(request)
      .request((values) => this.bank.post<ServiceReply<Booked>>('rmAppointment', operation, values), {
        whereToLook: { text },
      });
  }

  private ask<Data>(operation: string, body = {}): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('rmAppointment', operation, body).pipe(map(rsData));
  }
}
