import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

export interface Availability {
  readonly paymentModes?: readonly { readonly paymentMode: string; readonly availableFlag: string }[];
}

/** The payment mode of FPS. */
export const fpsMode = '2000020';

/** Which payment schemes the bank can reach now. */
@Injectable({ providedIn: 'root' })
export class AvailabilityApi extends ApiBase {
  serviceAvailability(): Observable<ServiceReply<Availability> | null> {
    return this.request('payments', 'serviceAvailability');
  }
}

/** A scheme can have several entries: one that is down will do. */
export const isDown = ({ paymentModes = [] }: Availability, mode: string): boolean =>
  paymentModes.some(({ paymentMode, availableFlag }) => paymentMode === mode && availableFlag === 'false');
