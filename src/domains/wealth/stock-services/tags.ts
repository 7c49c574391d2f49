/** What the bank's analytics hear of customers who order shares on pages. Premium clients have names of their own. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView } from '#lumora/builders';
import type { NamedStock, StockOrderType, StockSide } from '../shared/stock-records';
import { termsOf } from '../stock-trade/public';

const services = 'MobileApp|Lumora|Stock Services';
const tradeNow = `${services}|Trade Now`;
const action = 'Page Event Track Action';

export const menuShown = pageView(services);
export const notNow = click(`${services}|Stock Account Required`, 'Not now', { action });

export const taps = {
  edit: click(tradeNow, 'Trade Now:stock:Edit', { action }),
  refresh: click(tradeNow, 'Trade Now:Last Price:Refresh', { action }),
  details: click(tradeNow, 'Trade Now:More about this share', { action }),
  covered: click('MobileApp|Lumora|Brokerage|Trade Now', 'Trade Now:Covered Persons Reminder:Tooltip', {
    action,
  }),
} as const;

const shares = { productFamily: 'investment', productType: 'stocks' } as const;
const trading = 'post-login:lumora:stock services:trade now';

/** `market`: as customers know it. */
export const orderShown = (stock?: NamedStock, market = ''): SiteCatalystData =>
  dataLayer(
    trading,
    {
      pageCategory: 'post-login transaction page',
      product: { ...shares, productSubCategory: stock ? `${stock.stockCode}.${market}` : '' },
    },
    { adobeEvent: { eventCategory: 'transaction', eventAction: 'start', eventLabel: '' } },
  );

export const agreementGiven = (eventLabel: string): SiteCatalystData => ({
  overwriteData: { eventLabel, pageName: 'post-login:lumora:stock services:agreement' },
});

// The review. `side` is "Buy" or "Sell", as the customer has read it.

export const feesOpened = (side: string, total: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `${trading}:review ${side} order`,
    eventLabel: total.replace(/ \(.*/, '').replaceAll('&', 'and').toLowerCase(),
  },
});

export const preClearanceOpened = (side: string): SiteCatalystData =>
  click(
    `MobileApp|Lumora|Brokerage|Trade Now|${side} Review Order`,
    `${side} Review Order:Pre Clearance Required`,
    { action },
  );

const funds = 'MobileApp|Lumora|Wealth Management|Stock Services|Trade Brokerage & ETF';

const inOrder = (side: string, page: string, label: string): SiteCatalystData =>
  click(`${funds}|${side}|${page}`, `${side}:${page}:${label}`, { action });

export const factsRead = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Keyfact Statement', label);

export const paperOpened = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Review Order', `${label}:Confirm ${side} Order`);

export const placedTapped = (
  side: StockSide,
  eventLabel: string,
  { stockCode }: NamedStock,
  market: string,
): SiteCatalystData => ({
  overwriteData: {
    pageName: `${trading}:${side.toLowerCase()} order success`,
    eventLabel,
    productSubCategory: `${stockCode}.${market}`,
  },
});

// Of premium clients

const premiumPage = 'app:trading:trade now';

type Happening = readonly [category: string, action: string, label: string];

const happens = (
  pageName: string,
  [eventCategory, eventAction, eventLabel]: Happening,
  more?: Readonly<Record<string, string>>,
): SiteCatalystData => ({
  overwriteData: {
    ...{ pageName, pageEvent: `${pageName}_e:${eventCategory}-${eventAction}`, pageCategory: 'trading' },
    ...{ eventCategory, eventAction, eventLabel, ...more },
  },
});

const wordsFor = (side: StockSide): string => (side === 'BUY' ? 'buy stock' : 'sell stock');

const stockWord = ({ stockCode }: NamedStock, market: string): string =>
  `${market}:${stockCode}`.toLowerCase();

const consent = 'app:trading:first time consent:';
const consentFlow = 'trading:first time consent';

export const premium = {
  edit: happens(`pb:${premiumPage}`, ['interaction', 'click', 'stock update'], shares),
  account: happens(`pb:${premiumPage}`, ['interaction', 'click', 'portfolio and account change'], shares),
  consentShown: happens(`${consent}before proceed`, ['consent', 'start', consentFlow], {
    flowName: consentFlow,
  }),
  consentGiven: happens(`${consent}before proceed`, ['interaction', 'click', `${consentFlow}:proceed`]),
  privateInvestor: happens(`${consent}professional qualification`, ['consent', 'complete', consentFlow], {
    flowName: consentFlow,
  }),
  estimate: (stock: NamedStock, market: string): SiteCatalystData =>
    pageView(`pb:${premiumPage}:estimated total info`, {
      ...shares,
      pageCategory: 'trading',
      productSubCategory: stockWord(stock, market),
    }),
  statistics: (stock: NamedStock, market: string): SiteCatalystData =>
    happens(premiumPage, ['interaction', 'accordion', 'key statics'], {
      ...shares,
      productSubCategory: stockWord(stock, market),
    }),
  side: (side: StockSide): SiteCatalystData =>
    happens(premiumPage, ['transaction', 'start', wordsFor(side)], {
      ...shares,
      flowName: `trading:${wordsFor(side)}`,
    }),
  type: (side: StockSide, type: StockOrderType): SiteCatalystData => {
    const order = termsOf[type].isPriced ? 'limit order' : 'market order';
    return {
      overwriteData: {
        ...happens(premiumPage, ['interaction', 'dropdown', order], shares).overwriteData,
        pageEvent: `${premiumPage}_e:transaction-dropdown`,
        flowName: `trading:${wordsFor(side)}`,
        transactionType: `${wordsFor(side)}:${order}`,
      },
    };
  },
} as const;
