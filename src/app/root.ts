import { afterEveryRender, Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { legacyRecord } from '#base/legacy-record';
import { screenOwner } from '#base/screen-owner';
import { beginAtHeading, returnToRow } from '#base/screen-names';
import { session } from '#base/session';
import { AppService } from '#core/app/app-service';
import { controlWords } from '#core/controls/words';
import { DomainRegistry } from '#core/domains/registry';
import { AnimationService } from '#core/routing/animation-service';
import { sessionEnds } from '#core/session/shared-news';
import { Theme } from '#lumora/frame/theme';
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
  private readonly animation = inject(AnimationService);
  /** The screen has yet to get its heading, and whoever comes back to it his row. */
  private isArriving = false;
  sessionScope = session.scope;
  private readonly theme = inject(Theme);
  private colours = this.theme.getSegmentTheme();

  constructor() {
    sessionEnds().subscribe(() => (this.sessionScope = session.scope));
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationEnd) this.arrive();
    });
    afterEveryRender(() => this.leadOn());
    // A dialog's own event doesn't bubble.
    this.element.addEventListener('close', () => this.keepFocus(), true);
    const app = inject(AppService);
    inject(DestroyRef).onDestroy(() => app.destroyAppSubscriptions());
  }

  private arrive(): void {
    this.dress();
    this.isArriving = true;
    // The legacy pages cover a hand-over until they hear of the container's arrival.
    legacyRecord()?.getR47Flow?.().appLaunchedV2();
    this.keepFocus();
  }

  /** Texts come first, as a rule, and lists later. */
  private leadOn(): void {
    if (!this.isArriving || !screenOwner.showsContainer || !beginAtHeading(this.element)) return;
    const isBack = this.animation.animationDirection() === 'backward';
    if (!isBack || returnToRow(this.element, { preventScroll: true })) this.isArriving = false;
  }

  /** All generations in the colours of the customer's segment. */
  private dress(): void {
    const { classList } = document.body;
    classList.remove(this.colours);
    this.colours = this.theme.getSegmentTheme();
    classList.add(this.colours);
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
