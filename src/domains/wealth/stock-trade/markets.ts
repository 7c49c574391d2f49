/** On which markets a customer trades, and on which he could. */
import type { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import type { CustomerProfile } from '#core/stores/customer-profile';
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

/** He has the app of digital wealth, or belongs to it: it doesn't trade on all markets. */
export const isDigital = (
  common: Pick<CommonService, 'isKrqFlow' | 'getCustomerSegment'>,
  profile: Pick<CustomerProfile, 'customerSegment'> | undefined,
): boolean =>
  common.isKrqFlow || common.getCustomerSegment(profile?.customerSegment) === segments.digitalWealth;

/** Those of his accounts, in their order. In digital wealth, the bank offers only some of them. */
export const marketsFor = (
  accounts: Accounts,
  rules: Readonly<FunctionsEligible>,
  isKrq: boolean,
): readonly StockMarket[] => marketsOf(accounts).filter((market) => takesPurchases(market, rules, isKrq));

/** On others, customers of digital wealth can only sell what they have. */
export const takesPurchases = (
  market: StockMarket,
  rules: Readonly<FunctionsEligible>,
  isKrq: boolean,
): boolean => !isKrq || marketRule(rules, market)?.isKRQSupported === true;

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
