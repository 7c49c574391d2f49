import { inject, Injectable } from '@angular/core';
import { catchError, type Observable, of } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { NotificationService } from './notification-service';
import { notifications } from './notifications';
import { SigningSetUp } from './signing-set-up';
import { StepUp } from './step-up';

type Failure = ((error: CallFailure) => void) | null;

/**
 * The gate before protected operations. The bank has a rule for each pair of a service group and a screen or
 * operation, and says what the customer must do first, if anything.
 */
@Injectable({ providedIn: 'root' })
export class InterdictService {
  private readonly stepUp = inject(StepUp);
  private readonly signingSetUp = inject(SigningSetUp);
  private readonly bus = inject(NotificationService);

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

  /**
   * Delivers one value: true when the operation may go ahead, false however else it ended. Who tells the customer
   * of a refusal asks `StepUp` itself, whose stream fails with it.
   */
  performInterdictionAlt(group: string, screen: string): Observable<boolean> {
    return this.stepUp.begin({ group, screen }).pipe(catchError(() => of(false)));
  }

  /**
   * Goes before `performInterdiction`, with the same values, where the customer signs with the soft token: whoever
   * has none in this phone sets it up first.
   */
  txnSignDigipassSetupInterdict(
    _group: string,
    _screen: string,
    success: () => void,
    failure?: Failure,
  ): void {
    this.signingSetUp.whereNeeded().subscribe((outcome) => {
      if (outcome === 'success') return success();
      if (outcome === 'left') return this.bus.notify(notifications.mfaClosed);
      this.bus.notify(notifications.signingFailed);
      failure?.(new CallFailure(200, ''));
    });
  }
}
