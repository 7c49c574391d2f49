/** The rules of an order for shares, for screens and pages alike. Amounts are in the share's currency. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { proposed } from '#base/told';
import { lookUp } from '#base/words';
import type { CommonService } from '#core/market/common-service';
import {
  type BrokerageAccount,
  type BrokerageSettlementAccount,
  type CustomerAgreement,
  type DerivativeKnowledge,
  isOpen,
  type StockHindrance,
  type StockMarket,
  type StockOrderRecord,
  type StockOrderType,
  type StockOrderWish,
  type StockQuote,
  type StockSide,
} from '../shared/stock-records';
import type { MarketRule } from '../shared/stock-rules';
import { weekdaysBetween } from '../shared/trading-days';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers agree in the app to be named to the exchanges that ask who buys. */
    isEbrokerageBCANSupported?: boolean;
    /** Customers agree in the app to be named to the exchange of Hong Kong, and to no other. */
    isStockInvestorIDEnabled?: boolean;
  }
}

/** What the customer has chosen so far. */
export interface StockDraft {
  side: StockSide;
  orderType: StockOrderType;
  price?: Decimal;
  /** The order waits until the share costs this. */
  stopLossPrice?: Decimal;
  quantity?: Decimal;
  /** The quantity need not be whole lots. */
  isOddLot: boolean;
  orderValidityDate: Day;
  /** Holds the shares. */
  account?: BrokerageAccount;
  /** Pays, or gets the proceeds. */
  settlementAccount?: BrokerageSettlementAccount;
}

/** What the bank says before there can be an order. */
export interface StockOrderForm {
  /** With the lots in which it is ordered: of one share, where nobody says. */
  readonly quote: StockQuote & { readonly lotSize: number };
  /** Those that trade on the share's market. */
  readonly accounts: readonly BrokerageAccount[];
  readonly agreement: CustomerAgreement;
  /** By the account's id: how many of these shares he can sell, as far as the bank says. */
  readonly sellable: Readonly<Record<string, Decimal>>;
  /** By currency: what one unit of it buys of the share's, as far as the bank says. */
  readonly rates: Readonly<Record<string, Decimal>>;
  /** On which there is trade, so that orders can wait until then. */
  readonly tradingDates: readonly Day[];
  /** He belongs to digital wealth, for which the bank buys nothing on this market. What he holds there he can sell. */
  readonly isForSalesOnly?: boolean;
}

// What can be ordered

interface Terms {
  /** The customer names the price. Otherwise it is the market's. */
  readonly isPriced: boolean;
  /** It waits until the share has fallen to a price. */
  readonly isStopLoss: boolean;
}

const terms = (isPriced: boolean, isStopLoss = false): Terms => ({ isPriced, isStopLoss });

export const termsOf: Readonly<Record<StockOrderType, Terms>> = {
  NORMAL_LIMIT_ORDER: terms(true),
  ENHANCED_LIMIT_ORDER: terms(true),
  MARKET_ORDER: terms(false),
  STOP_LOSS_ORDER: terms(true, true),
  STOP_LOSS_MARKET_ORDER: terms(false, true),
  AT_AUCTION_LIMIT_ORDER: terms(true),
  AT_AUCTION_MARKET_ORDER: terms(false),
};

/** By the market's rule. Without one, at the customer's own price. Only who sells can limit a loss. */
export const orderTypesFor = (rule: MarketRule | undefined, side: StockSide): readonly StockOrderType[] =>
  rule
    ? rule.supportedOrderTypes
        .map(({ orderType }) => orderType)
        .filter((orderType) => side === 'SELL' || !termsOf[orderType].isStopLoss)
    : ['NORMAL_LIMIT_ORDER'];

/** How long an order can wait. Of markets without a rule, a month. */
export function goodTilDays(rule: MarketRule | undefined, orderType: StockOrderType): number {
  if (!rule) return 30;
  return rule.supportedOrderTypes.findLast((one) => one.orderType === orderType)?.goodTilDays ?? 0;
}

