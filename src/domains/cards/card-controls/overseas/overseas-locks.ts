import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { readDay } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import type { DaysLocked } from './periods';

/** Debit cards that their holders lock abroad. Changes come after the step-up "lockOverseasUse". */
@Injectable({ providedIn: 'root' })
export class OverseasLocks extends ApiBase {
  /** Nothing for a card that isn't locked. */
  getLock(cardId: string) {
    return this.call('cards/overseasLock', { body: { cardId } }).pipe(
      map(({ locked: { startDate, endDate } = {} }): DaysLocked | undefined =>
        startDate ? { startDate: readDay(startDate) ?? startDate, endDate: readDay(endDate) } : undefined,
      ),
    );
  }

  lock(cardId: string, days: DaysLocked) {
    return this.call('cards/lockOverseas', { body: { cardId, ...days } });
  }

  allow(cardId: string) {
    return this.call('cards/allowOverseas', { body: { cardId } });
  }
}
