import {
  NavigationCancel,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  type Router,
} from '@angular/router';
import { filter, take } from 'rxjs';

const ends = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/** Tells once that a way to a screen is at its end, whether or not the screen has opened. */
export const nextEnd = (router: Router) =>
  router.events.pipe(
    filter((event) => ends.some((end) => event instanceof end)),
    take(1),
  );
