/** What the bank's analytics hear of premium clients. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { StockSide } from '../shared/stock-records';
import type { Share } from './premium-trades';

type Fields = Readonly<Record<string, string>>;
/**
 * The first two parts also go into `pageEvent`, so changing one changes the name of the event.
 */
type Happening = readonly [category: string, action: string, label: string];

const shares = { productFamily: 'investment', productType: 'stocks' } as const;
/**
 * Goes beside `overwriteData`, not into it, on the tags that carry it.
 */
const action = 'Page Event Track Action';

/**
 * For a page or panel that appears: the event has the name of the page itself. `more` is spread
 * last and can replace any field before it.
 */
const shown = (pageName: string, more?: Fields, pageCategory = 'trading'): SiteCatalystData => ({
  overwriteData: { pageName, pageEvent: pageName, pageCategory, ...more },
});

/**
 * For something he does on a page. The event is the page name with category and action, as in
 * 'app:trading:trade now_e:transaction-start'; the label isn't part of it. `more` comes last on
 * purpose: `type` and `onModify` replace `pageEvent` through it.
 */
const happens = (
  pageName: string,
  [eventCategory, eventAction, eventLabel]: Happening,
  more?: Fields,
  pageCategory = 'trading',
): SiteCatalystData => ({
  overwriteData: {
    pageName,
    pageEvent: `${pageName}_e:${eventCategory}-${eventAction}`,
    pageCategory,
    eventCategory,
    eventAction,
    eventLabel,
    ...more,
  },
});

// What he agrees to first

const consent = 'app:trading:first time consent:';
/**
 * Serves as event label and as flow name, and unlike the page names has no 'app:' in front.
 */
const consentFlow = 'trading:first time consent';

/**
 * Marks the start of the consent, and `qualificationGiven` its completion. Both carry the flow
 * name, so they can be matched; the click between them doesn't.
 */
export const consentShown = happens(`${consent}before proceed`, ['consent', 'start', consentFlow], {
  flowName: consentFlow,
});
export const consentGiven = happens(`${consent}before proceed`, [
  'interaction',
  'click',
  `${consentFlow}:proceed`,
]);
export const qualificationGiven = happens(
  `${consent}professional qualification`,
  ['consent', 'complete', consentFlow],
  { flowName: consentFlow },
);

// His order

const trade = 'app:trading:trade now';

/**
 * The page name has 'pb:' in front here and in `account`, `priceExplained` and `estimate`, but not
 * in `statistics`, `side` and `type`. Tags that look alike therefore belong to different page
 * names.
 */
export const edit = happens(`pb:${trade}`, ['interaction', 'click', 'stock update'], shares);
export const account = happens(
  `pb:${trade}`,
  ['interaction', 'click', 'portfolio and account change'],
  shares,
);

export const priceExplained = happens(
  `pb:${trade}`,
  ['interaction', 'click', 'estimated price tooltip'],
  shares,
);

/** A share that he has found goes on a watchlist. `market`: where he has looked for it. */
export const bookmarked = (market: string): SiteCatalystData =>
  happens(
    'app:trading:search',
    ['interaction', 'search', `${market.toLowerCase()}: bookmark symbol`],
    shares,
  );

/**
 * Market 'HK' and code '0005' give 'hk:0005'. Without a share the result is empty, even if there
 * is a market.
 */
const stockWord = (stock: Share | undefined, market: string): string =>
  stock ? `${market}:${stock.stockCode}`.toLowerCase() : '';

export const estimate = (stock: Share | undefined, market: string): SiteCatalystData =>
  shown(`pb:${trade}:estimated total info`, { ...shares, productSubCategory: stockWord(stock, market) });

export const statistics = (stock: Share, market: string): SiteCatalystData =>
  happens(trade, ['interaction', 'accordion', 'key statics'], {
    ...shares,
    productSubCategory: stockWord(stock, market),
  });

/** Who has not said what he wants counts as a seller. */
const wordsFor = (side: StockSide | undefined): string => (side === 'BUY' ? 'buy stock' : 'sell stock');

