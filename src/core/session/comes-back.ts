import { filter, fromEvent, type Observable } from 'rxjs';

/** Tells when the customer is in the app again: from the phone's settings, say, or hours later. */
export const comesBack = (): Observable<Event> =>
  fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible'));
