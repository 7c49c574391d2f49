import { inject, Injectable } from '@angular/core';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { DomainRegistry } from '#core/domains/registry';

/**
 * What customers do with shares, by the names that links know: the page or link, which any feature may bring, and its
 * icon.
 */
export const services = {
  tradenow: ['LVQ_STOCKSERVICES_TRADENOW', 'c-exchange'],
  tradestatus: ['LVQ_STOCKSERVICES_TRADESTATUS', 'c-history'],
  stockholdings: ['LVQ_STOCKSERVICES_STOCKHOLDINGS', 'c-portfolio'],
  watchlist: ['LVQ_STOCKSERVICES_WATCHLISTS', 'c-watchlist'],
  browse: ['LVQ_STOCKSERVICES_BROWSE', 'c-search'],
  toptradedstocks: ['LVQ_STOCKSERVICES_TOPTRADEDSTOCKS', 'c-trend-up'],
  marketnews: ['LVQ_STOCKSERVICES_MARKETNEWS', 'c-chat'],
  accountdetails: ['LVQ_STOCKSERVICES_ACCOUNTDETAILS', 'c-statement'],
} as const;

/** Further pages that links know by name. The menu doesn't offer them. */
export const unlisted = {
  accountopening: 'LVQ_STOCKSERVICES_AO',
  stockserviceaop: 'LVQ_STOCKSERVICES_AOP',
  pendingApplicationPage: 'LVQ_PENDING_APPLICATION',
  pendingApplicationW8BenPage: 'LVQ_W8BEN_PENDING_APPLICATION',
  IFP_TARGET_PAGE: 'LVQ_STOCKSERVICES_IFP',
  IFP_DISCLAIMER_TARGET_PAGE: 'LVQ_STOCKSERVICES_IFP_DISCLAIMER',
  vcSoftBlockError: 'LVQ_STOCKSERVICES_ERR',
  error: 'LVQ_STOCKSERVICES_ERR',
} as const;

export type Service = keyof typeof services;
type Unlisted = keyof typeof unlisted;
type StockPage =
  (typeof services)[Service][0] | (typeof unlisted)[Unlisted] | 'LVQ_STOCKSERVICES_STOCKDETAIL';

export const isUnlisted = (name: unknown): name is Unlisted =>
  typeof name === 'string' && Object.hasOwn(unlisted, name);

/** The ways among the pages of shares. Each is offered once a feature brings it. */
@Injectable({ providedIn: 'root' })
export class StockPages {
  private readonly registry = inject(DomainRegistry);
  private readonly pages = inject(LumoraPages);

  async offered(): Promise<readonly Service[]> {
    const all = Object.keys(services) as Service[];
    const isThere = await Promise.all(all.map((service) => this.isBrought(services[service][0])));
    return all.filter((_, place) => isThere[place]);
  }

  private async isBrought(name: string): Promise<boolean> {
    return (await this.registry.has('pages', name)) || this.registry.has('links', name);
  }

  /** The way back from there leads here. */
  open(page: StockPage, params?: LinkParameters): void {
    this.pages.leadTo(page, params);
  }
}
