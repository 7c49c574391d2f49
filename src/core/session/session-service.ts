import { Injectable } from '@angular/core';
import { Lasts } from './lasts';

/** How the customer signed on. */
@Injectable({ providedIn: 'root' })
export class SessionService {
  /** With a finger or the face. */
  @Lasts('session') isTouchIdCustomer = false;
  /** With biometrics strong enough to stand in for a step-up. */
  @Lasts('session') enhancedBiometric = false;
}
