/*
 * Asks the bank for a premium client's entitlements, account groups, shares and orders, and turns
 * the loosely filled replies into records with fixed fields. An order or a change takes two steps:
 * a review returns a `ReviewedOrder` with a `controlFlowId`, and a confirmation then sends that id
 * with two timestamps instead of the order's figures. Where a review's reply leaves out something
 * that was asked for, the wish fills it in. The class holds no order between the steps, so the
 * caller keeps the review and hands it back. The functions below the class do the reading and are
 * shared by several calls.
 */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { now } from '#base/dates';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { accountLabel, joined } from '#base/text';
import { type Having, isSet, listedOrNone } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import { priceOf } from '../shared/stock-readers';
import {
  exchangeOf,
  marketBy,
  type StockOrderRecord,
  type StockOrderStatus,
  type StockOrderType,
  type StockSide,
} from '../shared/stock-records';

/**
 * `currencyCode` is always there, but it is empty where neither the bank nor the market tells it.
 */
export interface Share {
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockMarket?: string;
  readonly stockExchangeCode?: string;
  readonly currencyCode: string;
}

/**
 * The price fields have the same names as in `prices` below, from which `readPrices` fills them. A
 * new one has to be added in both places.
 */
export interface Quote extends Share {
  readonly lastTradedPrice?: Decimal;
  readonly percentageChange?: Decimal;
  readonly previousClosePrice?: Decimal;
  readonly openPrice?: Decimal;
  readonly dayHighPrice?: Decimal;
  readonly dayLowPrice?: Decimal;
  readonly bidPrice?: Decimal;
  readonly askPrice?: Decimal;
  readonly transactionVolume?: string;
}

export interface Entitlements {
  /** One of his accounts is registered for this app. */
  readonly isActive: boolean;
  /** His orders are guarded against fraud. */
  readonly isGuarded: boolean | undefined;
  /** He can renew his agreements here. */
  readonly canUpdateConsent: boolean | undefined;
}

export interface Agreements {
  readonly onlineTrading: boolean | undefined;
  readonly marketData: boolean | undefined;
}

/** An account for shares, as premium clients know it: by the group to which it belongs. */
export interface AccountGroup {
  readonly accountId: string;
  readonly name: string;
}

interface OrderWish {
  readonly stock: Share;
  readonly side: StockSide;
  readonly type: StockOrderType;
  readonly quantity: Decimal;
  /** Missing where the market sets it. */
  readonly price?: Decimal;
  readonly goodTill: Day;
}

/**
 * What the bank has checked, completed from the wish. It serves new orders and changes alike, so
 * the stock's fields may come from a `Share` or from an existing order.
 */
export interface ReviewedOrder {
  /**
   * Ties the confirmation to this review: it is the one field of the record that `confirmationOf`
   * sends.
   */
  readonly controlFlowId: string;
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockMarket?: string;
  readonly currencyCode: string;
  readonly unitCount?: Decimal;
  /** Missing where the market sets it. */
  readonly price?: Decimal;
  readonly orderValidityDate?: Day;
  readonly amount?: Decimal;
  readonly cashBalance?: Decimal;
  readonly marginValue?: Decimal;
}

export interface Receipt {
  readonly orderReferenceNumber: string;
}

interface Execution {
  readonly day?: Day;
  readonly quantity?: Decimal;
  readonly price?: Decimal;
}

/**
 * Both permissions are plain booleans: without a word from the bank they are false. The other
 * fields stay undefined where it says nothing, and the order's page tells that apart from zero or
 * an empty list.
 */
export interface OrderDetails {
  readonly canChange: boolean;
  readonly canCancel: boolean;
  readonly orderStatus?: Heard<StockOrderStatus>;
  readonly filledQuantity?: Decimal;
  /** Missing where the bank doesn't say. */
  readonly executions?: readonly Execution[];
}

/**
 * All four take the same body and give a receipt, which is why one private method can serve them.
 */
type ConfirmationPath =
  | 'ebrokerage/submitNewOrder'
  | 'ebrokerage/submitNewOrderHRT'
  | 'ebrokerage/tqnModifyOrderConfirmation'
  | 'ebrokerage/tqnModifyOrderConfirmationV2';

/**
 * Text and not a number, as it goes into a query as well as into a body.
 */
const most = '50';

