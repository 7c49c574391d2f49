import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { fromEvent } from 'rxjs';
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { CommonService } from '#core/market/common-service';
import { dashboards, home } from '#core/routing/home';
import { screenOwners } from '#core/session/shared-news';
import { HandOver } from './hand-over';

/** What the legacy side hears when the container arrives below an address: it makes room then. */
const news = [
  [dashboards, 'container:r47Dashboard'],
  ['/postlogin/menu/', 'container:r47NativeMenu'],
] as const;

/** The legacy pages' name for the container, and the screen that it means. */
const entrance = '/qjvapp';

/** Keeps the router and the legacy pages in step, which share the address. */
@Injectable({ providedIn: 'root' })
export class Arrivals {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly common = inject(CommonService);
  private readonly handOver = inject(HandOver);
  private readonly owners = screenOwners();
  private readonly touches = fromEvent(document, 'pointerdown', { capture: true }).pipe(takeUntilDestroyed());

  listen(): void {
    this.router.events.subscribe((event) => {
      if (!(event instanceof NavigationEnd)) return;
      if (this.isBackAtPhone(event)) this.handOver.backNative();
      else if (this.isStranded(event)) this.leadOn(event);
      else this.arrive(event.urlAfterRedirects);
    });
    this.touches.subscribe(({ target }) => {
      if (target instanceof Element && target.closest('app')) this.takeScreenBack();
    });
    this.owners.subscribe((owner) => {
      if (owner === 'container') this.nameOwner(this.router.url);
    });
  }

  /**
   * The empty address stands for the phone's dashboard when the customer goes back to it. So does every address
   * without a screen when the page starts: the legacy pages don't start by themselves in that app.
   */
  private isBackAtPhone(arrival: NavigationEnd): boolean {
    if (!this.common.isCoreDashboardEnabled) return false;
    return this.isLeftEmpty(arrival) || (arrival.id === 1 && /^#[^/]/.test(location.hash));
  }

  /** Where the phone has no screens of its own, nothing lies behind the empty address. */
  private isStranded(arrival: NavigationEnd): boolean {
    return !this.common.hasPhoneScreens && this.isLeftEmpty(arrival);
  }

  /** The history or a reload has brought the empty address back: nobody is about to fill the screen. */
  private isLeftEmpty({ id, urlAfterRedirects }: NavigationEnd): boolean {
    return urlAfterRedirects === '/none' && (id === 1 || this.isUnasked);
  }

  private get isUnasked(): boolean {
    return this.router.currentNavigation()?.trigger !== 'imperative';
  }

  /** Who goes back from a legacy page wants the screen that has led there, one step further back. */
  private leadOn({ id }: NavigationEnd): void {
    if (id > 1 && screenOwner.current === 'legacy') this.location.back();
    else void this.router.navigateByUrl('/', { replaceUrl: true });
  }

  /** Nobody says when a screen of the phone's has gone from over the page, whose sheets stay away until then. */
  private takeScreenBack(): void {
    const isBack = screenOwner.current === 'phone' && screenOwner.hasSettled;
    if (isBack && this.router.url !== '/none') this.nameOwner(this.router.url);
  }

  /** Only the router knows which of the two newer generations shows in the container's element. */
  private nameOwner(address: string): void {
    screenOwner.giveTo(address.startsWith('/lumora') ? 'designSystem' : 'container');
  }

  private arrive(address: string): void {
    // Behind a legacy page the router follows the address unseen, until the customer goes back to one of its screens.
    if (screenOwner.current === 'legacy' && this.isUnasked && location.hash.startsWith('#/'))
      this.handOver.showContainer();
    if (screenOwner.current !== 'legacy' && address !== '/none') this.nameOwner(address);
    if (address === entrance) void this.router.navigateByUrl(home, { replaceUrl: true });
    // What begins at a dashboard in the web view leads back there, not to the phone's screens or an earlier page.
    if (address.startsWith(dashboards))
      Object.assign(this.common, { isCoreDashboardFlow: true, isLumoraFlow: false, isKrqFlow: false });
    for (const [path, name] of news) if (address.startsWith(path)) sendPageEvent(document, name);
  }
}
