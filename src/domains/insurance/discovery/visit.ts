import { inject, Injectable } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { PageRoad } from '#lumora/providers/page-road';
import type { Kind } from './covers';
import type { Section } from '../shared/section';
import type { CreditScreen, DiscoveryContent, Insight, Product } from './discovery';

interface Visit {
  readonly content?: DiscoveryContent;
  /** Those that lead somewhere in this market. */
  readonly links: ReadonlySet<string>;
  /** The feature to which he wants to go on. */
  readonly link?: string;
  /** Of the icon that he has tapped. */
  readonly kind?: Kind;
  readonly insight?: Insight;
  readonly creditScreen?: CreditScreen;
  readonly product?: Product;
  readonly section?: Section;
}

/** What the customer has before him while he looks for insurance, for all its pages. */
@Injectable({ providedIn: 'root' })
export class DiscoveryVisit extends PageRoad<Visit> {
  private readonly phone = inject(BridgeService);

  constructor() {
    super(() => ({ links: new Set() }));
  }

  /** By the phone, which asks to whom. The friend needs the whole address. */
  share(contentId: string): void {
    const link = this.need('content').shareLinks.get(contentId);
    if (link)
      this.phone
        .handleShareReferalUrl(new URL(link, location.origin).href)
        .subscribe({ error: () => undefined });
  }
}
