/** What the phone's native screens and the container both know of the customer. */
import type { NgZone } from '@angular/core';
import { defer, firstValueFrom, map } from 'rxjs';
import type { Received } from '#bank/fields';
import type { customerProfile } from '#bank/records/profile';
import { profileIn } from '#core/stores/customer-profile';
import { member, promptly, r47, tell, via } from '../operation';

export const customer = {
  /** Each subscriber gets the profile as the phone has it then. */
  customerProfile: (zone: NgZone) =>
    defer(promptly(member<Received<typeof customerProfile>>('nativePlugin.getCustomerProfile'))(zone)).pipe(
      map((given) => profileIn(given)),
    ),
  setCustomerProfile: tell('nativePlugin.setCustomerProfile'),

  setAccountRefresh: tell('nativePlugin.setAccountRefresh'),
  setAccountRefreshWithCallback: via(member('nativePlugin.setAccountRefreshWithCallback'), firstValueFrom),
  refreshDashboardData(zone: NgZone) {
    // The entry's first value never reaches the phone.
    const refresh = member('nativePlugin.refreshDashboardData')(zone);
    return () => firstValueFrom(refresh(null));
  },
  getStatementBalance: member('nativePlugin.getStatementBalance'),
  refreshRewardsData: member('nativePlugin.refreshRewardsData'),

  /** JSON text of a record whose `notificationList` has the push messages that the phone keeps. */
  getPSNMessages: promptly(r47('r47getPushMessages')),
  /** Answers with the registration id. */
  r47registerPush: r47('r47registerPush'),
  /** Whether the customer lets the app's notifications through. */
  getPNPermissionDetails: promptly(member('nativePlugin.getPNPermissionDetails')),
};
