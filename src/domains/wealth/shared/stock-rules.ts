import { type Decimal, decimalsOf } from '#base/money';
import { lookUp } from '#base/words';
import type { FunctionsEligible, LumoraRules } from '#core/stores/global-config';
import {
  type ChartInterval,
  type ChartSpan,
  marketBy,
  type MarketId,
  marketIdOf,
  type StockMarket,
  StockMarketCode,
  type StockOrderType,
} from './stock-records';

/** How shares are ordered on one market. */
export interface MarketRule {
  /** Its id, or the key that the rule has for it. */
  readonly market: string;
  /** Customers of digital wealth trade there, and the others do. */
  readonly isKRQSupported: boolean;
  readonly isNonKRQSupported: boolean;
  /** `goodTilDays`: how long such an order can wait. */
  readonly supportedOrderTypes: readonly {
    readonly orderType: StockOrderType;
    readonly goodTilDays: number;
  }[];
  /** Decimals of a price. In the United States those of prices below one can differ. */
  readonly decimalPoints?: number;
  readonly dpForPriceLessThan1?: number;
  readonly dpForPriceNotLessThan1?: number;
}

/** As it is downloaded. It has its own names for the types of orders. */
interface ServedMarketRule extends Omit<MarketRule, 'supportedOrderTypes'> {
  readonly supportedOrderTypes?: readonly { readonly orderType: string; readonly goodTilDays: number }[];
}

/** The intervals that go with a chart's span, the usual one first. */
interface ChartRule {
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
  /** Of days on the pages of an order. */
  readonly stockServiceDateFormatEnhance?: string;
  /** Shares of the first market have warrants, contracts and company figures beside their quote. */
  readonly tradeNowShowQuoteDetails?: readonly { readonly market: string }[];
  readonly eBrkChartTimeIntervalSpan?: readonly ChartRule[];
  /** `stockDetailSwitchToDelayQuote`: prices come some minutes late. */
  readonly switch?: {
    readonly stockDetailSwitchToDelayQuote?: boolean;
    /** A quote's figures stand under headings that close. */
    readonly stockDetailSwitchToRealAccordianQuote?: boolean;
  };
  /** What to mind about prices stands behind a link, and not on the page. */
  readonly importantNoticeShowAsLinkFlag?: boolean;
  /** Rows that stand in for the leading shares while they load. */
  readonly browseTopTenShimmerCount?: number;
  /** Investors can see in any of these currencies what their shares are worth. */
  readonly supportedAlternateCurrency?: readonly string[];
  /** Of this amount the bank says what it comes to in another currency. */
  readonly bulkFXRateFromAmount?: number | string;
  /** The exchanges of each market, beside those that the app knows. */
  readonly stockMarketExchangeMapping?: Readonly<Record<string, string | readonly string[]>>;
  /** How spreadsheets name a market, by its id or its name. "ALL" stands for all of them. */
  readonly seMarketMapping?: Readonly<Record<string, number | string>>;
}

/** How the market takes orders for shares on pages. */
interface RegionalRules {
  /** Customers confirm no order before they have ticked that they know what it means. */
  readonly customerAcknowledgementEnabled?: boolean;
  /** The result names the share, and where it is traded. */
  readonly isStockExchangeCodeToBeDisplayed?: boolean;
  /** The way from an order to its share is open only where the bank has a quote. */
  readonly viewSpecificStockInformation?: boolean;
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly specificRegionalConfig?: RegionalRules;
  }
  interface FunctionsEligible {
    /** Beside the list, a market may stand with the key by which the list names it. */
    eBrokerageRule?: { readonly eBrkTransactionType: readonly ServedMarketRule[] } & Readonly<
      Partial<Record<StockMarket | MarketId, string>>
    >;
    eBrokerageLumoraRule?: StockPageRules;
  }
}

const orderTypes: Readonly<Record<string, StockOrderType>> = {
  Limit: 'NORMAL_LIMIT_ORDER',
  EnhancedLimit: 'ENHANCED_LIMIT_ORDER',
  Market: 'MARKET_ORDER',
  StopLoss: 'STOP_LOSS_ORDER',
  StopLossMarket: 'STOP_LOSS_MARKET_ORDER',
  AuctionLimit: 'AT_AUCTION_LIMIT_ORDER',
  AuctionLimitMarket: 'AT_AUCTION_MARKET_ORDER',
};

const known = Object.values(orderTypes);

/** Types of orders that the app doesn't know are left out. */
export function marketRule(
  { eBrokerageRule }: Readonly<FunctionsEligible>,
  stockMarket: StockMarket | undefined,
): MarketRule | undefined {
  const id = marketIdOf(stockMarket);
  const key = (stockMarket && eBrokerageRule?.[stockMarket]) ?? (id && eBrokerageRule?.[id]) ?? id;
  const rule = eBrokerageRule?.eBrkTransactionType.findLast(({ market }) => market === key);
  return (
    rule && {
      ...rule,
      supportedOrderTypes: (rule.supportedOrderTypes ?? []).flatMap(({ orderType: name, goodTilDays }) => {
        const orderType = known.find((one) => one === name) ?? lookUp(orderTypes, name, undefined);
        return orderType ? [{ orderType, goodTilDays }] : [];
      }),
    }
  );
}

type PriceDecimals = (
  rules: Readonly<FunctionsEligible>,
  stockMarket: StockMarket | undefined,
  price: Decimal | undefined,
) => number;

/** None that the price has gets lost. `usual`: where the market has no rule. */
const decimalsBy =
  (usual: number): PriceDecimals =>
  (rules, stockMarket, price) => {
    const {
      decimalPoints = usual,
      dpForPriceLessThan1: below,
      dpForPriceNotLessThan1: above,
    } = marketRule(rules, stockMarket) ?? {};
    const byPrice = price && Number(price) < 1 ? below : above;
    const areBoth = stockMarket === StockMarketCode.US && below !== undefined && above !== undefined;
    return Math.max((areBoth ? byPrice : undefined) ?? decimalPoints, price ? decimalsOf(price) : 0);
  };

export const priceDecimalsOf = decimalsBy(2);
/** Of a price that the customer names: exchanges take finer ones for cheap shares, whatever the last one was. */
export const typedDecimalsOf = decimalsBy(3);

/** As the market's rule has it, else by the exchanges that the app knows. */
export function marketOfExchange(
  { eBrokerageLumoraRule }: Readonly<FunctionsEligible>,
  exchange: string | undefined,
): StockMarket | undefined {
  const { stockMarketExchangeMapping = {} } = eBrokerageLumoraRule ?? {};
  const [name] =
    Object.entries(stockMarketExchangeMapping).find(
      ([, exchanges]) => exchange && [exchanges].flat().includes(exchange),
    ) ?? [];
  return marketBy(name) ?? marketBy(exchange);
}

export function marketIndexOf({ functionsEligible }: LumoraRules, market: StockMarket | undefined): string {
  const indexes = functionsEligible?.eBrokerageLumoraRule?.seMarketMapping ?? {};
  const name = Object.keys(indexes).find((one) => (market ? marketBy(one) === market : one === 'ALL'));
  return String((name && indexes[name]) ?? '');
}
