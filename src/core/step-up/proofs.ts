import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** The bank has signed the customer off for too many wrong codes. */
export const accountLocked = 'MFA_LOCKED';

/**
 * What the app knows of proofs from the start. Who asks for them comes with the first screen that needs one, and their
 * sheets with the first that is asked for.
 */
@Injectable({ providedIn: 'root' })
export class Proofs {
  /** A set-up wants its sheet. */
  readonly begun = new Subject<void>();
  /** The customer has left the screen that waits for the proof, or there is no sheet to ask on. */
  readonly left = new Subject<void>();
}
