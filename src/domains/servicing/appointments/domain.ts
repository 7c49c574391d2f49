/*
 * Declares the addresses for booking a meeting and for the list of booked ones. Each asks for a
 * sign-on and loads its screen only when it is opened. The booking steps also pass through
 * `bookingRoad`, whose shared state must already hold what the earlier steps put there.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { isAboutSomething } from './appointment';
import { beginAnew, bookingRoad } from './road';

/** Customers meet whoever looks after them at the bank. */
export const appointments = defineDomain({
  name: 'appointments',
  routes: [
    {
      path: 'rmappointment',
      data: { link: 'RMAPPOINTMENT' },
      canActivate: [signedOn, bookingRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-time').then((screen) => screen.ChooseTime),
    },
    {
      path: 'rmappointment/topics',
      canActivate: [signedOn, bookingRoad.step(({ startTime, booking }) => startTime && !booking.isSpent)],
      // A spent booking fails the condition here and at the review, so neither step takes it up
      // again.
      loadComponent: () => import('./screens/choose-topics').then((screen) => screen.ChooseTopics),
    },
    {
      path: 'rmappointment/book',
      canActivate: [
        signedOn,
        bookingRoad.step(
          ({ office, startTime, topics, booking }) =>
            office && startTime && isAboutSomething(topics, office) && !booking.isSpent,
        ),
      ],
      // An office without topics passes with none chosen; otherwise at least one is needed.
      loadComponent: () => import('./screens/book').then((screen) => screen.RmAppointmentBookingComponent),
    },
    {
      path: 'rmappointment/booked',
      canActivate: [signedOn, bookingRoad.step(({ booking }) => booking.isDone)],
      loadComponent: () => import('./screens/booked').then((screen) => screen.AppointmentBooked),
    },
    {
      path: 'rmappointment/appointments',
      canActivate: [signedOn],
      // No step of the road is asked for, so the list opens without a booking under way.
      loadComponent: () => import('./screens/appointments').then((screen) => screen.Appointments),
    },
  ],
});
