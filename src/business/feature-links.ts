import { inject, Injectable } from '@angular/core';
import { LinkTargets } from '#core/app/link-targets';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { DomainRegistry } from '#core/domains/registry';
import { MarketLinks } from '#core/market/market-links';
import { NotificationService } from '#core/step-up/notification-service';
import { linkOutTo } from '#core/step-up/notifications';

/** For pages that lead to other features by their link keys, whichever generation these are of. */
@Injectable({ providedIn: 'root' })
export class FeatureLinks {
  private readonly registry = inject(DomainRegistry);
  private readonly targets = inject(LinkTargets);
  private readonly pages = inject(LumoraPages);
  private readonly market = inject(MarketLinks);
  private readonly bus = inject(NotificationService);

  /** The market has it, and some domain brings it. */
  async isOffered(link: string): Promise<boolean> {
    return this.market.has(link) && (await this.registry.has('links', link));
  }

  async offered<Link extends string>(links: readonly Link[]): Promise<ReadonlySet<Link>> {
    const isOffered = await Promise.all(links.map((link) => this.isOffered(link)));
    return new Set(links.filter((_, index) => isOffered[index]));
  }

  /** The way back from there leads to the page that shows now. */
  async open(link: string, params?: LinkParameters): Promise<void> {
    const target = await this.targets.find(link);
    if (target?.pages) return this.pages.leadOn(link, params);
    this.bus.notify(linkOutTo(link, params));
  }
}
