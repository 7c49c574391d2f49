import { inject, Injector, type NgZone } from '@angular/core';
import { AsyncSubject, Observable, of, share, throwError } from 'rxjs';
import { callPage } from '#bridge/core/page';
import type { globals, members } from '#bridge/operations';
import { LoggerService } from '#core/platform/loggers';

/** A row of the tables. It becomes a member of the service with the zone in which answers must arrive. */
export type Row<T> = (zone: NgZone) => T;

type Names<Table> = {
  [Name in keyof Table & string]: Table[Name] extends (...given: never) => unknown
    ? Name
    : `${Name}.${keyof Table[Name] & string}`;
}[keyof Table & string];

/** What the page has of the phone, by the path that leads there. */
type Entry = Names<typeof globals> | `nativePlugin.${Names<typeof members>}`;

type Operation<Given extends unknown[], Result> = Row<(...given: Given) => Result>;

/** Nothing comes back. What the phone can't do keeps no screen from going on: only the log tells of it. */
export const tell =
  <Given extends unknown[] = []>(entry: Entry): Operation<Given, void> =>
  () => {
    const injector = inject(Injector);
    return (...given) => {
      try {
        callPage(entry, ...given);
      } catch (error) {
        injector.get(LoggerService).error('tell()', entry, error);
      }
    };
  };

/** The same for callers that subscribe: the stream completes once the phone was told, or fails. */
export const told =
  <Given extends unknown[] = []>(entry: Entry): Operation<Given, Observable<void>> =>
  () =>
  (...given) => {
    try {
      callPage(entry, ...given);
      return of(undefined);
    } catch (error) {
      return throwError(() => error);
    }
  };

/**
 * The phone is asked at the call, once, whoever subscribes and when; each subscriber gets the answer. `ask`
 * puts the two callbacks where the entry expects them.
 */
const stream =
  <Given extends unknown[], Answer>(
    ask: (given: Given, succeed: (answer: Answer) => void, fail: (error: unknown) => void) => void,
  ): Operation<Given, Observable<Answer>> =>
  (zone) =>
  (...given) => {
    const stored = new AsyncSubject<Answer>();
    const succeed = (answer: Answer) =>
      zone.run(() => {
        stored.next(answer);
        stored.complete();
      });
    const fail = (error: unknown) => zone.run(() => stored.error(error));
    try {
      ask(given, succeed, fail);
    } catch (error) {
      fail(error);
    }
    return stored.asObservable();
  };

/** The entry takes one callback of (error, result) behind the data, as the members of `nativePlugin` do. */
export const member = <Answer = unknown, Given extends unknown[] = []>(entry: Entry) =>
  stream<Given, Answer>((given, succeed, fail) =>
    callPage(entry, ...given, (error: unknown, answer: Answer) =>
      error === null ? succeed(answer) : fail(error),
    ),
  );

/** The entry takes a success callback behind the data and mostly an error callback after it, as globals do. */
export const r47 = <Answer = unknown, Given extends unknown[] = []>(entry: Entry) =>
  stream<Given, Answer>((given, succeed, fail) => callPage(entry, ...given, succeed, fail));

/** The entry takes its two callbacks before the data. */
export const r47First = <Answer = unknown, Given extends unknown[] = []>(entry: Entry) =>
  stream<Given, Answer>((given, succeed, fail) => callPage(entry, succeed, fail, ...given));

/** What an operation's stream is made into for its callers: a promise, or a stream of what they want to read. */
export const via =
  <Given extends unknown[], Answer, Result>(
    operation: Operation<Given, Observable<Answer>>,
    convert: (answer: Observable<Answer>) => Result,
  ): Operation<Given, Result> =>
  (zone) =>
  (...given) =>
    convert(operation(zone)(...given));

/** The phone reports from the first subscriber's coming to the last one's leaving. */
export const repeated =
  (start: Entry, stop: Entry): Operation<[], Observable<void>> =>
  (zone) => {
    const reports = new Observable<void>((subscriber) => {
      callPage(start, (error: unknown) =>
        zone.run(() => (error === null ? subscriber.next() : subscriber.error(error))),
      );
      return () => callPage(stop);
    }).pipe(share());
    return () => reports;
  };
