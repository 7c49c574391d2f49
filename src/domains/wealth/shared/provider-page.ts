import { inject, Injectable } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { CommonService } from '#core/market/common-service';
import { LumoraService } from '#lumora/stores/lumora-service';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The customer was about to trade in a share that he has looked up with the provider of the market's data. */
    tradeInitiatedFromAastockFlag: boolean;
    /** On this page of the provider's. */
    tradeInitiatedFromAastockPageName: string;
  }
}

/** The link that leads from the provider's page to an order says where it stands. */
export function takeProviderPage(parameters: ParamMap): void {
  const name = parameters.get('aastockPageName');
  if (!name) return;
  const shared = inject(LumoraService);
  shared.setValue('tradeInitiatedFromAastockFlag', true);
  shared.setValue('tradeInitiatedFromAastockPageName', name);
}

/** The way back there. */
@Injectable({ providedIn: 'root' })
export class ProviderPage {
  private readonly common = inject(CommonService);
  private readonly shared = inject(LumoraService);

  get isKnown(): boolean {
    return Boolean(this.shared.getValue('tradeInitiatedFromAastockPageName'));
  }

  /** In the browser, at the market's address followed by the page's name. No name leads to anybody else's page. */
  goBackToAAStock(address: string): void {
    const name = this.shared.getValue('tradeInitiatedFromAastockPageName') ?? '';
    this.shared.clearValue('tradeInitiatedFromAastockPageName');
    this.shared.clearValue('tradeInitiatedFromAastockFlag');
    const start = new URL(address, document.baseURI).href;
    const isTheirs = new URL(address + name, document.baseURI).href.startsWith(start);
    this.common.openInBrowser(isTheirs ? address + name : address);
  }
}
