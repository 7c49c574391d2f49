/** News of what all generations share. It may come from a legacy page, of which the change detection knows nothing. */
import { inject, NgZone } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { type Generation, screenOwner } from '#base/screen-owner';
import { session, type SessionEnd } from '#base/session';

/** Each lasts as long as the service or component that asks for it while it is made. */
export const sessionEnds = () => inZone<SessionEnd>((listener) => session.onEveryEnd(listener));
export const signOns = () => inZone<void>((listener) => session.onEverySignOn(() => listener()));
export const screenOwners = () => inZone<Generation>((listener) => screenOwner.onChange(listener));

function inZone<News>(listen: (listener: (news: News) => void) => () => void): Observable<News> {
  const zone = inject(NgZone);
  return new Observable<News>((subscriber) => listen((news) => zone.run(() => subscriber.next(news)))).pipe(
    takeUntilDestroyed(),
  );
}
