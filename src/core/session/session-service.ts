import { Injectable } from '@angular/core';

/** How the customer signed on. */
@Injectable({ providedIn: 'root' })
export class SessionService {
  /** With a finger or the face. */
  isTouchIdCustomer = false;
  /** With biometrics strong enough to stand in for a step-up. */
  enhancedBiometric = false;
}
