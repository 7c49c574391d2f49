import type { AppUtils } from '#core/market/app-utils';
import type { AppStore } from '#core/stores/app-store';

/** The only one in which the customer pays, unless a payment begins with another one. */
export const usualCurrency = (store: AppStore, utils: AppUtils): string =>
  store.getCustomerProfile()?.businessPrimaryCurrency || utils.getLocalCurrency();
