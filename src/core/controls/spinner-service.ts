import { inject, Injectable, signal } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';

/** The spinner over a whole screen. It ends with the screen, or with an error, if nobody stops it before. */
@Injectable({ providedIn: 'root' })
export class SpinnerService {
  private readonly spins = signal(false);
  readonly isSpinning = this.spins.asReadonly();

  constructor() {
    inject(AppUtils).errors.subscribe(() => this.stop());
  }

  start(): void {
    this.spins.set(true);
  }

  stop(): void {
    this.spins.set(false);
  }
}
