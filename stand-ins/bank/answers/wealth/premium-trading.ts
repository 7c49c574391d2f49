/*
 * Lets premium clients search for shares, trade them and keep watchlists. An order, new or
 * changed, takes two steps: a preprocess call checks a draft and stores it under a control flow
 * id, and a confirming call then places the order or changes the existing one. Both kinds share
 * one review and one store; an earlier order kept beside the draft tells them apart. Guarded and
 * other clients confirm through different operations, and each is refused on the other's. Consent
 * and guarding are read from the client's premium record.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { today } from '#base/days';
import { holdsWords } from '#base/text';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { filledOf, premiumClientOf } from '#stand-ins/bank/books/premium-clients';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { checkIdentification } from '#stand-ins/bank/books/stock-agreements';
import {
  changeWatchlist,
  createWatchlist,
  deleteWatchlist,
  renameWatchlist,
  type Watchlist,
  watchlistOf,
  watchlistsOf,
} from '#stand-ins/bank/books/stock-watchlists';
import {
  askedPrice,
  changeOf,
  changeOrder,
  checkOrder,
  type Draft,
  marketIn,
  marketsOf,
  openOrder,
  ordersIn,
  placeOrder,
  statusCodeOf,
  type Stock,
  type StockOrder,
  stockOf,
  stocks,
  tradedAt,
} from '#stand-ins/bank/books/stocks';
import { countryOf } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { fieldLost, Refusal } from '#stand-ins/bank/refusal';
import { askedText, named, pricesOf, quoted } from '#stand-ins/bank/stock-rows';

/**
 * The account id is the first part of the address and is looked for only among the customer's own
 * investment accounts. Placing, changing and looking up orders all go through here.
 */
const accountIn = ({ customer: { books }, uri: [id] }: ServiceCall): Account =>
  oneOf(books.accounts('investment'), id);

/** Each of his accounts for shares stands in a group of its own, by its owners. */
function portfolio({ customer: { books }, market }: Call): Answer<'ebrokerage/tqnPortfolioAndAccounts'> {
  // An account without a market for shares is left out, and so is a group that has no other
  // account.
  const accounts = books.accounts('investment').filter((account) => marketsOf(account).length > 0);
  // Groups are told apart by the relationship object itself, so owners with two accounts appear
  // once. The group then shows the last four digits of the first of these accounts. Markets whose
  // country is not HK are given as Singapore.
  return {
    listOfAccountsForMember: {
      accountsOverview: accounts.map(({ id, relationship }) => ({
        accountId: id,
        accountGroupId: relationship.id,
      })),
    },
    listOfAccountGroupsForMember: {
      accountGroupOverview: [...new Set(accounts.map(({ relationship }) => relationship))].map((owners) => ({
        accountGroupId: owners.id,
        accountGroupName: owners.title,
        baseAccountGroupNumber: accounts
          .find(({ relationship }) => relationship === owners)
          ?.number.slice(-4),
        accountGroupLocation: countryOf(market) === 'HK' ? 'Hong Kong' : 'Singapore',
      })),
    },
  };
}

/**
 * Search results and watchlists want the exchange under the name stockExchangeCode; the other
 * fields of named stay as they are.
 */
const row = (stock: Stock) => {
  const { stockExchange: stockExchangeCode, ...rest } = named(stock);
  return { ...rest, stockExchangeCode };
};

interface Wanted {
  readonly stockNameContains?: unknown;
  readonly stockMarket?: unknown;
}

function found({ stockNameContains, stockMarket }: Wanted): Answer<'ebrokerage/postPredictiveSearchAPITQN'> {
  // Without a market, stocks of all markets are searched.
  const market = stockMarket ? marketIn(stockMarket) : undefined;
  // Name and code are joined into one text, so a customer can look for either, or for words from
  // both.
  return {
    stockList: stocks
      .filter((stock) => !market || stock.market === market)
      .filter(({ name, code }) => holdsWords(`${name} ${code}`, String(stockNameContains)))
      .map(row),
  };
}

/**
 * A strict object refuses fields that are not listed. The validity date may be today but not
 * earlier; comparing as text works because both are ISO days. The price is optional because an
 * order at market price has none.
 */
