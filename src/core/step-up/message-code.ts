import { inject, Injectable } from '@angular/core';
import { session } from '#base/session';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';

/** Has the phone fill in the code that the bank sends by message, where the phone can. */
@Injectable({ providedIn: 'root' })
export class MessageCode {
  private readonly phone = inject(BridgeService);
  readonly isFilledIn = inject(CommonService).isFeatureSupportedInBinary('SMSAutofill');

  /** A message is on its way. Each needs its own call. No code reaches the next customer. */
  expect(): void {
    if (!this.isFilledIn) return;
    this.phone.registerForSMSAutofill();
    session.scope.onEnd(() => this.forget());
  }

  /** Nobody waits for one any longer. */
  forget(): void {
    if (this.isFilledIn) this.phone.unregisterForSMSAutofill();
  }
}