/**
 * 'BUY' gives the label 'buy stock' and the flow 'trading:buy stock'. `type` builds its flow name
 * in the same way, so both fall into one flow.
 */
export const side = (chosen: StockSide): SiteCatalystData =>
  happens(trade, ['transaction', 'start', wordsFor(chosen)], {
    ...shares,
    flowName: `trading:${wordsFor(chosen)}`,
  });

export function type(chosen: StockSide | undefined, orderType: string): SiteCatalystData {
  // Every type other than 'MARKET_ORDER' is reported as a limit order.
  const order = orderType === 'MARKET_ORDER' ? 'market order' : 'limit order';
  // The `pageEvent` given here replaces the usual one, which would end in 'interaction-dropdown',
  // while `eventCategory` stays 'interaction'. Buying at market gives the `transactionType` 'buy
  // stock:market order'.
  return happens(trade, ['interaction', 'dropdown', order], {
    ...shares,
    pageEvent: `${trade}_e:transaction-dropdown`,
    flowName: `trading:${wordsFor(chosen)}`,
    transactionType: `${wordsFor(chosen)}:${order}`,
  });
}

// His orders

const status = 'app:trading:trade status';

/**
 * Names the flow in the singular, 'past order', whereas the label in `tab` is in the plural.
 */
const flowOf = (isPast: boolean) => ({
  ...shares,
  flowName: isPast ? 'trading:past order' : 'trading:current order',
});

export const tab = (isPast: boolean): SiteCatalystData =>
  happens(status, ['interaction', 'tab', isPast ? 'past orders' : 'current orders'], flowOf(isPast));

export const filter = (isPast: boolean, label: string): SiteCatalystData => ({
  ...happens(status, ['interaction', 'filter', label], flowOf(isPast)),
  action,
});

/**
 * The label is sent as it is given; `breakdown` puts its own in lower case.
 */
export const listButton = (isPast: boolean, label: string): SiteCatalystData => ({
  ...happens(status, ['interaction', 'click', label], flowOf(isPast)),
  action,
});

/** The trades of an order open. */
export const breakdown = (isPast: boolean, label: string): SiteCatalystData => ({
  ...happens(`${status}:order details`, ['interaction', 'click', label.toLowerCase()], shares),
  action,
});

export const filterShown = (isPast: boolean): SiteCatalystData => shown(`${status}:filter`, flowOf(isPast));

export const filterCancelled = (isPast: boolean): SiteCatalystData =>
  happens(`${status}:filter`, ['interaction', 'click', 'trading:trade status:filter:cancel'], flowOf(isPast));

/** "PENDING_EXECUTION" as "pending execution". */
const statusWords = (code: string): string => code.toLowerCase().replaceAll('_', ' ');

const modify = 'app:trading:modify order';
/**
 * Spread into each tag of a change, on the form and after success, so that they share one flow;
 * `cancelFlow` does the same for cancelling.
 */
const modifyFlow = { ...shares, flowName: 'trading:modify order' } as const;
const cancel = 'app:trading:cancel order';
const cancelFlow = { ...shares, flowName: 'trading:cancel order' } as const;

/**
 * A missing code counts as an empty one, so the tag can still be sent before the status of the
 * order is known.
 */
export const modifyShown = (code = ''): SiteCatalystData =>
  shown(modify, { ...modifyFlow, transactionType: statusWords(code) });
export const cancelShown = (code = ''): SiteCatalystData =>
  shown(cancel, { ...cancelFlow, transactionType: statusWords(code) });

/** Spelt with a colon, and without "_e". */
const onModify = (label: string): SiteCatalystData =>
  happens(modify, ['interaction', 'click', label], {
    ...modifyFlow,
    pageEvent: `${modify}:interaction-click`,
  });

/**
 * Nothing in these three varies, so they are built once, when the module loads.
 */
export const newPrice = onModify('edit new price');
export const newQuantity = onModify('edit new quantity');
export const totalExplained = onModify('estimated total tooltip');

/**
 * Built with `happens` and not `onModify`, so its event keeps the usual form: 'app:trading:modify
 * order:success_e:interaction-accordion'.
 */
