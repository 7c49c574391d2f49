import { afterNextRender, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';

/** The phone's status bar above what is blue, and above what is white. */
export const blueOnTop = ['0F59A3', 'light'] as const;
export const whiteOnTop = ['FFFFFF', 'dark'] as const;

/** Milliseconds that the phone's own screen stays until the dashboard is drawn. */
const overlap = 400;

/** For a screen that is being made: once it is drawn, what covered the way to it goes. */
export function showView(): void {
  const { appSource } = inject(CommonService);
  const app = inject(AppService);
  const bridge = inject(BridgeService);
  const destroyRef = inject(DestroyRef);
  afterNextRender(() => {
    if (appSource === 'QJV_HYBRID')
      document.dispatchEvent(
        new CustomEvent('r47:launched', { detail: { eventType: 'DASHBOARD101_VIEWINIT' } }),
      );
    else if (appSource === 'CO_HYBRID') bridge.clearSplashScreen();
    else if (appSource.endsWith('_NATIVE'))
      app.showWebView(overlap).pipe(takeUntilDestroyed(destroyRef)).subscribe();
  });
}