/**
 * The days until which it can wait, as the bank has them, or weekdays where it names none. On the first, the session is
 * under way, or comes next.
 */
export function validityDays(
  rule: MarketRule | undefined,
  orderType: StockOrderType,
  { tradingDates }: Pick<StockOrderForm, 'tradingDates'>,
): readonly Day[] {
  const most = goodTilDays(rule, orderType);
  // Over a weekend, the first of them is two days away.
  const days = tradingDates.length > 0 ? tradingDates : weekdaysBetween(today(), addDays(today(), most + 2));
  const [first = today()] = days;
  return days.filter((day) => day <= addDays(first, most));
}

/**
 * What follows from a change. All that is still possible stays; other accounts, types and days make way for the first
 * ones. With a loss to limit, the price is the lowest, and means another thing than before: it begins anew.
 */
export function fitted(
  before: StockDraft,
  change: Partial<StockDraft>,
  {
    accounts,
    quote,
    tradingDates,
    sellable,
  }: Pick<StockOrderForm, 'accounts' | 'quote' | 'tradingDates' | 'sellable'>,
  rule: MarketRule | undefined,
): Partial<StockDraft> {
  const next = { ...before, ...change };
  // Who sells begins with an account that has some, and who buys with one that can pay.
  const isFit = ({ accountId, settlementAccounts = [] }: BrokerageAccount) =>
    next.side === 'SELL' ? isPositive(sellable[accountId]) : settlementAccounts.length > 0;
  const account =
    accounts.find((one) => one.accountId === next.account?.accountId) ?? proposed(accounts, isFit);
  const payers = account?.settlementAccounts ?? [];
  const payer = next.settlementAccount?.settlementAccountId;
  const types = orderTypesFor(rule, next.side);
  const orderType = types.includes(next.orderType) ? next.orderType : (types[0] ?? next.orderType);
  const days = validityDays(rule, orderType, { tradingDates });
  const { isStopLoss } = termsOf[orderType];
  return {
    account,
    settlementAccount: proposed(payers, (one) => one.settlementAccountId === payer),
    orderType,
    orderValidityDate: days.includes(next.orderValidityDate) ? next.orderValidityDate : (days[0] ?? ''),
    ...(isStopLoss !== termsOf[before.orderType].isStopLoss && {
      price: isStopLoss ? undefined : quote.lastTradedPrice,
    }),
  };
}

// What it comes to

/** Without fees. Where the market sets the price, at the last one. */
export function worthOf(
  { orderType, price, stopLossPrice, quantity }: StockDraft,
  { lastTradedPrice }: Partial<Pick<StockQuote, 'lastTradedPrice'>>,
): Decimal | undefined {
  const { isPriced, isStopLoss } = termsOf[orderType];
  const unpriced = isStopLoss ? stopLossPrice : lastTradedPrice;
  const each = isPriced ? price : unpriced;
  return each && quantity ? (new Big(each).times(quantity).toFixed() as Decimal) : undefined;
}

/** What the account can pay. Without one, nothing. Missing: the bank hasn't said, or not what its money buys. */
export function purchasingPower(
  account: BrokerageSettlementAccount | undefined,
  rates: StockOrderForm['rates'],
): Decimal | undefined {
  if (!account) return '0.00' as Decimal;
  const rate = rates[account.currencyCode];
  return account.totalBuyingPower && rate
    ? (new Big(account.totalBuyingPower).times(rate).toFixed(2) as Decimal)
    : undefined;
}

// What is wrong with it

export interface OrderFaults {
  /** "closed": he can only sell there. */
  readonly side?: 'closed' | undefined;
  readonly price?: 'missing' | undefined;
  /** "reached": the share costs no more than that now. */
  readonly stopLossPrice?: 'missing' | 'reached' | undefined;
  /** "lots": it is no multiple of the share's. "notHeld": he can't sell as many. */
  readonly quantity?: 'missing' | 'lots' | 'notHeld' | undefined;
  /** It is more than his account can pay. */
  readonly amount?: 'tooMuch' | undefined;
}