/** Shares and orders for them, as the bank serves them to premium clients. */
@Injectable({ providedIn: 'root' })
export class PremiumTrades extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);

  // The client

  getCustomerEntitlements(): Observable<Entitlements> {
    return this.call('ebrokerage/getCustomerEntitlements').pipe(
      map((may) => ({
        // Only a no brings the notice that none is.
        isActive: may.isActiveEntitlement === undefined || isSet(may.isActiveEntitlement),
        isGuarded: isSet(may.isCustomerTmxEntitlement),
        canUpdateConsent: isSet(may.is1DUpdateConsentCustomerEntitled),
      })),
    );
  }

  oneTimeConsentStatusWESL(): Observable<Agreements> {
    return this.call('ebrokerage/oneTimeConsentStatusWESL').pipe(
      map((given) => ({
        onlineTrading: isSet(given.onlineTradingAgreementFlag),
        marketData: isSet(given.marketDataAgreementFlag),
      })),
    );
  }

  updateConsentStatusWESL(): Plan {
    // Gives both agreements at once. Unlike the confirmation of an order, this plan has no
    // step-up.
    return this.steps
      .given({ onlineTradingAgreementFlag: true, marketDataAgreementFlag: true })
      .request((body) => this.call('ebrokerage/updateConsentStatusWESL', { body }), {
        whereToLook: 'settings',
      });
  }

  /**
   * Those without a group bear the name and number of the account itself: he may have several of one name. So do several of
   * one group, behind its name.
   */
  getAccountGroups(): Observable<readonly AccountGroup[]> {
    // Read when the method is called, not when the reply arrives, so the profile has to be in the
    // store beforehand.
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebrokerage/tqnPortfolioAndAccounts').pipe(
      map(({ listOfAccountsForMember, listOfAccountGroupsForMember }) => {
        const groups = listedOrNone('accountGroupId', listOfAccountGroupsForMember?.accountGroupOverview);
        const accounts = listed('accountId', listOfAccountsForMember?.accountsOverview);
        return accounts.map(({ accountId, accountGroupId }) => {
          const name = nameOf(groups.find((one) => one.accountGroupId === accountGroupId));
          // Counts the accounts that have the same group. With one account, "Alone 4711 | Hong
          // Kong" is enough; with two, both get their own label behind it, as the list would
          // otherwise show the same name twice. An account without a group has no name here and
          // falls through to its own label, however many such accounts there are.
          const isAlone = accounts.filter((one) => one.accountGroupId === accountGroupId).length === 1;
          const own = accountLabel(accountBy(profile, accountId));
          return { accountId, name: name && isAlone ? name : joined(' | ', name, own) };
        });
      }),
    );
  }

  // Shares

  /** Without a market, on all. */
  getPredictiveSearchAPITQN(stockNameContains: string, stockMarket?: string): Observable<readonly Share[]> {
    const params = { stockNameContains, numberOfRecords: most, ...(stockMarket && { stockMarket }) };
    // The feature decides between a body and a query for the same parameters. Both replies are
    // read in the same way below, so callers don't notice which was used.
    const found = this.common.getFeatureRuleByKey('isPhase1DFeature')
      ? this.call('ebrokerage/postPredictiveSearchAPITQN', { body: params })
      : this.call('ebrokerage/getPredictiveSearchAPITQN', { query: params });
    // A reply without a list counts as nothing found, not as a failure.
    return found.pipe(map(({ stockList = [] }) => listed('stockCode', stockList).map(shareIn)));
  }

  /** Where the bank has no quote, or says less of the share, it stays as it was found. */
  getTQNStockQuoteManagement(share: Share): Observable<Quote> {
    const { stockCode, stockMarket } = share;
    return this.call('ebrokerage/getTQNStockQuoteManagement', { body: { stockCode, stockMarket } }).pipe(
      map(({ stockCodes }) => {
        // Only the first entry is used, as one share was asked for. The exchange is taken out
        // under the name that `Share` uses, with the share's own as its default; without any entry
        // the quote is empty.
        const { stockExchange: stockExchangeCode = share.stockExchangeCode, ...quote } =
          stockCodes?.[0] ?? {};
        // The order matters: the share comes first and the quote is laid over it, so that the
        // bank's newer word wins. An empty currency is turned into undefined first, because
        // `placeIn` derives one only where it is null or undefined.
        const known = {
          ...share,
          currencyCode: share.currencyCode || undefined,
          stockExchangeCode,
          ...quote,
        };
        return {
          stockCode: known.stockCode,
          stockName: known.stockName,
          ...placeIn(known),
          ...readPrices(quote),
          transactionVolume: quote.transactionVolume,
        };
      }),
    );
  }

  // Orders

  /** Changes nothing yet. */
  review(
    accountId: string,
    { stock, side, type, quantity, price, goodTill }: OrderWish,
  ): Observable<ReviewedOrder> {
    // A price that is undefined belongs to an order for which the market sets it. The account
    // isn't in the body but in the path.
    const body = {
      stockCode: stock.stockCode,
      stockMarket: stock.stockMarket,
      securityBrokerageTradeType: side,
      securityBrokerageOrderType: type,
      unitCount: quantity,
      price,
      orderValidityDate: goodTill,
    };
    return this.call('ebrokerage/tqnOrderPreprocess', { uri: [accountId], body }).pipe(
      map((reply) =>
        reviewedIn(reply, { ...stock, unitCount: quantity, price, orderValidityDate: goodTill }),
      ),
    );
  }

  reviewChange(
    order: StockOrderRecord,
    { unitCount, price }: Pick<ReviewedOrder, 'unitCount' | 'price'>,
  ): Observable<ReviewedOrder> {
    // The body names the order only by its reference, with the new quantity and price. The share's
    // name, market and currency are therefore taken from the order where the reply doesn't repeat
    // them.
    const { accountId, orderReferenceNumber } = order;
    const body = { orderReferenceNumber, unitCount: unitCount ?? '', price };
    return this.call('ebrokerage/tqnModifyOrderPreprocess', { uri: [accountId], body }).pipe(
      map((reply) => reviewedIn(reply, { ...order, unitCount, price })),
    );
  }

  /** `isGuarded`: the phone has been profiled, and the bank takes the order as one of high risk. */
  submitNewOrder(order: ReviewedOrder, isGuarded: boolean, whereToLook: WhereToLook): Plan<Receipt> {
    const path = isGuarded ? 'ebrokerage/submitNewOrderHRT' : 'ebrokerage/submitNewOrder';
    return this.confirm(order, path, whereToLook);
  }

  tqnModifyOrderConfirmation(
    order: ReviewedOrder,
    isGuarded: boolean,
    whereToLook: WhereToLook,
  ): Plan<Receipt> {
    // Mirrors `submitNewOrder`: the guard changes the path alone, while body, step-up and receipt
    // stay the same.
    const path = isGuarded
      ? 'ebrokerage/tqnModifyOrderConfirmationV2'
      : 'ebrokerage/tqnModifyOrderConfirmation';
    return this.confirm(order, path, whereToLook);
  }

  /**
   * The timestamps are taken while the plan is being built. So a plan has to be made when he
   * confirms, as `modifyPostOrderTQN` does, and not kept ready from the review.
   */
  private confirm(order: ReviewedOrder, path: ConfirmationPath, whereToLook: WhereToLook): Plan<Receipt> {
    return this.steps
      .given(confirmationOf(order))
      .stepUp('tradeNow')
      .request((body) => this.call(path, { body }).pipe(map(receiptIn)), { whereToLook });
  }

  /** The indicator names what is allowed, in more than one wording: "BOTH_AMEND_CANCEL_ORDER_ALLOWED", or just "CANCEL". */
  getOrderDetails(accountId: string, orderReferenceNumber: string): Observable<OrderDetails> {
    // An indicator with "BOTH" opens either way, and letter case doesn't matter: "Amend" allows a
    // change only, "CANCEL" a cancellation only. A reply without details or indicator allows
    // neither. A missing `execution` stays undefined and isn't made an empty list, since
    // `hasTradedNothing` takes an empty list as the bank's word that there were no trades.
    return this.call('ebrokerage/tqnOrderDetails', {
      uri: [accountId],
      query: { orderReferenceNumber },
    }).pipe(
      map(
        ({ orderDetails: { modifyCancelIndicator = '', orderStatus, filledQuantity } = {}, execution }) => ({
          canChange: /AMEND|MODIFY|BOTH/i.test(modifyCancelIndicator),
          canCancel: /CANCEL|BOTH/i.test(modifyCancelIndicator),
          orderStatus,
          filledQuantity: readDecimal(filledQuantity),
          executions: execution?.map(({ executionDate: day, executedQuantity, executedPrice }) => ({
            day,
            quantity: readDecimal(executedQuantity),
            price: readDecimal(executedPrice),
          })),
        }),
      ),
    );
  }
}

