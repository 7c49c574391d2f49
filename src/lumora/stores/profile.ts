import { inject } from '@angular/core';
import { map } from 'rxjs';
import { Profiles } from '#core/app/profiles';
import { defineSlice } from '#core/domains/domain';

/** The profile itself stands in the app's store, for all generations; this slice counts how often it was renewed. */
export const profile = defineSlice({
  first: { renewals: 0 },
  reducers: { customerProfileRenewedAction: ({ renewals }) => ({ renewals: renewals + 1 }) },
  effects: {
    forceCustomerProfileRefreshAction() {
      const profiles = inject(Profiles);
      return profiles.refreshed().pipe(map((fresh) => profiles.postPaymentUpdateProfile(fresh)));
    },
  },
});
