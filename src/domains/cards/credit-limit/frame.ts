import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import { LvqPCLIService } from './lvq-pcli-service';

/**
 * The frame of the screens, in the colours of the customer's segment. In the QJV app the phone's back button does
 * nothing while one of them shows.
 */
@Component({
  selector: 'pcl',
  imports: [RouterOutlet],
  host: { '[class]': 'theme' },
  template: '<router-outlet />',
  styles: ':host { display: contents; }',
})
export class Pcl {
  readonly theme = inject(LvqPCLIService).getDynamicTheme();

  constructor() {
    const { getIsFromApp, getIsQJVFlow } = inject(AppStore).getGlobalConfig();
    // Whoever listens last takes the button from all others.
    if (getIsFromApp() && getIsQJVFlow())
      inject(BridgeService).onBackPressed().pipe(takeUntilDestroyed()).subscribe();
  }
}
