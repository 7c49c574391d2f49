import { inject, Injectable } from '@angular/core';
import { of } from 'rxjs';
import { StepUp } from './step-up';

/** Answers the pending challenge. Without one, nothing happens. */
@Injectable({ providedIn: 'root' })
export class MfaService {
  private readonly stepUp = inject(StepUp);

  /** The option is the challenge's own. A wrong code leaves the challenge open. */
  otpSubmit(code: string, option: string): void {
    this.stepUp.answer(of(code), option);
  }

  /** Drops the challenge: whoever waits for it hears that the customer has left it. */
  clearMfaState(): void {
    this.stepUp.leave();
  }
}
