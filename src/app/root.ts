import { Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { filter } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { session } from '#base/session';
import { AppService } from '#core/app/app-service';
import { sessionEnds } from '#core/session/shared-news';
import { PostLoginFooter } from '#domains/payments/pay-menu/public';
import { Sheets } from './sheets/sheets';
import { UpgradePopup } from './sheets/upgrade-popup';

/** Draws itself into the element that both entry pages keep for the container. */
@Component({
  selector: 'app',
  imports: [PostLoginFooter, RouterOutlet, Sheets, UpgradePopup],
  host: { tabindex: '-1' },
  template: `
    <!-- Each session gets sheets of its own: what they held goes with the old ones. -->
    @for (scope of [sessionScope]; track scope) {
      <app-sheets />
    }
    <app-upgrade-popup />
    <router-outlet />
    <post-login-footer />
  `,
  styles: ':host { outline: none; }',
})
export class Root {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  sessionScope = session.scope;

  constructor() {
    sessionEnds().subscribe(() => (this.sessionScope = session.scope));
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.arrive());
    const app = inject(AppService);
    inject(DestroyRef).onDestroy(() => app.destroyAppSubscriptions());
  }

  private arrive(): void {
    // The legacy pages cover a hand-over until they hear of the container's arrival.
    legacyRecord()?.getR47Flow?.().appLaunchedV2();
    // The focus went with the old screen, unless the new one has set it: whoever listens goes on at the start.
    setTimeout(() => {
      const { activeElement } = document;
      // What is hidden keeps the focus for a moment.
      if (activeElement === document.body || !activeElement?.checkVisibility())
        this.element.focus({ preventScroll: true });
    });
  }
}
