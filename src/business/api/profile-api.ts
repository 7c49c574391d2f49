import { inject, Injectable } from '@angular/core';
import { defer, filter, map, type Observable, startWith, tap, throwIfEmpty } from 'rxjs';
import { session } from '#base/session';
import { LumoraPages } from '#core/app/lumora-pages';
import { Profiles } from '#core/app/profiles';
import { during } from '#core/session/during';
import { AppStore } from '#core/stores/app-store';
import { type Account, accountsIn, type CustomerProfile } from '#core/stores/customer-profile';

/** The customer's profile, which is one for all generations. */
@Injectable({ providedIn: 'root' })
export class ProfileApi {
  private readonly store = inject(AppStore);
  private readonly profiles = inject(Profiles);
  private readonly pages = inject(LumoraPages);

  /** At once, and anew after every change. Nothing comes before the sign-on. */
  getCustomerProfile(): Observable<CustomerProfile> {
    return defer(() =>
      this.pages.refreshes.pipe(
        filter(({ refreshKey }) => refreshKey === 'CUSTOMERPROFILEREFRESH'),
        startWith(undefined),
        map(() => this.store.getCustomerProfile()),
        filter((profile) => profile !== undefined),
        during(session.scope),
      ),
    );
  }

  /** Whatever is not in the change stays as it is. */
  syncAllCustomerProfile(change: Partial<CustomerProfile>): void {
    this.profiles.postPaymentUpdateProfile({ ...this.store.getCustomerProfile(), ...change });
  }

  /** Answers once the profile is as the bank has it now, and fails when the bank doesn't say. */
  updateCustomer(): Observable<CustomerProfile> {
    return this.profiles.refreshed().pipe(
      throwIfEmpty(() => new Error('The bank has not given the profile')),
      tap((profile) => this.profiles.postPaymentUpdateProfile(profile)),
    );
  }

  /** The customer's accounts of one category, one of `categories`; anew after every change. */
  getCategoryAndProductTypeData(category: string): Observable<readonly Account[]> {
    return this.getCustomerProfile().pipe(map((profile) => accountsIn(profile, category)));
  }
}
