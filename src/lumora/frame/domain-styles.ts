/*
 * Finds the domain that owns a page and appends a link to its style sheet, unless that domain is
 * already noted in a set. The note is made before the download ends, so pages that open meanwhile
 * add no second link, and a failure takes both link and note away.
 */
import { inject, Injectable } from '@angular/core';
import { ServiceConfigService } from '#core/calls/service-config';
import { DomainRegistry } from '#core/domains/registry';
import { Lasts } from '#core/session/lasts';

/** Adds the style sheet of a domain when one of its pages first shows. */
@Injectable({ providedIn: 'root' })
export class DomainStyles {
  private readonly registry = inject(DomainRegistry);
  private readonly config = inject(ServiceConfigService);
  @Lasts('page') private readonly domainsCSSLoaded = new Set<string>();

  async loadFor(pageId: string): Promise<void> {
    this.loadCSS((await this.registry.owner('pages', pageId))?.name);
  }

  loadCSS(domain?: string): void {
    const { domainCssUrl } = this.config.getLumoraConfig();
    if (!domainCssUrl || !domain || this.domainsCSSLoaded.has(domain)) return;
    this.domainsCSSLoaded.add(domain);
    // Fills every place: "/{DOMAIN_NAME}/{DOMAIN_NAME}.css" becomes "/cards/cards.css" for
    // "cards".
    const href = domainCssUrl.replaceAll('{DOMAIN_NAME}', domain);
    const link = document.createElement('link');
    Object.assign(link, { href, type: 'text/css', rel: 'stylesheet', media: 'screen,print' });
    // The domain's next page tries again.
    link.onerror = () => {
      link.remove();
      this.domainsCSSLoaded.delete(domain);
    };
    document.head.append(link);
  }
}
