import { inject, Injectable } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { StepUp } from './step-up';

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
   */
  performInterdiction(
    group: string,
    screen: string,
    success: () => void,
    failure: (error: CallFailure) => void,
  ): void {
    this.stepUp.begin({ group, screen }).subscribe({
      next: (isPassed) => {
        if (isPassed) success();
      },
      error: failure,
    });
  }
}
