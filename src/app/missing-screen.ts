import { inject } from '@angular/core';
import { type NavigationError, type RedirectCommand, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { isNotFetched } from '#base/fetch-first';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { isOver, tryLater } from '#core/routing/unreachable';
import { hasSucceeded } from '#core/session/road';

/**
 * A screen could not be loaded. Where none lies behind it, a page in its place lets the customer try again. Else he
 * is told, and without a network his next tap tries again. Anything else would fail again on this page, as when the
 * bank has a newer release: so the page is loaded anew, at the screen that he wants, if the bank can be reached.
 */
export function fetchMissingScreen({ url, error }: NavigationError): RedirectCommand | void {
  const utils = inject(AppUtils);
  const router = inject(Router);
  // A new page that fails as well would fail for ever.
  if (!router.navigated) return tryLater(router, url);
  if (isNotFetched(error)) {
    if (router.currentNavigation()?.extras.info === isOver) return tryLater(router, url);
    utils.notifyError(error as object, () => void router.navigateByUrl(url));
    // The phone had led here from its own dashboard: no screen lies behind the error.
    if (inject(CommonService).isCoreDashboardEnabled && router.url === '/none') inject(WayBack).backNative();
    return;
  }
  inject(AppService)
    .getMaintenanceMode()
    .subscribe({
      next: () => {
        // The new page knows nothing of what he has confirmed on this one.
        if (hasSucceeded()) utils.notifyError({ about: 'Done' });
        utils.hasReadErrors.pipe(filter(Boolean), take(1)).subscribe(() => {
          history.pushState(null, '', `#${url}`);
          location.reload();
        });
      },
      error: (error: object) => utils.notifyError(error),
    });
}
