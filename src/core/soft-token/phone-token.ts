import { inject, Injectable, NgZone } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { DigipassDetails } from '#bridge/families/digipass';
import { r47 } from '#core/bridge/operation';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';

/** Whose soft token the phone holds, as the store has it under "digipass.DpMultiDive". */
export const holders = { nobody: 'YNNN', someoneElse: 'NYYN', customer: 'NYYY' } as const;
export type Holder = (typeof holders)[keyof typeof holders];

const readDetails = r47<DigipassDetails>('r47GetVascoDetails');
const deleteToken = r47<unknown, [flag: 'true']>('r47RemoveVascoDetails');

/** The soft token that the phone holds. */
@Injectable({ providedIn: 'root' })
export class PhoneToken {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly readDetails = readDetails(inject(NgZone));
  private readonly deleteToken = deleteToken(inject(NgZone));

  /** Asks the phone, and keeps the answer in the store. */
  findHolder(): Observable<Holder> {
    return this.readDetails().pipe(
      map(({ userId, uniqueId }) => {
        if (!uniqueId) return holders.nobody;
        return userId === this.store.getCustomerProfile()?.activeUserId
          ? holders.customer
          : holders.someoneElse;
      }),
      // A browser has no soft token.
      catchError(() => of(holders.nobody)),
      tap((holder) => this.store.addCustStore('digipass.DpMultiDive', holder)),
    );
  }

  /** The bank first: a token that is gone from the phone must not be asked for any longer. */
  remove(): Observable<unknown> {
    return this.controller
      .postFormData('setupdigipass', 'ktro_digipassConfirm', { flowType: 'Disable' })
      .pipe(
        switchMap((reply) => {
          if (reply?.status !== 'success') throw new CallFailure(200, JSON.stringify(reply));
          return this.deleteToken('true');
        }),
        tap(() => this.store.addCustStore('digipass.DpMultiDive', holders.nobody)),
      );
  }
}
