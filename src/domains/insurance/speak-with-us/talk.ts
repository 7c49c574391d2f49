/** A talk with a specialist: he calls the customer. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { type CallTime, callTimeIn, getInTouch } from '../shared/talk';

export interface Talk {
  /** What it is about, as customers know it. */
  readonly about?: string;
  /** Masked. */
  readonly phone?: string;
  readonly callTimes: readonly CallTime[];
  /** For which he has asked already. */
  readonly promisedCall?: CallTime;
}

@Injectable({ providedIn: 'root' })
export class TalkApi extends ApiBase {
  getTalk(contentId?: string) {
    return this.call('insuranceTalk/getTalk', { body: { contentId } }).pipe(
      map(({ callTimes = [], promisedCall, about, phone }): Talk => ({
        about,
        phone,
        callTimes: callTimes.flatMap((one) => callTimeIn(one) ?? []),
        promisedCall: callTimeIn(promisedCall),
      })),
    );
  }

  sendContactForm({
    pageName = getInTouch,
    ...wish
  }: Partial<CallTime> & { readonly contentId?: string; readonly pageName?: string }) {
    return this.call('insuranceTalk/sendContactForm', { body: { ...wish, pageName, sectionNumber: 2 } }).pipe(
      map(callTimeIn),
    );
  }
}
