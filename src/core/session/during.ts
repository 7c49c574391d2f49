import { type MonoTypeOperatorFunction, Observable } from 'rxjs';
import type { Scope } from '#base/scope';

/**
 * The stream while the scope lasts. At the end it is unsubscribed from and falls silent. It does not complete, so
 * that nothing which waits for its turn, in a `concat` say, goes on in the next customer's name.
 */
export const during =
  <Value>(scope: Scope): MonoTypeOperatorFunction<Value> =>
  (source) =>
    new Observable((subscriber) => {
      subscriber.add(scope.onEnd(() => subscriber.unsubscribe()));
      if (!subscriber.closed) source.subscribe(subscriber);
    });
