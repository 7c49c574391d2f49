import { NgComponentOutlet } from '@angular/common';
import { Component, inject, type Type } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { sendPageEvent } from '#base/page-events';
import { CommonService } from '#core/market/common-service';

declare module '#base/page-events' {
  interface PageEvents {
    /** What the signed-on customer has below his screens is there. */
    'r47:modulesLoaded': { readonly loadedModule: 'POSTLOGIN' };
  }
}

/** These screens want the customer's whole attention. */
const leftAlone = [
  'cardsettings_200',
  'nextbestoffer_100',
  'pcli_700',
  'pnsettings_200',
  'pnview_050',
  'reportlost',
  'replacecard',
];

export const hasFooter = (address: string): boolean =>
  address.startsWith('/postlogin/') && !leftAlone.some((part) => address.includes(part));

const getMenu = () => import('./footer-menu');

/**
 * The app's bar, below the customer's first screens. It keeps its place from the start, so that no screen moves when
 * its menu comes. Where the dashboard is the phone's own, so is the bar.
 */
@Component({
  selector: 'post-login-footer',
  imports: [NgComponentOutlet],
  host: { '[hidden]': '!isShown' },
  template: '@if (isShown) {<ng-container [ngComponentOutlet]="menu" />}',
  styles: `
    :host {
      position: sticky;
      z-index: 1;
      bottom: 0;
      display: block;
      height: var(--bar);
      border-top: var(--hairline) solid var(--line);
      background: var(--paper);
    }
  `,
})
export class PostLoginFooter {
  protected isShown = false;
  protected menu: Type<unknown> | null = null;

  constructor() {
    const common = inject(CommonService);
    const isAt = (address: string) => hasFooter(address) && !common.isCoreDashboardEnabled;
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        // Its menu comes with the screen, not after it.
        if (event instanceof NavigationStart && isAt(event.url)) getMenu().catch(() => {});
        if (!(event instanceof NavigationEnd)) return;
        this.isShown = isAt(event.urlAfterRedirects);
        if (this.isShown && !this.menu) this.loadMenu();
      });
  }

  private loadMenu(): void {
    getMenu().then(
      ({ FooterMenu }) => {
        this.menu = FooterMenu;
        sendPageEvent(document, 'r47:modulesLoaded', { loadedModule: 'POSTLOGIN' });
      },
      // The next screen tries again.
      () => {},
    );
  }
}
