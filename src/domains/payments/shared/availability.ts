import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { isNo } from '#base/told';
import { ApiBase } from '#business/api/api-base';

export type Availability = Reply<'payments/serviceAvailability'>;

/** The payment mode of FPS. */
export const fpsMode = '2000020';

/** Which payment schemes the bank can reach now. */
@Injectable({ providedIn: 'root' })
export class AvailabilityApi extends ApiBase {
  serviceAvailability() {
    return this.call('payments/serviceAvailability');
  }
}

/** A scheme can have several entries: one that is down will do. */
export const isDown = ({ paymentModes = [] }: Availability, mode: string): boolean =>
  paymentModes.some(({ paymentMode, availableFlag }) => paymentMode === mode && isNo(availableFlag));
