import { Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { filter } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { session } from '#base/session';
import { AppService } from '#core/app/app-service';
import { controlWords } from '#core/controls/words';
import { DomainRegistry } from '#core/domains/registry';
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
    @if (router.currentNavigation() || registry.linksUnderWay()) {
      <div class="next-screen">
        <span class="spinner" role="status" [attr.aria-label]="words().Lbl_Busy"></span>
      </div>
    }
    <post-login-footer />
  `,
  styles: `
    :host {
      outline: none;
    }

    .next-screen {
      position: fixed;
      inset: 0;
      z-index: 1;
      display: grid;
      width: fit-content;
      height: fit-content;
      margin: auto;
      padding: var(--space-3);
      border-radius: 50%;
      background: var(--paper);
      box-shadow: var(--shadow-card);
      color: var(--action);
      /* Most screens are there at once. */
      animation: wait 400ms;
      pointer-events: none;
    }

    /* The button that the customer has tapped says so already. */
    :host:has(button[aria-busy]) .next-screen {
      display: none;
    }

    @keyframes wait {
      from,
      to {
        visibility: hidden;
      }
    }
  `,
})
export class Root {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly words = controlWords();
  protected readonly registry = inject(DomainRegistry);
  protected readonly router = inject(Router);
  sessionScope = session.scope;

  constructor() {
    sessionEnds().subscribe(() => (this.sessionScope = session.scope));
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.arrive());
    // A dialog's own event doesn't bubble.
    this.element.addEventListener('close', () => this.keepFocus(), true);
    const app = inject(AppService);
    inject(DestroyRef).onDestroy(() => app.destroyAppSubscriptions());
  }

  private arrive(): void {
    // The legacy pages cover a hand-over until they hear of the container's arrival.
    legacyRecord()?.getR47Flow?.().appLaunchedV2();
    this.keepFocus();
  }

  /** What had it has gone, with the old screen or from under a sheet: whoever listens goes on at the start. */
  private keepFocus(): void {
    setTimeout(() => {
      const { activeElement } = document;
      // What is hidden keeps the focus for a moment.
      if (activeElement === document.body || !activeElement?.checkVisibility())
        this.element.focus({ preventScroll: true });
    });
  }
}
