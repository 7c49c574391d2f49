import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap, throwError } from 'rxjs';
import { isTokenSpent } from '#base/spent-tokens';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { StorageService } from '#core/device/storage-service';
import type { SignOnReply } from '#core/sign-on/sign-on-reply';
import { AppStore } from '#core/stores/app-store';
import { signOnTags } from './parts/tags';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** False once the token for signing on with a finger is deleted. */
    touchIDEnrolled: boolean;
  }
}

/** The bank takes it again another time. */
const notNow = 'EOS00_TI_306';

/** What the phone gives out for a face or a finger, in place of a password. */
@Injectable({ providedIn: 'root' })
export class BiometricEntry {
  private readonly bridge = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly storage = inject(StorageService);
  private readonly logger = inject(LoggerService).prettyLogger('BiometricEntry');

  get isThick(): boolean {
    return this.store.getGlobalConfig().getIsThick();
  }

  get kind(): 'faceId' | 'fingerprint' {
    return this.store.getGlobalConfig().getHasFaceId() ? 'faceId' : 'fingerprint';
  }

  /** Whether the phone vouches for this user. Fails where its faces or fingers have changed. */
  isEnrolled(userId: string): Observable<boolean> {
    if (this.kind === 'faceId')
      return this.bridge.retrieveFaceIDData(userId).pipe(map(({ faceIDToken }) => Boolean(faceIDToken)));
    const isTurnedOn = this.storage.getItemLocalStorage('tidTokenDisabledFlag', false) === 'false';
    if (!isTurnedOn) return of(false);
    return this.bridge
      .isTouchIDUser(userId)
      .pipe(switchMap((isHis) => (isHis ? this.bridge.isDeviceSupportedForTouchID() : of(false))));
  }

  /** The token. Fails with what the phone says when it has not recognised the customer. */
  recognise(prompt: string): Observable<string> {
    if (this.kind === 'fingerprint') return this.bridge.r47EnableTouchID({ title: prompt }, signOnTags.fail);
    return this.bridge
      .evaluateFaceID(prompt, { action: 'faceidauthcall' }, 'false')
      .pipe(
        switchMap(({ publicKey, authStatus }) => (publicKey ? of(publicKey) : throwError(() => authStatus))),
      );
  }

  /** Which text says so, where the bank has refused the token itself. One that is spent goes from the phone. */
  refusalOf({ errorCode = '' }: SignOnReply) {
    if (errorCode === notNow) return 'Err_NotNow';
    if (!isTokenSpent(errorCode)) return undefined;
    if (this.isThick) this.discard();
    return 'Err_SwitchedOff';
  }

  /** Nobody asks for the face or finger of a user who is not remembered: its token goes from the phone, too. */
  forget(userId: string): Observable<unknown> {
    if (!this.isThick) return of(undefined);
    const isHeld = this.kind === 'faceId' ? this.isEnrolled(userId) : this.bridge.isTouchIDUser(userId);
    return isHeld.pipe(
      tap((isHis) => isHis && this.discard()),
      catchError((error: unknown) => {
        this.logger.info('forget()', error);
        return of(undefined);
      }),
    );
  }

  private discard(): void {
    this.store.addCustStore('touchIDEnrolled', false);
    this.storage.setItemLocalStorage('tidTokenDisabledFlag', true, false);
    this.bridge
      .deleteTouchID()
      .subscribe({ error: (error: unknown) => this.logger.info('discard()', error) });
  }
}
