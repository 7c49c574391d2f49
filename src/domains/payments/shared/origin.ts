import { inject } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

/** Where the customer has come from to pay, for a screen that is being made. `WayBack` leads there. */
export const paymentOrigin = (): string =>
  inject(AppStore).getCustStore('paymentOriginUrl') ?? 'postlogin/dashboard/dashboard_101';
