/** A talk with a specialist: he calls the customer. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { CallTime } from '../shared/talk';

export interface Talk {
  /** What it is about, as customers know it. */
  readonly about: string;
  /** Masked. */
  readonly phone: string;
  readonly callTimes: readonly CallTime[];
  /** For which he has asked already. */
  readonly promisedCall?: CallTime;
}

@Injectable({ providedIn: 'root' })
export class TalkApi extends ApiBase {
  getTalk(contentId?: string): Observable<ServiceReply<Talk> | null> {
    return this.requestWithoutRow('insuranceTalk', 'getTalk', { contentId });
  }

  sendContactForm(
    wish: CallTime & { readonly contentId?: string; readonly pageName?: string },
  ): Observable<ServiceReply<CallTime> | null> {
    return this.requestWithoutRow('insuranceTalk', 'sendContactForm', wish);
  }
}
