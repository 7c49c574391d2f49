import { inject, Injector, type NgZone } from '@angular/core';
import { AsyncSubject, Observable, of, throwError, timeout } from 'rxjs';
import { session } from '#base/session';
import { callPage } from '#bridge/core/page';
import type { Callback, ResultCallback } from '#bridge/core/plugin';
import { LoggerService } from '#core/analytics/loggers';
import { during } from '#core/session/during';
import type { Entry, Taken } from './entry';

/** A row of the tables. It becomes a member of the service with the zone in which answers must arrive. */
export type Row<T> = (zone: NgZone) => T;

type Operation<Given extends unknown[], Result> = Row<(...given: Given) => Result>;

/** Nothing comes back. What the phone can't do keeps no screen from going on: only the log tells of it. */
export const tell =
  <Path extends Entry>(entry: Path): Operation<Taken<Path>, void> =>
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

/** For callers that subscribe: the stream completes once the phone was told, or fails. */
export const attempt =
  <Path extends Entry>(entry: Path): Operation<Taken<Path>, Observable<void>> =>
  () =>
  (...given) => {
    try {
      callPage(entry, ...given);
      return of(undefined);
    } catch (error) {
      return throwError(() => error);
    }
  };

type Stream<Given extends unknown[], Answer> = Operation<Given, Observable<Answer>>;

/**
 * The phone is asked at the call, once, whoever subscribes and when; each subscriber gets the answer, unless the
 * session has ended meanwhile. `ask` puts the two callbacks where the entry expects them.
 */
const stream =
  (
    ask: (given: unknown[], succeed: (answer: unknown) => void, fail: (error: unknown) => void) => void,
  ): Stream<unknown[], unknown> =>
  (zone) =>
  (...given) => {
    const { scope } = session;
    const stored = new AsyncSubject<unknown>();
    const succeed = (answer: unknown) =>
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
    return stored.pipe(during(scope));
  };

/** The entry takes one callback of (error, result) behind the data, as the members of `nativePlugin` do. */
export function member<Path extends Entry>(
  entry: Path,
): Taken<Path> extends [...infer Given, callback?: ResultCallback<infer Answer>]
  ? Stream<Given, Answer>
  : never;
/** Typed by the row, which knows more of the answer than the entry does. */
export function member<Answer, Given extends unknown[] = []>(entry: Entry): Stream<Given, Answer>;
export function member(entry: Entry): Stream<unknown[], unknown> {
  return stream((given, succeed, fail) => callPage(entry, ...given, either(succeed, fail)));
}

/** The entry takes that callback before the data. */
export function memberFirst<Path extends Entry>(
  entry: Path,
): Taken<Path> extends [callback: ResultCallback<infer Answer>, ...data: infer Given]
  ? Stream<Given, Answer>
  : never;
export function memberFirst(entry: Entry): Stream<unknown[], unknown> {
  return stream((given, succeed, fail) => callPage(entry, either(succeed, fail), ...given));
}

const either =
  (succeed: (answer: unknown) => void, fail: (error: unknown) => void): ResultCallback<unknown> =>
  (error, answer) =>
    error === null ? succeed(answer) : fail(error);

/** The entry takes a success callback behind the data and mostly an error callback after it, as globals do. */
export function r47<Path extends Entry>(
  entry: Path,
): Taken<Path> extends [...infer Given, succeed: (answer: infer Answer) => void, fail?: Callback<unknown>]
  ? Stream<Given, Answer>
  : Taken<Path> extends [...infer Given, callback: (answer: infer Answer) => void]
    ? Stream<Given, Answer>
    : never;
/** Typed by the row, as above. */
export function r47<Answer, Given extends unknown[] = []>(entry: Entry): Stream<Given, Answer>;
export function r47(entry: Entry): Stream<unknown[], unknown> {
  return stream((given, succeed, fail) => callPage(entry, ...given, succeed, fail));
}

/** The entry takes its two callbacks before the data. */
export function r47First<Path extends Entry>(
  entry: Path,
): Taken<Path> extends [succeed?: Callback<infer Answer>, fail?: Callback<unknown>, ...data: infer Given]
  ? Stream<Given, Answer>
  : never;
export function r47First(entry: Entry): Stream<unknown[], unknown> {
  return stream((given, succeed, fail) => callPage(entry, succeed, fail, ...given));
}

/** What an operation's stream is made into for its callers: a promise, or a stream of what they want to read. */
export const via =
  <Given extends unknown[], Answer, Result>(
    operation: Stream<Given, Answer>,
    convert: (answer: Observable<Answer>) => Result,
  ): Operation<Given, Result> =>
  (zone) =>
  (...given) =>
    convert(operation(zone)(...given));

/** Milliseconds. */
const patience = 10_000;

/** For what the phone answers by itself, and asks nobody about: where it stays silent, it has failed. */
export const promptly = <Given extends unknown[], Answer>(
  operation: Stream<Given, Answer>,
): Stream<Given, Answer> => via(operation, (answer) => answer.pipe(timeout(patience)));
