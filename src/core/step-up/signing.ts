import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import type { SigningRequest } from '#bridge/families/identity';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';

export type SigningDetails = SigningRequest[2];

/** "notAsked": transactions are not signed on this phone. */
type Signature = 'signed' | 'refused' | 'notAsked';

/** The customer's signature under a transaction, given on the phone's own sheet. The bank hears of it from there. */
@Injectable({ providedIn: 'root' })
export class Signing {
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  /** @param mustKnow fails on a phone that doesn't say whether it signs, where nothing else has proved the customer. */
  sign(functionCode: string, details: SigningDetails, mustKnow = false): Observable<Signature> {
    return this.phone.identityServiceGetTransmitSigningRule().pipe(
      catchError((error: unknown) => (mustKnow && this.hasPhone ? throwError(() => error) : of(undefined))),
      switchMap((rule) => (rule === 'Y' ? this.ask(functionCode, details) : of('notAsked' as const))),
    );
  }

  /** A sheet that breaks must not be a way round the signature. */
  private ask(functionCode: string, details: SigningDetails): Observable<Signature> {
    return this.phone.identityServiceTransmitSigning([functionCode, 'transactionDetails', details]).pipe(
      map(({ message }): Signature => (message?.toLowerCase() === 'success' ? 'signed' : 'refused')),
      catchError(() => of('refused' as const)),
    );
  }
}
