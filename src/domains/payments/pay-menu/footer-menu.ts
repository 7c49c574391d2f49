/*
 * Keeps the main areas of the app in reach and opens the sheet with the ways to pay. One flag says
 * whether the sheet is open, and both the sheet and the marking of the current area follow it. The
 * sheet closes at its own request or as soon as a navigation starts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router, RouterLink } from '@angular/router';
import { filter } from 'rxjs';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { LegacyPayments } from './legacy-payments';
import { Payment100 } from './payments-sheet';
import { loadTexts, type Texts } from './texts';

/**
 * The route is the one screen to which the link leads, while the addresses cover the whole area.
 * The text is a key, so that the label follows the loaded texts.
 */
interface Area {
  readonly text: keyof Texts['Footer'];
  readonly icon: IconName;
  readonly route: string;
  /** What the addresses of its screens begin with. */
  readonly addresses: string;
}

/**
 * The link stays marked on every screen whose address begins with '/postlogin/dashboard', not only
 * on the one that it opens.
 */
const home: Area = {
  text: 'Lbl_Home',
  icon: 'home',
  route: '/postlogin/dashboard/dashboard_101',
  addresses: '/postlogin/dashboard',
};
const settings: Area = {
  text: 'Lbl_Settings',
  icon: 'settings',
  route: '/postlogin/menu/settings100',
  addresses: '/postlogin/menu',
};

/** Leads to the main areas of the app, and opens the sheet with the ways to pay. */
@Component({
  selector: 'footer-menu',
  imports: [AsyncPipe, controls, Payment100, RouterLink],
  template: `
    @if (texts$ | async; as texts) {
      <nav [attr.aria-label]="texts.Lbl_Footer">
        <a [routerLink]="home.route" [attr.aria-current]="isAt(home) ? 'page' : null">
          <line-icon [name]="home.icon" />{{ texts[home.text] }}
        </a>
        <button
          type="button"
          aria-haspopup="dialog"
          [attr.aria-expanded]="payment100Status"
          (click)="payment100Status = true"
        >
          <line-icon name="transfer" />{{ texts.Lbl_PayNow }}
        </button>
        <a [routerLink]="settings.route" [attr.aria-current]="isAt(settings) ? 'page' : null">
          <line-icon [name]="settings.icon" />{{ texts[settings.text] }}
        </a>
      </nav>
    }
    <payments-sheet [sheetStatus]="payment100Status" (closePayment100)="payment100Status = false" />
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
    }

    nav {
      display: flex;
      height: 100%;
      padding-bottom: env(safe-area-inset-bottom);
    }

    nav > * {
      display: grid;
      flex: 1;
      align-content: center;
      justify-items: center;
      min-width: 0;
      /* It is in sight already: the page need not scroll for it. */
      scroll-margin-bottom: calc(-1 * var(--covered));
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink-soft);
      /* Three words have room beside each other, however large letters are. */
      font-size: min(var(--text-xs), 5.4vw);
      line-height: var(--leading-tight);
      text-decoration: none;
      cursor: pointer;
    }

    nav > :focus-visible {
      outline-offset: -3px;
    }

    line-icon {
      font-size: 1rem;
    }

    nav > :is([aria-current], [aria-expanded='true']) {
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class FooterMenu {
  private readonly router = inject(Router);
  protected readonly texts$ = loadTexts('Footer');
  /**
   * Passed on for the template, which can't see the constants outside the class.
   */
  protected readonly home = home;
  protected readonly settings = settings;
  /**
   * Set by the button, cleared by the sheet and by each navigation.
   */
  protected payment100Status = false;

  /**
   * The subscription has to be made here: without an argument, takeUntilDestroyed works only while
   * the component is being constructed.
   */
  constructor() {
    inject(LegacyPayments).forgetCardCustomer();
    // It lies under every screen, so its sheet would stay over the one to which the history leads.
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => (this.payment100Status = false));
  }

  /**
   * While the sheet is open no link is current, so the button alone is highlighted. Otherwise
   * '/postlogin/menu/settings100' marks the settings, and an address outside both areas marks
   * neither.
   */
  protected isAt({ addresses }: Area): boolean {
    return !this.payment100Status && this.router.url.startsWith(addresses);
  }
}
