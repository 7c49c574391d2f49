import { inject, Injectable } from '@angular/core';
import { defer, finalize, type Observable } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { Lasts } from '#core/session/lasts';
import { NotificationService } from '#core/step-up/notification-service';
import { StepUp } from '#core/step-up/step-up';
import { LumoraService } from '../stores/lumora-service';

/**
 * What the customer sees while he waits for the bank: the phone's loader, or in a browser the page's spinner. It
 * makes way for a challenge, which he could not answer below it.
 */
@Injectable({ providedIn: 'root' })
export class Loader {
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly bridge = inject(BridgeService);
  private readonly lumoraService = inject(LumoraService);
  private readonly stepUp = inject(StepUp);
  @Lasts('page') private waits = 0;
  @Lasts('page') private isOn = false;

  constructor() {
    inject(NotificationService).notificationObservable.subscribe(() => this.settle());
  }

  /** Shows until each who asked has called the function that he got. */
  show(): () => void {
    this.waits++;
    this.settle();
    return () => {
      this.waits--;
      this.settle();
    };
  }

  /** Shows until the work ends, in whatever way. */
  cover<Value>(work: Observable<Value>): Observable<Value> {
    return defer(() => work.pipe(finalize(this.show())));
  }

  /** The phone has shown its loader for the way to a page, which is there now or will not come. */
  takeOver(): void {
    if (this.hasPhone && this.waits === 0) this.turn(false);
  }

  private settle(): void {
    const isDue = this.waits > 0 && !this.stepUp.isWithCustomer;
    if (isDue === this.isOn) return;
    this.isOn = isDue;
    this.turn(isDue);
  }

  private turn(isOn: boolean): void {
    if (this.hasPhone) this.bridge.showTransparentLoader(isOn);
    else if (isOn) this.lumoraService.showLoadingSpinner();
    else this.lumoraService.hideLoadingSpinner();
  }
}
