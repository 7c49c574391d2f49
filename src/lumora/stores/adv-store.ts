import { Injectable } from '@angular/core';
import { catchError, type Observable, of, shareReplay, Subscription, take } from 'rxjs';
import { perSession, session } from '#base/session';
import { during } from '#core/session/during';

/** One place in the cache. */
export interface Cached<Value> {
  exists(): boolean;
  /** Nothing while the place is empty. */
  get(): Observable<Value | undefined>;
  set(value: Value): void;
  clear(): void;
}

/** Work that outlasts its page, such as the refresh of a rate. */
export interface HeldSubscriptions {
  add(subscription: Subscription): void;
  destroy(): void;
}

/** What providers ask the bank once, and what they keep running. All of it ends with the session. */
@Injectable({ providedIn: 'root' })
export class AdvStore {
  private readonly answers = perSession(() => new Map<string, Observable<unknown>>());
  private readonly objects = perSession(() => new Map<string, unknown>());
  private readonly held = perSession((scope) => {
    const held = new Map<string, Subscription>();
    scope.onEnd(() => held.forEach((subscription) => subscription.unsubscribe()));
    return held;
  });

  /** One request serves all who ask by this key. When it fails they get null, and the next one asks again. */
  cachedObservable<Answer>(key: string, request: () => Observable<Answer>): Observable<Answer | null> {
    const answers = this.answers();
    const known = answers.get(key) as Observable<Answer | null> | undefined;
    if (known) return known;
    const answer: Observable<Answer | null> = request().pipe(
      take(1),
      catchError(() => {
        if (answers.get(key) === answer) answers.delete(key);
        return of(null);
      }),
      during(session.scope),
      shareReplay(1),
    );
    answers.set(key, answer);
    return answer;
  }

  /** With all that is kept under the key for single cards or places, as in "promotions:YOURVOUCHERS". */
  dropObservable(key: string): void {
    const answers = this.answers();
    for (const kept of answers.keys()) if (kept === key || kept.startsWith(`${key}:`)) answers.delete(kept);
  }

  /** A running subscription that is kept here ends when it is replaced or cleared. */
  cachedObject<Value>(module: string, key: string): Cached<Value> {
    const place = `${module}/${key}`;
    const running = this.globalSubscriptions('cachedObject', place);
    return {
      exists: () => this.objects().has(place),
      get: () => of(this.objects().get(place) as Value | undefined),
      set: (value) => {
        running.destroy();
        if (value instanceof Subscription) running.add(value);
        this.objects().set(place, value);
      },
      clear: () => {
        running.destroy();
        this.objects().delete(place);
      },
    };
  }

  globalSubscriptions(module: string, key: string): HeldSubscriptions {
    const place = `${module}/${key}`;
    return {
      add: (subscription) => {
        const all = this.held().get(place) ?? new Subscription();
        this.held().set(place, all);
        all.add(subscription);
      },
      destroy: () => {
        this.held().get(place)?.unsubscribe();
        this.held().delete(place);
      },
    };
  }
}
