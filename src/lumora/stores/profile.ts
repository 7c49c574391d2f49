import { inject } from '@angular/core';
import { map } from 'rxjs';
import { Profiles } from '#core/app/profiles';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { defineSlice } from '#core/domains/domain';
import type { CustomerProfile } from '#core/stores/customer-profile';

/** The profile itself stands in the app's store, for all generations; this slice counts how often it was renewed. */
export const profile = defineSlice({
  first: { renewals: 0 },
  reducers: { customerProfileRenewedAction: ({ renewals }) => ({ renewals: renewals + 1 }) },
  effects: {
    forceCustomerProfileRefreshAction() {
      const profiles = inject(Profiles);
      return inject(AppController)
        .post<ServiceReply<CustomerProfile>>('accountSummary', 'accountSummary')
        .pipe(map((reply) => profiles.postPaymentUpdateProfile(rsData(reply))));
    },
  },
});
