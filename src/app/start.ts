import { LocationStrategy } from '@angular/common';
import {
  type ApplicationRef,
  inject,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { bootstrapApplication, REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { provideRouter, withInMemoryScrolling, withNavigationErrorHandler } from '@angular/router';
import { helpOnAllScreens } from '#base/on-all-screens';
import { AppService } from '#core/app/app-service';
import { TXN_JOURNAL } from '#core/app/profiles';
import { followLetters } from '#core/app/scale-sheet';
import { BridgeService } from '#core/bridge/bridge-service';
import { DomainRegistry } from '#core/domains/registry';
import { PHONE } from '#core/device/phone';
import { firstDomains, loadCatalogue } from './domains';
import { Foreground } from './foreground';
import { LogOff } from './log-off';
import { LumoraLinks } from './lumora-links';
import { fetchMissingScreen } from './missing-screen';
import { openOutsideLinks } from './outside-links';
import { PageRequests } from './page-requests';
import { Root } from './root';
import { routesAround } from './routes';
import { noticeScreenReader } from './screen-reader';
import { txnJournal } from './txn-journal';
import { SharedHash } from './shared-hash';

/** Starts the container; the promise settles when its first screen can draw. */
export function start(): Promise<ApplicationRef> {
  const registry = new DomainRegistry(firstDomains, loadCatalogue);
  return bootstrapApplication(Root, {
    providers: [
      provideZoneChangeDetection(),
      { provide: DomainRegistry, useValue: registry },
      provideRouter(
        routesAround(registry.routes),
        withInMemoryScrolling({ scrollPositionRestoration: 'enabled' }),
        withNavigationErrorHandler(fetchMissingScreen),
      ),
      { provide: LocationStrategy, useClass: SharedHash },
      // The screen that the customer has left stays in sight until the next one covers it.
      { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
      {
        provide: PHONE,
        useFactory: (phone = inject(BridgeService)) => (phone.nativeValues.platformId ? phone : undefined),
      },
      { provide: TXN_JOURNAL, useFactory: txnJournal },
      provideAppInitializer(async () => {
        inject(Foreground).listen();
        inject(LumoraLinks).listen();
        inject(PageRequests).listen();
        openOutsideLinks();
        helpOnAllScreens();
        noticeScreenReader();
        const [app, logOff] = [inject(AppService), inject(LogOff)];
        await app.setup();
        followLetters(() => app.appendScaleSheet());
        app.subscribeBack();
        logOff.listen();
      }),
    ],
  });
}
