import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { unlessDone } from '#business/api/answers';
import { Profiles } from '#core/app/profiles';
import { AppController } from '#core/calls/app-controller';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { debitCardState } from '#domains/cards/shared/card-state';

/** The bank's names of the change and of the step-up before it, and the state that it ends. */
const operations = {
  lock: { service: 'cards/lockDebitCard', screen: 'flashDcLock', ends: 'ACTIVE' },
  unlock: { service: 'cards/unlockDebitCard', screen: 'flashDcUnlock', ends: 'LOCK' },
} as const;

export type LockChange = keyof typeof operations;

/** Locks a debit card for as long as its holder wants. */
@Injectable({ providedIn: 'root' })
export class CardLocks {
  private readonly bank = inject(AppController);
  private readonly profiles = inject(Profiles);
  private readonly steps = inject(Steps);

  apiDcLockAndUnlock(cardId: string, change: LockChange, whereToLook: string): Plan {
    const { service, screen, ends } = operations[change];
    return this.steps
      .given({ cardId })
      .stepUp(screen)
      .request((body) => this.bank.call(service, { body }).pipe(unlessDone(this.hasLeft(ends, cardId))), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Of a child's card the profile knows nothing. What was known of the card before doesn't count. */
  private hasLeft(state: 'ACTIVE' | 'LOCK', cardId: string): Observable<boolean> {
    return this.profiles.refreshed({}).pipe(
      map(({ activeZorvCardDetails = [] }) => {
        const card = activeZorvCardDetails.find(({ cloakedZorvCardNo }) => cloakedZorvCardNo === cardId);
        return debitCardState(card?.zorvCardStatusCode) !== state;
      }),
    );
  }
}