type Group = EntryOf<
  NonNullable<
    Reply<'ebrokerage/tqnPortfolioAndAccounts'>['listOfAccountGroupsForMember']
  >['accountGroupOverview']
>;

/** "Alone 4711 | Hong Kong" */
const nameOf = (group: Group = {}): string =>
  joined(
    ' | ',
    joined(' ', group.accountGroupName, group.baseAccountGroupNumber),
    group.accountGroupLocation,
  );

/**
 * Each field may be missing, so that a found share and a quote can both be read by `placeIn`.
 */
interface Place {
  readonly stockMarket?: string;
  readonly stockExchangeCode?: string;
  readonly currencyCode?: string;
}

/** Where the bank names only the exchange, the market and its currency follow from it. */
export function placeIn({ stockMarket, stockExchangeCode, currencyCode }: Place) {
  // The market's own code goes before the exchange. If only the exchange is told, the market found
  // by it fills both `stockMarket` and the currency; if neither leads to a market, the currency
  // becomes empty text. A currency that is given is kept, even if it is empty, so callers must
  // pass undefined to have it derived.
  const market = marketBy(stockMarket ?? stockExchangeCode);
  return {
    stockMarket: stockMarket ?? market,
    stockExchangeCode,
    currencyCode: currencyCode ?? (market ? exchangeOf(market).currency : ''),
  };
}