export const changeSummary = happens(
  `${modify}:success`,
  ['interaction', 'accordion', 'summary details'],
  modifyFlow,
);
export const cancellationSummary = happens(
  `${cancel}:success`,
  ['interaction', 'accordion', 'summary details'],
  cancelFlow,
);

/**
 * On the same page as `changeSummary`; action and label tell the two apart.
 */
export const anotherAfterChange = happens(
  `${modify}:success`,
  ['interaction', 'click', 'make another trade'],
  modifyFlow,
);
export const anotherAfterCancellation = happens(
  `${cancel}:success`,
  ['interaction', 'click', 'make another trade'],
  cancelFlow,
);

// His watchlists

const lists = 'app:trading:watchlist';
const own = `${lists}:custom watchlist`;

/**
 * The `undefined` holds the place of `more`, so that 'watchlist' can replace the category
 * 'trading'. These tags carry no product fields.
 */
const onList = (pageName: string, label: string): SiteCatalystData =>
  happens(pageName, ['interaction', 'click', label], undefined, 'watchlist');

/**
 * Goes into page name and label alike, so both name the same kind of list.
 */
const kindOf = (isDefault: boolean): string => `${isDefault ? 'default' : 'custom'} watchlist`;

export const addShare = onList(`pb:${own}`, 'watchlist:custom watchlist:add symbol CTA');
export const sortShown = (isDefault: boolean): SiteCatalystData =>
  shown(`pb:${lists}:${kindOf(isDefault)}:sort`, undefined, 'watchlist');
/**
 * For a list of his own, the page is 'pb:app:trading:watchlist:custom watchlist' and the label
 * 'watchlist:custom watchlist:trade'.
 */
export const tradeFromList = (isDefault: boolean): SiteCatalystData =>
  onList(`pb:${lists}:${kindOf(isDefault)}`, `watchlist:${kindOf(isDefault)}:trade`);

/**
 * Type and message are each sent twice, as error fields and as event fields. `more` stands in the
 * middle: it can add a page name or replace the fields above it, but not those of the error below.
 */
const error = (pageEvent: string, type: string, message: string, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageEvent,
    pageCategory: 'watchlist',
    productFamily: 'investment',
    ...more,
    errorType: type,
    errorMessage: message,
    errorNumber: '',
    eventCategory: 'error',
    eventAction: type,
    eventLabel: message,
  },
});

const limit = 'app:trading:Watchlist limit:error';
/**
 * The title of the message serves as error type. The page name is passed in by hand, because
 * `error` sets none.
 */
export const tooManyLists = (title: string, text: string): SiteCatalystData =>
  error(limit, title, text, { pageName: limit });
export const nameRefused = (fault: string): SiteCatalystData =>
  error('app:trading:watchlist:new watchlist:error', 'invalid name error', fault);

export const editOption = (option: string): SiteCatalystData =>
  onList(`${own}:edit list`, `watchlist:custom watchlist:edit list:${option}`);
/** He is about to choose those that he removes. */
export const removalBegun = onList(`${own}:edit symbols`, 'watchlist:custom watchlist:edit symbols:delete');
/**
 * Same page as `removalBegun`; the ending ' CTA' alone tells removing from beginning to choose.
 */
export const sharesRemoved = onList(
  `${own}:edit symbols`,
  'watchlist:custom watchlist:edit symbols:delete CTA',
);
export const renamed = onList(
  `${own}:edit watchlist name`,
  'watchlist:custom watchlist:edit watchlist name:rename',
);
export const editFull = onList(
  `pb:${own}:add symbols:watchlist full popup`,
  'watchlist:custom watchlist:add symbols:watchlist full popup:edit symbols',
);
/**
 * `isOn` is how the share stood before the tap: if it was on the list, the tap is reported as
 * 'remove'.
 */
export const stockToggled = (isOn: boolean): SiteCatalystData =>
  onList('pb:app:trading:watchlist list', `watchlist list:${isOn ? 'remove' : 'add'}`);
