import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';

export interface ChatStatus {
  /** The bank writes to the customer there. Nothing where it doesn't say. */
  readonly isOptedIn?: boolean;
  /** His mobile number, masked. */
  readonly phoneNumber?: string;
}

/** The bank's messages in the customer's chat app. */
@Injectable({ providedIn: 'root' })
export class ChatMessages extends ApiBase {
  getStatus() {
    return this.call('chatMessages/status').pipe(
      map((status): ChatStatus => ({ ...status, isOptedIn: isSet(status.isOptedIn) })),
    );
  }

  /** The reply says what holds from now on. */
  setOptedIn(isOptedIn: boolean) {
    return this.call(isOptedIn ? 'chatMessages/optIn' : 'chatMessages/optOut').pipe(
      map((status): ChatStatus => ({ ...status, isOptedIn: isSet(status.isOptedIn) ?? isOptedIn })),
    );
  }
}
