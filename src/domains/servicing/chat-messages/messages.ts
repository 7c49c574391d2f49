import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';

export interface ChatStatus {
  /** The bank writes to the customer there. */
  readonly isOptedIn: boolean;
  /** His mobile number, masked. */
  readonly phoneNumber?: string;
}

/** The bank's messages in the customer's chat app. */
@Injectable({ providedIn: 'root' })
export class ChatMessages extends ApiBase {
  getStatus(): Observable<ServiceReply<ChatStatus> | null> {
    return this.requestWithoutRow<ChatStatus>('chatMessages', 'status').pipe(
      readBy((status) => ({ ...status, isOptedIn: needed(status.isOptedIn) })),
    );
  }

  /** The reply says what holds from now on. */
  setOptedIn(isOptedIn: boolean): Observable<ServiceReply<ChatStatus> | null> {
    return this.requestWithoutRow<Partial<ChatStatus>>('chatMessages', isOptedIn ? 'optIn' : 'optOut').pipe(
      readBy((status) => ({ isOptedIn, ...status })),
    );
  }
}