const wish = v.strictObject({
  stockCode: v.string(),
  stockMarket: v.optional(v.string()),
  securityBrokerageTradeType: v.picklist(['BUY', 'SELL']),
  securityBrokerageOrderType: v.picklist(['NORMAL_LIMIT_ORDER', 'MARKET_ORDER']),
  unitCount: v.string(),
  price: v.optional(v.string()),
  orderValidityDate: v.pipe(
    v.string(),
    v.isoDate(),
    v.check((day) => day >= today()),
  ),
});

/** A new order, or one as it is to be changed. */
const reviewed = orders<{ readonly draft: Draft; readonly before?: StockOrder }>();

/**
 * Used for new orders and for changes. Given an earlier order, the check knows what the draft
 * replaces, and the confirmation later changes that order rather than placing another.
 */
function review(
  call: ServiceCall,
  draft: Draft,
  before?: StockOrder,
): Answer<'ebrokerage/tqnOrderPreprocess'> {
  const { books } = call.customer;
  // The check comes before the draft is stored, so a draft that fails it never gets a control flow
  // id.
  checkOrder(books, draft, before);
  const { stock, quantity, price, type, goodTill, cash } = draft;
  // What the order has reserved so far pays for its change.
  const reserved = before && cash.ordered.get(before.reference)?.amount;
  // With 1,000 available and 300 reserved by the earlier order, 1,300 is the balance to convert. A
  // new order has nothing reserved and adds 0. The result is in the currency of the stock, so that
  // it can be held against the cost of the order.
  const cashBalance = exchange(books.available(cash).plus(reserved ?? 0), cash.currency, stock.currency);
  const { stockCode, stockName, stockMarket, currencyCode: stockCurrencyCode } = named(stock);
  // An order of type M gets no price in the answer, though its total is still worked out from the
  // price in the draft: 100 shares at 12.50 make 1,250.
  return {
    controlFlowId: reviewed.review(call, { draft, before }),
    stockCode,
    stockName,
    stockMarket,
    stockCurrencyCode,
    unitCount: quantity.toFixed(),
    ...(type !== 'M' && { price: askedText(stock, price) }),
    orderValidityDate: goodTill,
    tradeOrder: { securityCurrencyTransactionAmount: decimalText(price.times(quantity), stock.currency) },
    cashBalance: decimalText(cashBalance, stock.currency),
  };
}

function preprocess(call: ServiceCall) {
  const wanted = v.parse(wish, call.body);
  const stock = stockOf(wanted.stockCode, wanted.stockMarket);
  // Identification depends on the stock and on the side, so it is checked as soon as both are
  // known, before an account is looked for.
  checkIdentification(call.customer.books, { stock, side: wanted.securityBrokerageTradeType });
  const account = accountIn(call);
  // The settlement account set for the market of this stock comes first. If there is none, the
  // first account that can pay is taken, and only without any such account is the order refused.
  const cash = account.settlement?.[stock.market] ?? payingAccounts(call)[0];
  if (!cash) throw new Refusal('NO_SETTLEMENT_ACCOUNT', 'You need an account that can pay for shares.');
  // The draft needs a price even for an order at market price, as review multiplies it by the
  // quantity; the current price of the stock fills in when none was sent.
  return review(call, {
    account,
    stock,
    cash,
    side: wanted.securityBrokerageTradeType,
    type: wanted.securityBrokerageOrderType === 'MARKET_ORDER' ? 'M' : 'L',
    code: wanted.securityBrokerageOrderType,
    quantity: plainDecimal(wanted.unitCount, 0),
    price: wanted.price === undefined ? new Big(stock.price) : askedPrice(wanted.price),
    goodTill: wanted.orderValidityDate,
    isOdd: true,
  });
}

/**
 * A change can touch only quantity and price. Stock, side, order type and validity stay as they
 * were, and sending them is refused by the strict object.
 */
const change = v.strictObject({
  orderReferenceNumber: v.string(),
  unitCount: v.string(),
  price: v.optional(v.string()),
});

