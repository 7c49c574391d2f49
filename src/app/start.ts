import {
  type ApplicationRef,
  inject,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, withHashLocation } from '@angular/router';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppService } from '#core/app/app-service';
import { DomainRegistry } from '#core/domains/registry';
import { PHONE } from '#core/platform/phone';
import { domains } from './domains';
import { Root } from './root';
import { Blank } from './blank';

/** Starts the container; the promise settles when its first screen can draw. */
export function start(): Promise<ApplicationRef> {
  const registry = new DomainRegistry(domains);
  return bootstrapApplication(Root, {
    providers: [
      provideZoneChangeDetection(),
      { provide: DomainRegistry, useValue: registry },
      // Legacy pages set address hashes of their own: to those the container shows nothing, and leaves them be.
      provideRouter([...registry.routes, { path: '**', component: Blank }], withHashLocation()),
      {
        provide: PHONE,
        useFactory: (phone = inject(BridgeService)) => (phone.nativeValues.platformId ? phone : undefined),
      },
      provideAppInitializer(() => inject(AppService).setup()),
    ],
  });
}
