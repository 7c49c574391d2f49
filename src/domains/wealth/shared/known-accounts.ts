import type { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';

/** What the app knows of accounts, and what hides the digits of their numbers that nobody needs to see. */
export interface KnownAccounts {
  readonly profile?: CustomerProfile | undefined;
  readonly mask?: string | undefined;
}

export const knownAccounts = (store: AppStore): KnownAccounts => ({
  profile: store.getCustomerProfile(),
  mask: store.getGlobalConfig().getMaskCharacter() || undefined,
});
