import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';

/** For the frame of a feature that is being made: in the QJV app the phone's back button does nothing while it shows. */
export function stillBackButton(): void {
  const { getIsFromApp, getIsQJVFlow } = inject(AppStore).getGlobalConfig();
  // Whoever listens last takes the button from all others.
  if (getIsFromApp() && getIsQJVFlow())
    inject(BridgeService).onBackPressed().pipe(takeUntilDestroyed()).subscribe();
}
