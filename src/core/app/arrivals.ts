import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { screenOwners } from '#core/session/shared-news';

/** What the legacy side hears when the container arrives below an address: it makes room then. */
const news = [
  ['/postlogin/dashboard/', 'container:r47Dashboard'],
  ['/postlogin/menu/', 'container:r47NativeMenu'],
] as const;

/** The legacy pages' name for the container, and the screen that it means. */
const entrance = '/qjvapp';
const home = '/postlogin/dashboard/dashboard_101';

/** Keeps the router and the legacy pages in step, which share the address. */
@Injectable({ providedIn: 'root' })
export class Arrivals {
  private readonly router = inject(Router);
  private readonly owners = screenOwners();

  listen(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.arrive(event.urlAfterRedirects);
    });
    this.owners.subscribe((owner) => {
      if (owner === 'container') this.nameOwner(this.router.url);
    });
  }

  /** Only the router knows which of the two newer generations shows in the container's element. */
  private nameOwner(address: string): void {
    screenOwner.giveTo(address.startsWith('/lumora') ? 'designSystem' : 'container');
  }

  private arrive(address: string): void {
    // Behind a legacy page the router follows the address unseen.
    if (screenOwner.current !== 'legacy' && address !== '/none') this.nameOwner(address);
    if (address === entrance) void this.router.navigateByUrl(home, { replaceUrl: true });
    for (const [path, name] of news) if (address.startsWith(path)) sendPageEvent(document, name);
  }
}
