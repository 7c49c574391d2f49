import type { FunctionsEligible } from '#core/stores/global-config';
import { type MarketId, StockMarketCode, type StockMarket, type StockOrderType } from './stock-records';

/** How shares are ordered on one market. */
export interface MarketRule {
  readonly market: MarketId;
  /** Customers of digital wealth trade there, and the others do. */
  readonly isKRQSupported: boolean;
  readonly isNonKRQSupported: boolean;
  /** `goodTilDays`: how long such an order can wait. */
  readonly supportedOrderTypes: readonly {
    readonly orderType: StockOrderType;
    readonly goodTilDays: number;
  }[];
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    eBrokerageRule?: { readonly eBrkTransactionType: readonly MarketRule[] };
  }
}

export const marketRule = (
  { eBrokerageRule }: Readonly<FunctionsEligible>,
  stockMarket: StockMarket,
): MarketRule | undefined =>
  eBrokerageRule?.eBrkTransactionType.find(({ market }) => StockMarketCode[market] === stockMarket);