function preprocessChange(call: ServiceCall) {
  const wanted = v.parse(change, call.body);
  // The order is looked for in the account named by the address, so a reference from another of
  // his accounts does not fit.
  const before = openOrder(call.customer.books, accountIn(call), wanted.orderReferenceNumber);
  const quantity = plainDecimal(wanted.unitCount, 0);
  // The new quantity covers the shares already traded, so it must be greater than those: with 40
  // filled, 40 is refused and 41 passes.
  if (quantity.lte(filledOf(before).quantity))
    throw new Refusal('WRONG_QUANTITY', 'That many shares have been traded already. Please enter more.');
  // A limit order cannot be changed without naming its price again, even if only the quantity
  // changes. An empty price counts as missing.
  if (before.type === 'L' && !wanted.price) throw fieldLost('price');
  // Other orders may leave out the price and then keep the one they had.
  const price = wanted.price === undefined ? before.price : askedPrice(wanted.price);
  // The earlier order serves twice: as the base whose values the draft keeps, and as the mark that
  // this is a change.
  return review(call, { ...before, quantity, price, isOdd: true }, before);
}

/**
 * One moment in two forms: milliseconds since 1970 as digits, and an ISO timestamp. The pattern
 * admits digits only, so signs, spaces and empty texts fail before anything is converted.
 */
const stamps = v.object({
  orderTimestamp: v.pipe(v.string(), v.regex(/^\d+$/)),
  requestTimestamp: v.pipe(v.string(), v.isoTimestamp()),
});

/** Whose orders are guarded sends them by the operation for high risk. */
const confirm = (isGuarded: boolean) =>
  protect('authentication/tradeNow', (call: ServiceCall) => {
    const { orderTimestamp, requestTimestamp } = v.parse(stamps, call.body);
    // Both timestamps must name the same millisecond: 1000 fits 1970-01-01T00:00:01.000Z. The
    // operation must also suit the client, so a guarded one is refused on the ordinary operation
    // and an unguarded one on the other. All this happens before the stored draft is touched.
    if (
      Number(orderTimestamp) !== Date.parse(requestTimestamp) ||
      isGuarded !== premiumClientOf(call.customer).isGuarded
    )
      throw new Refusal('BAD_ORDER', 'The bank cannot read this.', { status: 400 });
    // Only here is an order placed or changed, with the draft as it was reviewed; the body of this
    // call brings no new quantity or price.
    return reviewed.confirm(call, ({ draft, before }) => {
      const { books } = call.customer;
      if (before) changeOrder(books, before, draft);
      // A changed order keeps its reference, while a new one gets its own from placeOrder. The
      // order of evaluation matters: placeOrder runs only when there is no earlier order.
      return { orderReferenceNumber: (before ?? placeOrder(books, draft)).reference };
    });
  });

/** By auction and by stop-loss, an order can only be cancelled. */
const indicatorOf = ({ status, type }: StockOrder) => {
  // Once an order is no longer pending the field stays undefined, as there is nothing left to
  // change or cancel.
  if (status !== 'PENDING') return undefined;
  return type === 'L' ? 'BOTH_AMEND_CANCEL_ORDER_ALLOWED' : 'CANCEL_ORDER_ALLOWED';
};

function details(call: ServiceCall): Answer<'ebrokerage/tqnOrderDetails'> {
  const reference = call.query.get('orderReferenceNumber');
  // Unlike a change, looking up details also finds orders that are no longer open.
  const order = ordersIn(call.customer.books, accountIn(call)).find((one) => one.reference === reference);
  if (!order) throw new Refusal('NO_SUCH_ORDER', 'You have no such order.');
  const isDone = order.status === 'EXECUTED';
  // An executed order counts as wholly filled; for others, filledOf tells how much has been traded
  // so far.
  const filled = isDone ? order.quantity : new Big(filledOf(order).quantity);
  // A pending order for 100 shares with 40 traded gets the status for partly filled, a
  // filledQuantity of 40 and one execution of 40. Until the order is done, that execution shows
  // the price of the order, afterwards the price at which it was traded. With nothing filled, the
  // list of executions is empty.
  return {
    orderDetails: {
      modifyCancelIndicator: indicatorOf(order),
      orderStatus: order.status === 'PENDING' && filled.gt(0) ? 'PARITALLY_FILLED' : statusCodeOf(order),
      filledQuantity: filled.toFixed(),
    },
    execution: filled.gt(0)
      ? [
          {
            executionDate: order.tradedOn ?? order.date,
            executedQuantity: filled.toFixed(),
            executedPrice: askedText(order.stock, isDone ? tradedAt(order) : order.price),
          },
        ]
      : [],
  };
}