/**
 * A share without a name is kept with an empty one, as its code is enough to ask for a quote.
 */
const shareIn = ({
  stockCode,
  stockName = '',
  ...place
}: Having<'stockCode', EntryOf<Reply<'ebrokerage/postPredictiveSearchAPITQN'>['stockList']>>): Share => ({
  stockCode,
  stockName,
  ...placeIn(place),
});

/**
 * Declared `as const`, so that these names are also the keys in the type that `readPrices`
 * returns.
 */
const prices = [
  'lastTradedPrice',
  'percentageChange',
  'previousClosePrice',
  'openPrice',
  'dayHighPrice',
  'dayLowPrice',
  'bidPrice',
  'askPrice',
] as const;

/**
 * The change in percent is no price, so it is read as a plain decimal and the rest go through
 * `priceOf`.
 */
const readPrices = (
  quote: EntryOf<Reply<'ebrokerage/getTQNStockQuoteManagement'>['stockCodes']>,
): Readonly<Partial<Record<(typeof prices)[number], Decimal>>> =>
  Object.fromEntries(
    prices.map((name) => [
      name,
      name === 'percentageChange' ? readDecimal(quote[name]) : priceOf(quote[name]),
    ]),
  );

/** What the bank doesn't repeat is as he has asked for it, and so is what that comes to at his price. */
function reviewedIn(
  reply: Reply<'ebrokerage/tqnOrderPreprocess'>,
  wish: Omit<ReviewedOrder, 'controlFlowId' | 'amount' | 'cashBalance' | 'marginValue'>,
): ReviewedOrder {
  // The bank's quantity and price go before the wish, and the total below is worked out from
  // whichever of them holds.
  const unitCount = readDecimal(reply.unitCount) ?? wish.unitCount;
  const price = priceOf(reply.price) ?? wish.price;
  // Used only where the bank gives no amount: 400 shares at 65.5 come to "26200". Big.js
  // multiplies without the rounding of binary fractions, and `toFixed()` without an argument
  // writes all digits and no exponent. Without a price, as at market, there is no total.
  const worth = price && unitCount && (new Big(price).times(unitCount).toFixed() as Decimal);
  // The cash balance and margin value have nothing to fall back on, since the wish can't tell
  // them. They stay missing if the bank leaves them out, and `reviewLines` then drops the line on
  // cash.
  return {
    controlFlowId: needed(reply.controlFlowId),
    stockCode: reply.stockCode ?? wish.stockCode,
    stockName: reply.stockName ?? wish.stockName,
    stockMarket: reply.stockMarket ?? wish.stockMarket,
    currencyCode: reply.stockCurrencyCode ?? wish.currencyCode,
    unitCount,
    price,
    orderValidityDate: readDay(reply.orderValidityDate) ?? wish.orderValidityDate,
    amount: priceOf(reply.tradeOrder?.securityCurrencyTransactionAmount) ?? worth,
    cashBalance: readDecimal(reply.cashBalance),
    marginValue: readDecimal(reply.marginValue),
  };
}

/**
 * Read from the reply to a new order, and used for changes too, as both bring back a reference
 * number.
 */
const receiptIn = ({ orderReferenceNumber }: Reply<'ebrokerage/submitNewOrder'>): Receipt => ({
  orderReferenceNumber: needed(orderReferenceNumber),
});

/** Both stamps are of the moment at which he confirms. */
function confirmationOf({ controlFlowId }: ReviewedOrder) {
  // Taken once for both stamps, as two calls could fall into different milliseconds. They write
  // the same moment in two ways: one second after the epoch is "1000" in the first and
  // "1970-01-01T00:00:01.000Z" in the second.
  const moment = now();
  return {
    controlFlowId,
    orderTimestamp: String(moment.getTime()),
    requestTimestamp: moment.toISOString(),
  };
}
