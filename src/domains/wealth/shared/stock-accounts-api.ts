import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { proposed } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { knownAccounts } from './known-accounts';
import * as read from './stock-readers';
import {
  type BrokerageAccount,
  type BrokerageAccounts,
  marketBy,
  type StockMarket,
  StockMarketCode,
  tradesOn,
} from './stock-records';

/** Where the customer has his shares, and what the bank wants to hear, or leaves out, because of it. */
@Injectable({ providedIn: 'root' })
export class StockAccountsApi extends ApiBase {
  private readonly common = inject(CommonService);
  /** As the bank has told of them last. */
  @Lasts('session') private accounts?: readonly BrokerageAccount[] = undefined;

  /** With a market, those that trade there. */
  getBrokerageEquitySettlementAccounts(stockMarket?: StockMarket): Observable<BrokerageAccounts> {
    const query = { stockMarket, nextStartIndex: '' };
    return this.call('ebrokerage/getBrokerageEquitySettlementAccounts', { query }).pipe(
      map((reply) => read.accountsIn(reply, this.known())),
      tap(({ brokerageAccounts }) => {
        if (!stockMarket) this.accounts = brokerageAccounts;
      }),
    );
  }

  /** What the bank leaves out of its replies. */
  known(market = this.home): read.Known {
    const { functionsEligible: rules } = this.appStore.getGlobalConfig();
    return { market, rules, ...knownAccounts(this.appStore) };
  }

  /** Where the customer is at home, if shares are traded there. */
  get home(): StockMarket {
    return marketBy(this.common.countryCode) ?? StockMarketCode.US;
  }

  /**
   * The bank wants to hear which of his accounts asks: the first that trades on the market, or for some questions the last
   * one. Where none does, it is any. Nobody needs one to ask.
   */
  asking<Answer>(
    market: StockMarket | undefined,
    ask: (accountId?: string) => Observable<Answer>,
    which: 'first' | 'last' = 'first',
  ): Observable<Answer> {
    const accounts = this.accounts
      ? of(this.accounts)
      : this.once('brokerageAccounts', () => this.getBrokerageEquitySettlementAccounts()).pipe(
          map((found) => found?.brokerageAccounts ?? []),
        );
    return accounts.pipe(
      map((all) => proposed(which === 'first' ? all : all.toReversed(), tradesOn(market))),
      switchMap((account) => ask(account?.accountId)),
    );
  }
}
