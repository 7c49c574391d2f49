import { LocationStrategy } from '@angular/common';
import {
  type ApplicationRef,
  inject,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, withInMemoryScrolling, withNavigationErrorHandler } from '@angular/router';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { DomainRegistry } from '#core/domains/registry';
import { PHONE } from '#core/device/phone';
import { Blank } from './blank';
import { firstDomains, loadCatalogue } from './domains';
import { Foreground } from './foreground';
import { LogOff } from './log-off';
import { LumoraLinks } from './lumora-links';
import { LumoraPage } from './lumora-page';
import { fetchMissingScreen } from './missing-screen';
import { openOutsideLinks } from './outside-links';
import { PageRequests } from './page-requests';
import { Root } from './root';
import { SharedHash } from './shared-hash';

/** Starts the container; the promise settles when its first screen can draw. */
export function start(): Promise<ApplicationRef> {
  const registry = new DomainRegistry(firstDomains, loadCatalogue);
  return bootstrapApplication(Root, {
    providers: [
      provideZoneChangeDetection(),
      { provide: DomainRegistry, useValue: registry },
      // Where the address is that of a legacy page, the container shows nothing.
      provideRouter(
        [
          { path: 'lumora', component: LumoraPage },
          { path: 'none', component: Blank },
          ...registry.routes,
          { path: '**', component: Blank },
        ],
        withInMemoryScrolling({ scrollPositionRestoration: 'enabled' }),
        withNavigationErrorHandler(fetchMissingScreen),
      ),
      { provide: LocationStrategy, useClass: SharedHash },
      {
        provide: PHONE,
        useFactory: (phone = inject(BridgeService)) => (phone.nativeValues.platformId ? phone : undefined),
      },
      provideAppInitializer(() => {
        inject(Foreground).listen();
        inject(LogOff).listen();
        inject(LumoraLinks).listen();
        inject(PageRequests).listen();
        openOutsideLinks();
        return inject(AppService).setup();
      }),
    ],
  });
}
