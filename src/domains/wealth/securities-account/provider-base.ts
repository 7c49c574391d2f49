import { inject } from '@angular/core';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { SecuritiesRoad } from './road';
import { type Market, nameOfMarket } from './securities-accounts';
import { messagesIn } from './standing';
import { landingText, marketsText, standingText, text } from './texts';

/** What the pages share on which an account for shares is opened, or gets further markets. */
export abstract class SecuritiesProvider extends LumoraProviderBase {
  protected readonly road = inject(SecuritiesRoad);
  protected readonly text = this.texts(text);
  private readonly marketsText = this.texts(marketsText);
  private readonly landing = this.texts(landingText);
  private readonly standings = this.texts(standingText);

  protected readonly nameOf = (market: Market): string => nameOfMarket(market, this.marketsText);

  /** How an application stands, in words. */
  protected get messages() {
    return messagesIn({ ...this.landing, ...this.standings });
  }

  /** The phone's own pages have led him here. */
  protected get isFromPhone(): boolean {
    return this.getValue('isWESLEBRKFlow') === true;
  }
}
