import { afterNextRender, inject } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';

/**
 * For a screen that is being made: uncovers it once it is drawn, wherever the customer has come from. Says whether
 * that was the phone's own dashboard.
 */
export function arrive(): boolean {
  const app = inject(AppService);
  const common = inject(CommonService);
  const deeplink = inject(DeeplinkService);
  const isCoreDeeplink = common.isCoreDashboardEnabled && deeplink.getSelectedRule() !== undefined;
  deeplink.clearSelection();
  afterNextRender(() => {
    if (isCoreDeeplink) app.showWebView(0).subscribe(() => app.setDefaultStatusBarColor());
    else if (common.isLumoraFlow) app.screenLoaded().subscribe();
  });
  return isCoreDeeplink;
}
