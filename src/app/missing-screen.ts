import { inject } from '@angular/core';
import { type NavigationError, Router } from '@angular/router';
import { isNotFetched } from '#base/fetch-first';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';

/**
 * A screen could not be loaded. Without a network the customer is told, and his next tap tries again. Anything else
 * would fail again on this page, as when the bank has a newer release: so the page is loaded anew, at the screen
 * that the customer wants, if the bank can be reached.
 */
export function fetchMissingScreen({ url, error }: NavigationError): void {
  const utils = inject(AppUtils);
  if (isNotFetched(error)) {
    utils.notifyError(error as object);
    // The phone had led here from its own dashboard: no screen lies behind the error.
    if (inject(CommonService).isCoreDashboardEnabled && inject(Router).url === '/none')
      inject(WayBack).backNative();
    return;
  }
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