/**
 * Comparing with true turns a missing isDefault into false, so the flag is always sent.
 */
const listRow = ({ id, name, isDefault }: Watchlist) => ({
  watchlistId: id,
  watchlistName: name,
  defaultWatchlistFlag: isDefault === true,
});

/**
 * The change is made a number so that GAIN and LOSS sort by size, not as text, where 10 would come
 * before 9.
 */
const dayChange = (stock: Stock) => Number(changeOf(stock));

/**
 * The keys are the values that a request sends as sortType.
 */
const sorted: Readonly<Record<string, (one: Stock, other: Stock) => number>> = {
  // Calling all stocks equal keeps them in the order of the watchlist, because sorting is stable.
  LATEST: () => 0,
  NAME: (one, other) => one.name.localeCompare(other.name),
  // The greatest rise comes first: a stock at 3 stands before one at 1.
  GAIN: (one, other) => dayChange(other) - dayChange(one),
  // The deepest fall comes first: a stock at -4 stands before one at -1.
  LOSS: (one, other) => dayChange(one) - dayChange(other),
};

const pageSize = 10;

function items({
  customer: { books },
  query,
}: ServiceCall): Answer<'ebrokerage/tqnbrokerageswatchlistItems'> {
  // A missing index becomes 0 through Number(null), which is the first page.
  const start = Number(query.get('nextStartIndex'));
  // Filtering and sorting come before the page is cut, so that pages follow on from each other and
  // totalCount tells how many stocks match, not how many the list holds. Without a search text,
  // the empty one is used.
  const all = watchlistOf(books, query.get('watchlistId'))
    .stocks.filter(({ name, code }) => holdsWords(`${name} ${code}`, query.get('stockNameContains') ?? ''))
    .toSorted(sorted[query.get('sortType') ?? '']);
  // An index of 0 marks the end. With 23 matches, the page from 0 points to 10, the one from 10 to
  // 20, and the one from 20, with its three stocks, to 0.
  return {
    watchLists: all.slice(start, start + pageSize).map((stock) => {
      // In a watchlist the code of the stock goes out as stockId, and not under its usual name.
      const { stockCode: stockId, ...rest } = row(stock);
      const { lastTradedPrice, percentageChange } = pricesOf(books, stock);
      return { ...rest, stockId, latestPrice: lastTradedPrice, priceChangePercentage: percentageChange };
    }),
    nextStartIndex: start + pageSize < all.length ? start + pageSize : 0,
    totalCount: all.length,
  };
}

/**
 * Adding and removing both send their codes through here. An empty list, or one with anything but
 * texts, fails before the watchlist is changed.
 */
const codes = (sent: unknown) => v.parse(v.pipe(v.array(v.string()), v.nonEmpty()), sent);

/**
 * The keys become the file names in the addresses of the documents, and the values the titles of
 * the PDFs.
 */
const papers = {
  'nyse-subscriber-agreement': 'NYSE subscriber agreement',
  'nasdaq-subscriber-agreement': 'NASDAQ subscriber agreement',
} as const;

/**
 * Spread into each way below, so all of them belong to the same market and start with the same
 * customer.
 */
const way = { group: 'Wealth', markets: ['HKP'], customer: 'demo-wealth' } as const;

