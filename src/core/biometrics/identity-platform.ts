import { inject, Injectable, NgZone } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import type { IdentityAnswer } from '#bridge/families/identity';
import { BridgeService } from '#core/bridge/bridge-service';
import { member, promptly } from '#core/bridge/operation';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The bank keeps on its identity platform how the customer signs on ... */
    isTransmitEnabled: boolean;
    /** ... and there lets the customer choose whether to do so by password. */
    isPasswordEnabled: boolean;
  }
}

type Modality = 'face_id' | 'fingerprint';

const isInUse = promptly(member('nativePlugin.identityServiceIsTransmitEnabled'));
const isPasswordOn = promptly(member('nativePlugin.identityServiceGetModalityStatus'));
const register = member('nativePlugin.identityServiceEnrollWithFingerprint');
const deRegister = member('nativePlugin.identityServiceDeEnrollWithFingerprint');
const managePassword = member('nativePlugin.identityServiceManagePLDTapped');

/** Where some markets keep how their customers sign on. Only the phone can reach it. */
@Injectable({ providedIn: 'root' })
export class IdentityPlatform {
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly zone = inject(NgZone);

  /** Finds out what the two flags of the store say. */
  load(): Observable<unknown> {
    return isTrue(isInUse(this.zone)()).pipe(
      tap((isInUse) => this.store.addCustStore('isTransmitEnabled', isInUse)),
      switchMap((isInUse) =>
        isInUse ? isTrue(this.phone.identityServiceIsTransmitPNSShowPLD()) : of(false),
      ),
      tap((isOptional) => this.store.addCustStore('isPasswordEnabled', isOptional)),
    );
  }

  isPasswordOn(): Observable<boolean> {
    return isTrue(isPasswordOn(this.zone)());
  }

  /**
   * Delivers whether it was done. What the phone could not even ask for comes back after so many milliseconds, so
   * that the customer sees something happen.
   */
  turnPassword(on: boolean, pause: number): Observable<boolean> {
    const answer = on ? this.phone.identityServiceEnableUserId() : this.phone.identityServiceDisableUserId();
    return answer.pipe(
      map(({ message }) => message === 'success'),
      catchError(() => timer(pause).pipe(map(() => false))),
    );
  }

  /** The phone takes over: there the customer changes the password. */
  managePassword(): void {
    managePassword(this.zone)();
  }

  /** Fails unless the platform has done it. */
  register(modality: Modality): Observable<void> {
    return register(this.zone)({ modality }).pipe(map(refuseFailure));
  }

  deRegister(modality: Modality): Observable<void> {
    return deRegister(this.zone)({ modality }).pipe(map(refuseFailure));
  }
}

/** What the phone can't answer is not so. */
const isTrue = (answer: Observable<IdentityAnswer>) =>
  answer.pipe(
    map(({ message, result }) => message === 'success' && result === true),
    catchError(() => of(false)),
  );

function refuseFailure({ message }: IdentityAnswer): void {
  if (message !== 'success') throw new Error(`The identity platform says "${message}"`);
}