/** None while the bank can't say. */
export const sellableIn = (
  { account }: Pick<StockDraft, 'account'>,
  { sellable }: Pick<StockOrderForm, 'sellable'>,
): Decimal => sellable[account?.accountId ?? ''] ?? ('0' as Decimal);

function quantityFault(draft: StockDraft, form: StockOrderForm): OrderFaults['quantity'] {
  const { quantity, side, isOddLot } = draft;
  if (!isPositive(quantity)) return 'missing';
  if (!new Big(quantity).mod(isOddLot ? 1 : form.quote.lotSize).eq(0)) return 'lots';
  return side === 'SELL' && new Big(quantity).gt(sellableIn(draft, form)) ? 'notHeld' : undefined;
}

function stopLossFault(draft: StockDraft, form: StockOrderForm): OrderFaults['stopLossPrice'] {
  const { stopLossPrice } = draft;
  const { lastTradedPrice } = form.quote;
  if (!isPositive(stopLossPrice)) return 'missing';
  return lastTradedPrice && new Big(stopLossPrice).gte(lastTradedPrice) ? 'reached' : undefined;
}

export const isClosed = (
  { side }: Pick<StockDraft, 'side'>,
  { isForSalesOnly = false }: Pick<StockOrderForm, 'isForSalesOnly'>,
): boolean => side === 'BUY' && isForSalesOnly;

export function faultsIn(draft: StockDraft, form: StockOrderForm): OrderFaults {
  const { isPriced, isStopLoss } = termsOf[draft.orderType];
  const most = purchasingPower(draft.settlementAccount, form.rates);
  const worth = worthOf(draft, form.quote);
  const isTooMuch = draft.side === 'BUY' && most && worth && new Big(worth).gt(most);
  return {
    side: isClosed(draft, form) ? 'closed' : undefined,
    price: isPriced && !isPositive(draft.price) ? 'missing' : undefined,
    stopLossPrice: isStopLoss ? stopLossFault(draft, form) : undefined,
    quantity: quantityFault(draft, form),
    amount: isTooMuch ? 'tooMuch' : undefined,
  };
}

/** As the bank takes it, with what belongs to its type only. Nothing while something is missing. */
export function wishOf(
  { stockCode, stockMarket }: Pick<StockQuote, 'stockCode' | 'stockMarket'>,
  draft: StockDraft,
): StockOrderWish | undefined {
  const { orderType, price, stopLossPrice, quantity, settlementAccount, isOddLot } = draft;
  const { isPriced, isStopLoss } = termsOf[orderType];
  if (!quantity || !settlementAccount) return undefined;
  return {
    stockCode,
    stockMarket,
    securityBrokerageTradeType: draft.side,
    securityBrokerageOrderType: orderType,
    unitCount: quantity,
    ...(isPriced && price && { price }),
    ...(isStopLoss && stopLossPrice && { stopLossPrice }),
    orderValidityDate: draft.orderValidityDate,
    settlementAccountId: settlementAccount.settlementAccountId,
    ...(isOddLot && { oddLotFlag: true }),
  };
}

/** In which the share is traded, and paid. On one market, shares can have several. The bank may name only amounts. */
export const currenciesOf = (
  { currencyCode: securityCurrencyCode }: Pick<StockQuote, 'currencyCode'>,
  { settlementAccount }: Pick<StockDraft, 'settlementAccount'>,
) => ({ securityCurrencyCode, localCurrencyCode: settlementAccount?.currencyCode || undefined });

// What the bank wants first

/**
 * He knows where the market's data come from, and owes its exchange no agreement. On a market that the bank doesn't name,
 * there is nothing to agree to.
 */
export const hasAgreed = (
  { thirdPartyAgreementFlag, marketAgreementDetails }: CustomerAgreement,
  stockMarket: StockMarket,
): boolean =>
  thirdPartyAgreementFlag !== false &&
  !marketAgreementDetails.some((one) => one.stockMarket === stockMarket && !one.marketAgreementFlag);

/** Where the customer puts right what keeps the bank from taking his order. */
export type StockRemedy = 'agreement' | 'identification' | 'knowledge' | 'funds';

