import { inject, Injectable } from '@angular/core';
import { defer, filter, from, map, type Observable, startWith, switchMap, tap, throwIfEmpty } from 'rxjs';
import { session } from '#base/session';
import { LoggerService } from '#core/analytics/loggers';
import { LumoraPages } from '#core/app/lumora-pages';
import { Profiles } from '#core/app/profiles';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { PHONE } from '#core/device/phone';
import { during } from '#core/session/during';
import { type Account, accountsIn, type CustomerProfile } from '#core/stores/customer-profile';
import { ApiBase } from './api-base';

/** The customer's profile, which is one for all generations. */
@Injectable({ providedIn: 'root' })
export class ProfileApi extends ApiBase {
  private readonly profiles = inject(Profiles);
  private readonly pages = inject(LumoraPages);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly logger = inject(LoggerService).prettyLogger('ProfileApi');

  /** At once, and anew after every change. Nothing comes before the sign-on. */
  getCustomerProfile(): Observable<CustomerProfile> {
    return defer(() =>
      this.pages.refreshes.pipe(
        filter(({ refreshKey }) => refreshKey === 'CUSTOMERPROFILEREFRESH'),
        startWith(undefined),
        map(() => this.appStore.getCustomerProfile()),
        filter((profile) => profile !== undefined),
        during(session.scope),
      ),
    );
  }

  /** Whatever is not in the change stays as it is. */
  syncAllCustomerProfile(change: Partial<CustomerProfile>): void {
    this.profiles.postPaymentUpdateProfile({ ...this.appStore.getCustomerProfile(), ...change });
  }

  /**
   * After a change of accounts or cards: the phone keeps them for its own screens, asks for them anew, and what it has
   * then holds here, too. Nobody waits for it, since the bank has said already what has become of the change.
   *
   * @param hasWallet the customer has just taken up the wallet, of which the profile may not know for a while.
   */
  refreshPhone(hasWallet = false): void {
    if (!this.hasPhone) return;
    const wallet = hasWallet ? ({ GWEnrolled: 'true' } as const) : {};
    from(this.phone.setAccountRefreshWithCallback({ accountRefreshAPI: 'true', ...wallet }))
      .pipe(
        switchMap(() => this.phone.customerProfile),
        during(session.scope),
      )
      .subscribe({
        next: (profile) =>
          this.syncAllCustomerProfile({ ...profile, ...(hasWallet && { gwenrollstatus: 'Y' }) }),
        error: (error: unknown) => this.logger.error('refreshPhone()', error),
      });
  }

  /** Answers once the profile is as the bank has it now, and fails when the bank doesn't say. */
  updateCustomer(): Observable<CustomerProfile> {
    return this.profiles.refreshed().pipe(
      throwIfEmpty(() => new CallFailure(200, '')),
      tap((profile) => this.profiles.postPaymentUpdateProfile(profile)),
    );
  }

  /** The customer's accounts of one category, one of `categories`; anew after every change. */
  getCategoryAndProductTypeData(category: string): Observable<readonly Account[]> {
    return this.getCustomerProfile().pipe(map((profile) => accountsIn(profile, category)));
  }
}
