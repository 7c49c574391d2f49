import { inject, Injectable } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { Lasts } from '#core/session/lasts';

/** The spinner over a whole screen. It ends with the screen, or with an error, if nobody stops it before. */
@Injectable({ providedIn: 'root' })
export class SpinnerService {
  @Lasts('session') isSpinning = false;

  constructor() {
    inject(AppUtils).errors.subscribe(() => this.stop());
  }

  start(): void {
    this.isSpinning = true;
  }

  stop(): void {
    this.isSpinning = false;
  }
}
