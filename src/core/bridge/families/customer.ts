/** What the phone's native screens and the container both know of the customer. */
import type { NgZone } from '@angular/core';
import { defer, firstValueFrom } from 'rxjs';
import type { RefreshRequest, StatementBalance } from '#bridge/families/customer';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { member, r47, tell, via } from '../operation';

export const customer = {
  /** Each subscriber gets the profile as the phone has it then. */
  customerProfile: (zone: NgZone) => defer(member<CustomerProfile>('nativePlugin.getCustomerProfile')(zone)),
  setCustomerProfile: tell<[profile: CustomerProfile]>('nativePlugin.setCustomerProfile'),

  setAccountRefresh: tell<[request: RefreshRequest]>('nativePlugin.setAccountRefresh'),
  setAccountRefreshWithCallback: via(
    member<unknown, [request: RefreshRequest]>('nativePlugin.setAccountRefreshWithCallback'),
    firstValueFrom,
  ),
  refreshDashboardData(zone: NgZone) {
    // The entry's first value never reaches the phone.
    const refresh = member<unknown, [unused: null]>('nativePlugin.refreshDashboardData')(zone);
    return () => firstValueFrom(refresh(null));
  },
  getStatementBalance: member<StatementBalance>('nativePlugin.getStatementBalance'),

  /** JSON text of a record whose `notificationList` has the push messages that the phone keeps. */
  getPSNMessages: r47<string>('r47getPushMessages'),
  /** Answers with the registration id. */
  r47registerPush: r47<string>('r47registerPush'),
};
