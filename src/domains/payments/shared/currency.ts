import type { AppUtils } from '#core/market/app-utils';
import type { AppStore } from '#core/stores/app-store';

/** The only one in which the customer pays. */
export const paymentCurrency = (store: AppStore, utils: AppUtils): string =>
  store.getCustStore('businessPrimaryCurrency') ||
  store.getCustomerProfile()?.businessPrimaryCurrency ||
  utils.getLocalCurrency();
