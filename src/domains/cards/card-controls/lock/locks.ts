import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** The bank's names of the change and of the step-up before it. */
const operations = {
  lock: { service: 'cards/lockDebitCard', screen: 'flashDcLock' },
  unlock: { service: 'cards/unlockDebitCard', screen: 'flashDcUnlock' },
} as const;

export type LockChange = keyof typeof operations;

/** Locks a debit card for as long as its holder wants. */
@Injectable({ providedIn: 'root' })
export class CardLocks {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  apiDcLockAndUnlock(cardId: string, change: LockChange, whereToLook: string): Plan {
    const { service, screen } = operations[change];
    return this.steps
      .given({ cardId })
      .stepUp(screen)
      .request((body) => this.bank.call(service, { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
