import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Office } from './appointment';
import { bookAppointment } from './public';
import type { Booked } from './rm-appointment-app-service';

/** What the customer does at each address. */
export const steps = {
  chooseTime: bookAppointment,
  chooseTopics: `${bookAppointment}/topics`,
  book: `${bookAppointment}/book`,
  booked: `${bookAppointment}/booked`,
  appointments: `${bookAppointment}/appointments`,
} as const;

interface Meeting {
  /** Whom he wants to meet. */
  rmSoeId: readonly string[];
  office?: Office;
  startTime?: string;
  topics: readonly string[];
  meetOnline: boolean;
  readonly booking: Submission<Booked>;
}

/** From the choice of a time to the meeting that is booked. */
export const bookingRoad = new Road(
  (scope): Meeting => ({ rmSoeId: [], topics: [], meetOnline: true, booking: new Submission(scope) }),
  steps.chooseTime,
  // Whoever looks at his other meetings comes back to the time that he has chosen.
  [`/${steps.appointments}`],
);

/** Who comes back from a meeting that is booked begins another. */
export const beginAnew: CanActivateFn = () => {
  if (bookingRoad.state.booking.isSpent) bookingRoad.end();
  return true;
};
