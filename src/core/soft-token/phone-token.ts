import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';

/** Whose soft token the phone holds, as the store has it under "digipass.DpMultiDive". */
export const holders = { nobody: 'YNNN', someoneElse: 'NYYN', customer: 'NYYY' } as const;
export type Holder = (typeof holders)[keyof typeof holders];

/** The soft token that the phone holds. */
@Injectable({ providedIn: 'root' })
export class PhoneToken {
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

  forget(): Observable<unknown> {
    return this.phone
      .r47RemoveVascoDetails('true')
      .pipe(tap(() => this.store.addCustStore('digipass.DpMultiDive', holders.nobody)));
  }
}
