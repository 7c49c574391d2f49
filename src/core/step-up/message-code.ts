import { inject, Injectable } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';

/** Has the phone fill in the code that the bank sends by message, where the phone can. */
@Injectable({ providedIn: 'root' })
export class MessageCode {
  private readonly phone = inject(BridgeService);
  readonly isFilledIn = inject(CommonService).isFeatureSupportedInBinary('SMSAutofill');

  /** A message is on its way. Each needs its own call. */
  expect(): void {
    if (this.isFilledIn) this.phone.registerForSMSAutofill();
  }

  /** Nobody waits for one any longer. */
  forget(): void {
    if (this.isFilledIn) this.phone.unregisterForSMSAutofill();
  }
}
