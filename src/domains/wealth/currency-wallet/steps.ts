import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AppStore } from '#core/stores/app-store';

/** What the customer does at each address. */
export const steps = {
  enable: 'nwallet/nwallet-enrollment-100',
  settings: 'nwallet/nwallet-settings-100',
  balances: 'nwallet/nwallet-balances-100',
} as const;

/** Whoever has a wallet finds its settings there. A further card is named in the address. */
export const unlessEnrolled: CanActivateFn = ({ queryParamMap }) =>
  queryParamMap.has('cardId') ||
  inject(AppStore).getCustomerProfile()?.gwenrollstatus !== 'Y' ||
  inject(Router).parseUrl(steps.settings);
