import { inject, Injectable } from '@angular/core';
import { CallFailure } from '#core/calls/failure';
import { StepUp } from './step-up';

type Failure = ((error: CallFailure) => void) | null;

/**
 * The gate before protected operations. The bank has a rule for each pair of a service group and a screen or
 * operation, and says what the customer must do first, if anything.
 */
@Injectable({ providedIn: 'root' })
export class InterdictService {
  private readonly stepUp = inject(StepUp);

  /**
   * Calls neither function when the customer leaves the challenge, or has been told that his codes were refused:
   * `notifications.mfaClosed` and `mfaFailed` tell of that.
   * The last value is the kind of payment, where the rule depends on it.
   */
  performInterdiction(
    group: string,
    screen: string,
    success: () => void,
    failure?: Failure,
    transactionKind?: string,
  ): void {
    this.stepUp.begin({ group, screen, transactionKind }).subscribe({
      next: (isPassed) => {
        if (isPassed) success();
      },
      error: (error: CallFailure) => failure?.(error),
    });
  }
}
