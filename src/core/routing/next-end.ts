import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  type Router,
} from '@angular/router';
import { filter, take } from 'rxjs';

const ends = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

const { Redirect, SupersededByNewNavigation } = NavigationCancellationCode;

/** One way that gives way to another ends where that one does. */
const goesOn = (event: unknown) =>
  event instanceof NavigationCancel && (event.code === Redirect || event.code === SupersededByNewNavigation);

/** Tells once that a way to a screen is at its end, whether or not the screen has opened. */
export const nextEnd = (router: Router) =>
  router.events.pipe(
    filter((event) => ends.some((end) => event instanceof end) && !goesOn(event)),
    take(1),
  );
