import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { readDay } from '#base/days';
import { unlessDone } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { readBy, rsData } from '#core/calls/reply';
import type { DaysLocked } from './periods';

/** Debit cards that their holders lock abroad. Changes come after the step-up "lockOverseasUse". */
@Injectable({ providedIn: 'root' })
export class OverseasLocks extends ApiBase {
  getLock(cardId: string) {
    return this.call('cards/overseasLock', { body: { cardId } }).pipe(
      readBy(({ locked: { startDate, endDate } = {} }): { readonly locked?: DaysLocked } =>
        startDate
          ? { locked: { startDate: readDay(startDate) ?? startDate, endDate: readDay(endDate) } }
          : {},
      ),
    );
  }

  lock(cardId: string, days: DaysLocked) {
    const isSame = ({ startDate, endDate }: DaysLocked) =>
      startDate === days.startDate && endDate === days.endDate;
    return this.call('cards/lockOverseas', { body: { cardId, ...days } }).pipe(
      unlessDone(this.mayBe(cardId, isSame)),
    );
  }

  allow(cardId: string) {
    return this.call('cards/allowOverseas', { body: { cardId } }).pipe(
      unlessDone(this.mayBe(cardId, () => false)),
    );
  }

  /** Where the bank tells of no lock, there may be any or none. */
  private mayBe(cardId: string, isWanted: (locked: DaysLocked) => boolean): Observable<boolean> {
    return this.getLock(cardId).pipe(
      map(rsData),
      map(({ locked }) => !locked || isWanted(locked)),
    );
  }
}
