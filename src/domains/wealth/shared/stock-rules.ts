import type { FunctionsEligible } from '#core/stores/global-config';
import {
  type ChartInterval,
  type ChartSpan,
  type MarketId,
  type StockMarket,
  StockMarketCode,
  type StockOrderType,
} from './stock-records';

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

/** The intervals that go with a chart's span, the usual one first. */
export interface ChartRule {
  readonly contentLable: ChartSpan;
  readonly durationApiValue: readonly ChartInterval[];
}

/** What the market's pages on shares show. */
export interface StockPageRules {
  /** A pattern for the names of watchlists. Without it, any name will do. */
  readonly watchListNameReg?: string;
  /** What to mind when an order is cancelled stands under a heading, or in one line. Without either, nothing is said. */
  readonly disableDisclaimer?: boolean;
  readonly isEbrkNewDisclaimer?: boolean;
  readonly eBrkChartTimeIntervalSpan?: readonly ChartRule[];
  /** `stockDetailSwitchToDelayQuote`: prices come some minutes late. */
  readonly switch?: { readonly stockDetailSwitchToDelayQuote?: boolean };
  /** Investors can see in any of these currencies what their shares are worth. */
  readonly supportedAlternateCurrency?: readonly string[];
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    eBrokerageRule?: { readonly eBrkTransactionType: readonly MarketRule[] };
    eBrokerageLumoraRule?: StockPageRules;
  }
}

export const marketRule = (
  { eBrokerageRule }: Readonly<FunctionsEligible>,
  stockMarket: StockMarket,
): MarketRule | undefined =>
  eBrokerageRule?.eBrkTransactionType.find(({ market }) => StockMarketCode[market] === stockMarket);
