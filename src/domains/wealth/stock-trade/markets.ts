/** On which markets a customer trades, and on which he could. */
import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import { AppStore } from '#core/stores/app-store';
import type { FunctionsEligible } from '#core/stores/global-config';
import {
  type BrokerageAccount,
  type MarketId,
  marketIds,
  marketsOf,
  StockMarketCode,
  type StockMarket,
} from '../shared/stock-records';
import { marketRule } from '../shared/stock-rules';

export const allMarkets: readonly StockMarket[] = Object.values(StockMarketCode);

type Accounts = readonly Pick<BrokerageAccount, 'stockDetails'>[];

/** The markets of the customer who is signed on. Digital wealth doesn't trade on all of them. */
@Injectable({ providedIn: 'root' })
export class CustomerMarkets {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  /** Those on which he can buy from these accounts, in their order. */
  of(accounts: Accounts): readonly StockMarket[] {
    return marketsOf(accounts).filter(this.takesPurchases);
  }

  /** On others, customers of digital wealth can only sell what they have. */
  readonly takesPurchases = (market: StockMarket): boolean =>
    !this.isDigital || marketRule(this.rules, market)?.isKRQSupported === true;

  /** Those on which he could trade besides. */
  besides(accounts: Accounts): readonly MarketId[] {
    return furtherMarkets(accounts, this.rules, this.isDigital);
  }

  private get rules() {
    return this.store.getGlobalConfig().functionsEligible;
  }

  /** He has the app of digital wealth, or belongs to it. */
  private get isDigital(): boolean {
    const segment = this.common.getCustomerSegment(this.store.getCustomerProfile()?.customerSegment);
    return this.common.isKrqFlow || segment === segments.digitalWealth;
  }
}

/** Those on which he could trade besides. The two of mainland China come together only. */
export function furtherMarkets(
  accounts: Accounts,
  rules: Readonly<FunctionsEligible>,
  isKrq: boolean,
): readonly MarketId[] {
  const held = marketsOf(accounts.filter(({ stockDetails }) => stockDetails));
  const further = marketIds.filter((id) => {
    const rule = marketRule(rules, StockMarketCode[id]);
    const isOffered = isKrq ? rule?.isKRQSupported : rule?.isNonKRQSupported;
    return isOffered && !held.includes(StockMarketCode[id]);
  });
  const isPair = further.includes('SH') === further.includes('SZ');
  return isPair ? further : further.filter((market) => market !== 'SH' && market !== 'SZ');
}

/** For the opening of his account there: "US_CH_HK", or "CH_only". The two of mainland China count as one. */
export function flowOf(markets: readonly MarketId[]): string {
  const tokens: Partial<Record<MarketId, string>> = { US: 'US', HK: 'HK', SH: 'CH', SZ: 'CH' };
  const [first = '', ...more] = new Set(markets.flatMap((market) => tokens[market] ?? []));
  return first && more.length === 0 ? `${first}_only` : [first, ...more].join('_');
}
