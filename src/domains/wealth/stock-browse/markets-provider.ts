import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import type { Tap } from '#lumora/providers/calls';
import type { Pages } from '#core/domains/names';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import {
  type BrokerageAccount,
  marketIdOf,
  type NamedStock,
  type StockHolding,
  type StockMarket,
  type StockSide,
} from '../shared/stock-records';
import { StockTradeRoad } from '../stock-services/public';
import { CustomerMarkets } from '../stock-trade/public';

/** Behind all pages that show shares of the markets on which the customer trades. */
export abstract class MarketsProvider extends LumoraProviderBase {
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly pages = inject(LumoraPages);
  private readonly wayBack = inject(WayBack);
  private readonly order = inject(StockTradeRoad);

  /** The outcome of a page's entry, once the page has what it needs. Without an account there is nothing to show. */
  protected withAccounts(
    begin: (accounts: readonly BrokerageAccount[]) => Observable<unknown> | undefined,
  ): Observable<'ready' | 'accountopening'> {
    return this.load(this.accountsApi.getBrokerageEquitySettlementAccounts(), {
      ok: ({ brokerageAccounts }) => brokerageAccounts,
    }).pipe(
      switchMap((accounts) => {
        const begun = accounts.length > 0 ? begin(accounts) : undefined;
        return begun ? begun.pipe(map(() => 'ready' as const)) : of('accountopening' as const);
      }),
    );
  }

  /** The outcome of a page's entry where the page shows the markets on which he can buy. */
  protected withMarkets(
    begin: (markets: readonly StockMarket[]) => Observable<unknown>,
  ): Observable<'ready' | 'accountopening'> {
    return this.withAccounts((accounts) => {
      const markets = this.customerMarkets.of(accounts);
      return markets.length > 0 ? begin(markets) : undefined;
    });
  }

  /** At home, if he trades there. */
  protected homeAmong(markets: readonly StockMarket[]): StockMarket | undefined {
    const home = markets.find((market) => marketIdOf(market) === this.commonService.countryCode);
    return home ?? markets[0];
  }

  /** Who holds it there can sell it from the same account. */
  openStock({
    payload: { stockCode, stockName, stockMarket, accountId },
  }: Tap<NamedStock & Partial<Pick<StockHolding, 'accountId'>>>): void {
    this.pages.leadTo('LVQ_STOCKSERVICES_STOCKDETAIL', { stockCode, stockName, stockMarket, accountId });
  }

  /** To other pages on shares. */
  follow({ payload: page }: Tap<keyof Pages>): void {
    if (page === 'LVQ_STOCKSERVICES_TRADENOW') this.order.end();
    this.pages.leadTo(page);
  }

  /** In the account that holds them. */
  protected trade({ stockCode, stockName, stockMarket, accountId }: StockHolding, side: StockSide): void {
    this.order.end();
    const params = { stockCode, stockName, stockMarket, side, accountId };
    this.pages.leadTo('LVQ_STOCKSERVICES_TRADENOW', params);
  }

  /** There he agrees to where the prices come from. */
  seeAgreements(): void {
    this.wayBack.leadOn('ebrokerage/exchange-consent');
  }
}
