import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';

/** Whose soft token the phone holds, as the store has it under "digipass.DpMultiDive". */
export const holders = { nobody: 'YNNN', someoneElse: 'NYYN', customer: 'NYYY' } as const;
export type Holder = (typeof holders)[keyof typeof holders];

/** The soft token that the phone holds. */
@Injectable({ providedIn: 'root' })
export class PhoneToken {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly phone = inject(BridgeService);

  /** Asks the phone, and keeps the answer in the store. */
  findHolder(): Observable<Holder> {
    return this.phone.r47GetVascoDetails().pipe(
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
          return this.phone.r47RemoveVascoDetails('true');
        }),
        tap(() => this.store.addCustStore('digipass.DpMultiDive', holders.nobody)),
      );
  }
}
