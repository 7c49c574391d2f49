import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import type { DaysLocked } from './periods';

/** Debit cards that their holders lock abroad. Changes come after the step-up "lockOverseasUse". */
@Injectable({ providedIn: 'root' })
export class OverseasLocks extends ApiBase {
  getLock(cardId: string) {
    return this.requestWithoutRow<{ readonly locked?: DaysLocked }>('cards', 'overseasLock', { cardId });
  }

  lock(cardId: string, days: DaysLocked) {
    return this.requestWithoutRow('cards', 'lockOverseas', { cardId, ...days });
  }

  allow(cardId: string) {
    return this.requestWithoutRow('cards', 'allowOverseas', { cardId });
  }
}