/** Trading in shares in the app of premium clients. */
export const premiumTrading: Answers = {
  markets: {
    HKP: {
      lumora: { isQXP: true },
      featureRules: {
        isPhase1CFeature: true,
        isPhase1DFeature: true,
        isPhase1DWatchlistFeature: true,
        isPhase1EFeature: true,
      },
      texts: {
        stockservice: {
          TQN_TradeStatus_250_Error: {
            Err_BrokerageAccessFailure_Text1: 'Please call our brokerage desk in Hong Kong at',
            Link_Brokerage_HotLineNumber1: '+852 5555 0142',
            Err_BrokerageAccessFailure_Text2: 'or in Singapore at',
            Link_Brokerage_HotLineNumber2: '+65 5555 0142',
            Err_BrokerageAccessFailure_Text3: 'and tell them the code below.',
          },
        },
      },
    },
  },
  ways: [
    { ...way, label: 'Trade now', key: 'LUMORA_TQN_TRADENOW', shows: 'Online trading agreement' },
    { ...way, label: 'Look for a share', key: 'LUMORA_TQN_SEARCH', shows: 'Which share?' },
    { ...way, label: 'Premium orders', key: 'LUMORA_TQN_TRADESTATUS', shows: 'Your orders' },
    {
      ...way,
      label: 'Shares to keep an eye on',
      key: 'LUMORA_TQN_WATCHLIST',
      shows: 'Online trading agreement',
    },
  ],
  services: {
    'ebrokerage/getCustomerEntitlements': ({ customer }) => {
      const { isRegistered, isGuarded } = premiumClientOf(customer);
      return {
        isActiveEntitlement: isRegistered,
        isCustomerTmxEntitlement: isGuarded,
        is1DUpdateConsentCustomerEntitled: true,
      };
    },
    'ebrokerage/oneTimeConsentStatusWESL': ({ customer }) => {
      // One flag answers for both agreements. That works because updateConsentStatusWESL accepts
      // them only together.
      const { hasAgreed } = premiumClientOf(customer);
      return { onlineTradingAgreementFlag: hasAgreed, marketDataAgreementFlag: hasAgreed };
    },
    'ebrokerage/updateConsentStatusWESL': ({ customer, body }) => {
      // Only a real true counts as consent; the text "true" or a missing field is refused, and
      // hasAgreed then stays as it was.
      if (body.onlineTradingAgreementFlag !== true || body.marketDataAgreementFlag !== true)
        throw new Refusal('NOT_AGREED', 'Please agree to both.');
      premiumClientOf(customer).hasAgreed = true;
      return {};
    },
    'ebrokerage/tqnPortfolioAndAccounts': portfolio,
    'ebrokerage/getPredictiveSearchAPITQN': ({ query }) => found(Object.fromEntries(query)),
    'ebrokerage/postPredictiveSearchAPITQN': ({ body }) => found(body),
    'ebrokerage/getTQNStockQuoteManagement': ({ customer: { books }, body }) => {
      const stock = stockOf(body.stockCode, body.stockMarket);
      // The stockCode is written after the spread, so the plain code of the stock wins over a
      // field of that name from quoted.
      return { stockCodes: [{ ...quoted(books, stock), stockCode: stock.code }] };
    },
    'ebrokerage/tqnOrderPreprocess': preprocess,
    'ebrokerage/submitNewOrder': confirm(false),
    'ebrokerage/submitNewOrderHRT': confirm(true),
    'ebrokerage/tqnOrderDetails': details,
    'ebrokerage/tqnModifyOrderPreprocess': preprocessChange,
    'ebrokerage/tqnModifyOrderConfirmation': confirm(false),
    'ebrokerage/tqnModifyOrderConfirmationV2': confirm(true),
    'ebrokerage/tqnGetWatchLists': ({ customer }) => ({
      watchlistResponse: watchlistsOf(customer.books).map(listRow),
    }),
    'ebrokerage/getWatchlistSearchAPITQN': ({ customer, query }) => ({
      watchlistResponse: watchlistsOf(customer.books).map((list) => ({
        ...listRow(list),
        stockAlreadyExistsFlag: list.stocks.some(({ code }) => code === query.get('stockCode')),
      })),
    }),
    'ebrokerage/tqnbrokerageswatchlistItems': items,
    'ebrokerage/createWatchlistTQN': ({ customer, body }) => ({
      watchlistId: createWatchlist(customer.books, String(body.watchlistName), []).id,
    }),
    'ebrokerage/renameWatchlistTQN': ({ customer, body }) => {
      renameWatchlist(customer.books, body.watchlistId, String(body.watchlistName));
      return {};
    },
    'ebrokerage/deleteWatchlistTQN': ({ customer, body }) => {
      deleteWatchlist(customer.books, body.watchlistId);
      return {};
    },
    'ebrokerage/addWatchlistItemsTQN': ({ customer, body }) => {
      changeWatchlist(customer.books, body.watchlistId, { add: codes(body.stockCodes) });
      return {};
    },
    'ebrokerage/deleteWatchlistItemsTQN': ({ customer, body }) => {
      changeWatchlist(customer.books, body.watchlistId, { remove: codes(body.stockCodes) });
      return {};
    },
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([name, title]) => [
      `/stock-documents/${name}.pdf`,
      () => pdfOf(title, ['You use the prices for yourself only, and pass them on to nobody.']),
    ]),
  ),
};