const remedies: Readonly<Record<StockHindrance | 'INSUFFICIENT_FUNDS', StockRemedy>> = {
  AGREEMENT_MISSING: 'agreement',
  BCAN_HK: 'identification',
  BCAN_CN: 'identification',
  KNE_ETF: 'knowledge',
  KNE_STRUCTURE: 'knowledge',
  KNE_ETF_AND_STRUCTURE: 'knowledge',
  INSUFFICIENT_FUNDS: 'funds',
};

/** By the code of the bank's refusal. Nothing where it is none of these, or where nobody agrees to it in the app. */
export function remedyFor(
  customCode: string,
  common: Pick<CommonService, 'getFeatureRuleByKey'>,
): StockRemedy | undefined {
  const remedy = lookUp(remedies, customCode, undefined);
  const isOffered =
    remedy !== 'identification' ||
    common.getFeatureRuleByKey('isEbrokerageBCANSupported') === true ||
    (customCode === 'BCAN_HK' && common.getFeatureRuleByKey('isStockInvestorIDEnabled') === true);
  return isOffered ? remedy : undefined;
}

/** The one whose exchange wants his name first, as the link to his consents takes it. */
export const unidentifiedMarket = (customCode: string): string => customCode.slice('BCAN_'.length);

const unknowns: Readonly<Partial<Record<StockHindrance, DerivativeKnowledge['products']>>> = {
  KNE_ETF: ['ETF'],
  KNE_STRUCTURE: ['STRUCTURE'],
  KNE_ETF_AND_STRUCTURE: ['ETF', 'STRUCTURE'],
};

/** What he has to know first, by the code of the refusal. */
export const unknownProducts = (customCode: string): DerivativeKnowledge['products'] =>
  unknowns[customCode as StockHindrance] ?? [];

// What can be done with it later

/** What can be done with an order of this type while it is open. */
const changes: Readonly<Record<StockOrderType, readonly ('cancel' | 'modify')[]>> = {
  NORMAL_LIMIT_ORDER: ['cancel', 'modify'],
  ENHANCED_LIMIT_ORDER: ['cancel', 'modify'],
  MARKET_ORDER: ['cancel'],
  STOP_LOSS_ORDER: ['cancel'],
  STOP_LOSS_MARKET_ORDER: ['cancel'],
  AT_AUCTION_LIMIT_ORDER: ['cancel', 'modify'],
  AT_AUCTION_MARKET_ORDER: ['cancel', 'modify'],
};

type Changeable = Pick<
  StockOrderRecord,
  'orderReferenceNumber' | 'securitiesBrokerageOrderStatus' | 'isWaiting' | 'securityBrokerageOrderType'
>;

/** Nothing with a status or a type that the app doesn't know, or where the bank gives no reference by which to name it. */
const changesOf = (order: Changeable): (typeof changes)[StockOrderType] =>
  order.orderReferenceNumber && isOpen(order) ? lookUp(changes, order.securityBrokerageOrderType, []) : [];

/** It is open until the share reaches its price. What becomes of any other shows among his orders. */
export const waitsForPrice = (
  orderType: Changeable['securityBrokerageOrderType'],
  placed: Pick<Changeable, 'securitiesBrokerageOrderStatus'> = {},
): boolean => {
  const { isPriced, isStopLoss } = lookUp(termsOf, orderType, terms(false));
  return isOpen(placed) && (isPriced || isStopLoss);
};

/** The bank has taken it, and it has come to nothing at once. */
export const hasFailed = ({
  securitiesBrokerageOrderStatus: status,
}: Pick<Changeable, 'securitiesBrokerageOrderStatus'> = {}): boolean =>
  status === 'UNSUCCESSFUL' || status === 'CANCELLED';

export const canCancel = (order: Changeable): boolean => changesOf(order).includes('cancel');
/** What the bank takes differs for purchases and sales. */
export const canModify = (
  order: Changeable & Pick<StockOrderRecord, 'securityBrokerageTradeType'>,
): boolean => order.securityBrokerageTradeType !== undefined && changesOf(order).includes('modify');
