import { inject, Injectable } from '@angular/core';
import { onPageEvent } from '#base/page-events';
import { HandOver } from '#core/app/hand-over';
import { LumoraPages } from '#core/app/lumora-pages';
import { CommonService } from '#core/market/common-service';

declare module '#base/page-events' {
  interface PageEvents {
    /** A link of the bank's messaging service, to join it or to leave it. */
    'r47:lumoraWhatsapp': { readonly extra?: { readonly isOptout?: boolean } } | null;
    /** A link to the offers that the customer has saved. */
    'r47:lumoraMyPocket': undefined;
  }
}

/** Opens design-system pages over the container for links that reach the app from outside. */
@Injectable({ providedIn: 'root' })
export class LumoraLinks {
  private readonly handOver = inject(HandOver);
  private readonly pages = inject(LumoraPages);
  private readonly common = inject(CommonService);

  listen(): void {
    onPageEvent(document, 'r47:lumoraWhatsapp', (link) =>
      this.open(link?.extra?.isOptout ? 'lvq-pg-wa-optout-100' : 'lvq-pg-wa-optin-100'),
    );
    onPageEvent(document, 'r47:lumoraMyPocket', () => this.open('lvq-pg-savedoffers-000'));
  }

  private open(layoutId: string): void {
    this.common.keyboardAction(false);
    this.common.isCoreDashboardFlow = true;
    this.handOver.showContainer();
    this.pages.show(layoutId);
  }
}
