import { inject, Injectable } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';

/** Leads to pages of the bank that are not in the app. */
@Injectable({ providedIn: 'root' })
export class HelpLinks {
  private readonly bridge = inject(BridgeService);

  /** Only the bank's own pages and secure ones are opened. */
  open(address: string): void {
    const { href, origin, protocol } = new URL(address, document.baseURI);
    if (origin !== location.origin && protocol !== 'https:') return;
    this.bridge.openLinkInBrowser(href).subscribe({ error: () => window.open(href, '_blank', 'noopener') });
  }
}
