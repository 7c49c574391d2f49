import { inject, Injectable } from '@angular/core';
import { onPageEvent } from '#base/page-events';
import { session } from '#base/session';
import { Deeplinks } from '#core/app/deeplinks';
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

/** By link key. */
const pageOf = {
  LUMORA_CHATOPTIN: 'lvq-pg-wa-optin-100',
  LUMORA_CHATOPTOUT: 'lvq-pg-wa-optout-100',
  LUMORA_MYPOCKET: 'lvq-pg-savedoffers-000',
} as const;

/** Opens design-system pages over the container for links that reach the app from outside. */
@Injectable({ providedIn: 'root' })
export class LumoraLinks {
  private readonly handOver = inject(HandOver);
  private readonly deeplinks = inject(Deeplinks);
  private readonly pages = inject(LumoraPages);
  private readonly common = inject(CommonService);

  listen(): void {
    onPageEvent(document, 'r47:lumoraWhatsapp', (link) =>
      this.open(link?.extra?.isOptout ? 'LUMORA_CHATOPTOUT' : 'LUMORA_CHATOPTIN'),
    );
    onPageEvent(document, 'r47:lumoraMyPocket', () => this.open('LUMORA_MYPOCKET'));
  }

  private open(key: keyof typeof pageOf): void {
    // They are about a customer: whoever is not signed on does that first.
    if (session.state !== 'customer') return void this.deeplinks.openOrGiveUp({ key });
    this.common.keyboardAction(false);
    this.common.isCoreDashboardFlow = true;
    this.handOver.showContainer();
    this.pages.show(pageOf[key]);
  }
}
