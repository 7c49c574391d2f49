import { inject } from '@angular/core';
import { type NavigationError, Router } from '@angular/router';
import { isNotFetched } from '#base/fetch-first';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';

/**
 * A screen could not be loaded. Without a network the customer is told, and his next tap tries again. Anything else
 * would fail again on this page, as when the bank has a newer release: so the page is loaded anew, at the screen
 * that the customer wants, if the bank can be reached.
 */
export function fetchMissingScreen({ url, error }: NavigationError): void {
  const utils = inject(AppUtils);
  if (isNotFetched(error)) return utils.notifyError(error as object);
  // A new page that fails as well would fail for ever.
  if (!inject(Router).navigated) return utils.notifyError({});
  inject(AppService)
    .getMaintenanceMode()
    .subscribe({
      next: () => {
        history.pushState(null, '', `#${url}`);
        location.reload();
      },
      error: (error: object) => utils.notifyError(error),
    });
}
