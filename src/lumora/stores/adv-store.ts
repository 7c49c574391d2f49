import { ErrorHandler, inject, Injectable } from '@angular/core';
import { catchError, type Observable, of, shareReplay, take } from 'rxjs';
import { perSession, session } from '#base/session';
import { isMistake } from '#core/calls/failure';
import { during } from '#core/session/during';

/** What providers ask the bank once. It ends with the session. */
@Injectable({ providedIn: 'root' })
export class AdvStore {
  private readonly mistakes = inject(ErrorHandler);
  private readonly answers = perSession(() => new Map<string, Observable<unknown>>());

  /** One request serves all who ask by this key. When it fails they get null, and the next one asks again. */
  cachedObservable<Answer>(key: string, request: () => Observable<Answer>): Observable<Answer | null> {
    const answers = this.answers();
    const known = answers.get(key) as Observable<Answer | null> | undefined;
    if (known) return known;
    const answer: Observable<Answer | null> = request().pipe(
      take(1),
      catchError((why: unknown) => {
        if (isMistake(why)) this.mistakes.handleError(why);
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
}
