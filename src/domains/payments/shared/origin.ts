import { inject } from '@angular/core';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';

/** Where the customer has come from to pay, for a screen that is being made. `WayBack` leads there. */
export const paymentOrigin = (): string => inject(AppStore).getCustStore('paymentOriginUrl') ?? home;
