import { inject } from '@angular/core';
import { type NavigationError, Router } from '@angular/router';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';

/**
 * The script of a screen could not be fetched. Many browsers remember that and fail at once from then on, until the
 * page is loaded anew: so it is, at the screen that the customer wants, if the bank can be reached. If not, the
 * customer is told.
 */
export function fetchMissingScreen({ url }: NavigationError): void {
  const utils = inject(AppUtils);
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
