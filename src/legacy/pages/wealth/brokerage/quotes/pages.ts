/** What a share costs, how that has changed, and what is told of it. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { markTab, turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { startTrade } from '../entry';
import {
  askFor,
  choiceFields,
  fill,
  goBack,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
} from '../frame/frame';
import { showChange, showPrice } from '../frame/prices';
import { showNews } from '../news/news';
import { clearSearch, codeMeant, rememberStock, startSearch } from '../search/search';
import { drawChart, type Prices } from './chart';
import renderChart from './chart.hbs';
import renderDetails from './details.hbs';
import renderPrice from './price.hbs';
import { detailsOf, type Quote } from './quote';
import renderQuote from './quote.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

interface Charts extends FlowReply {
  readonly chartList?: readonly { readonly chartId: string; readonly chartName: string }[];
}

const state = road.keep((): { quote?: Quote; view?: View; chartId?: string } => ({}));

/** Each is asked for when it first shows. */
const views = { qqDetails: () => {}, qqChart: loadCharts, qqNews: loadNews } as const;
type View = keyof typeof views;

export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderSearch({ choice: choiceFields('ebrkQuote') }));
    offerChoice('ebrkQuote', clearSearch);
    startSearch('getStockVal', ask);
  });

function askForTyped(): void {
  const code = codeMeant('getStockVal');
  if (code) ask(code);
  else showRefusal({ status: 'error', errorCode: '', errorMsg: texts.severalFit });
}

function ask(stockCode: string): void {
  const step = {
    pagename: 'ebrkQuoteList',
    event: 'getStockDetails',
    screenName: 'ktro_ebrk_quickquoteresult',
    fields: { stockCode, pageId: 'quickQuote' },
  };
  askFor(step, (reply) => {
    const quote = reply as Quote;
    const labels = [texts.details, texts.chart, texts.news];
    const bar = Object.keys(views).map((place, index) => ({ place, label: labels[index] }));
    showOver('ebrk-QQ-Output-page', renderQuote({ title: quote.stockName, views: bar }));
    Object.assign(state(), { view: 'qqDetails', chartId: undefined });
    turnTo('qqDetails');
    show(quote);
  });
}

function show(quote: Quote): void {
  state().quote = quote;
  rememberStock(quote);
  const { lastValue, change, stockCurrency } = quote;
  const price = showPrice(lastValue?.value ?? '', stockCurrency);
  const news = change && fillIn(texts.today, { change: showChange(change) });
  draw('qqPrice', renderPrice({ price, change: news }));
  draw('qqDetails', renderDetails(detailsOf(quote)));
}

/** An old price is none, nor is a chart that ends with it. */
function refresh(): void {
  const step = {
    pagename: 'ebrkQuoteListrefresh',
    event: 'getQuickQuoteDetails',
    screenName: 'ktro_ebrk_quickquoterefresh',
    fields: { stockCode: state().quote?.stockCode },
  };
  askFor(
    step,
    (reply) => {
      show(reply as Quote);
      for (const id of ['qqChart', 'qqNews']) document.getElementById(id)?.replaceChildren();
      openView(state().view ?? 'qqDetails');
    },
    (refusal) => {
      state().quote = undefined;
      goBack();
      showRefusal(refusal);
    },
  );
}

function openView(view: View): void {
  state().view = view;
  turnTo(view);
  if (!document.getElementById(view)?.hasChildNodes()) views[view]();
}

function loadCharts(): void {
  const step = {
    pagename: 'ebrkChartDetailsQuote',
    event: 'retrieveCharts',
    screenName: 'ktro_ebrk_marketnewsresult',
    fields: { stockCode: state().quote?.stockCode, pageId: '0' },
  };
  fill('qqChart', step, ({ chartList = [] }: Charts) => {
    draw('qqChart', renderChart({ periods: chartList }));
    const shown = state().chartId ?? chartList[0]?.chartId;
    if (shown) loadChart(shown);
  });
}

function loadChart(chartId: string): void {
  state().chartId = chartId;
  markTab(document.querySelector(`[data-chart='${chartId}']`));
  const { stockCode, stockCurrency = '' } = state().quote ?? {};
  const step = {
    pagename: 'ebrkretrivechart',
    event: 'getQuoteChart',
    screenName: 'ktro_ebrk_quickquoteresult',
    fields: { stockCode, chartId },
  };
  fill('qqPeriod', step, (prices: Prices) => drawChart('qqPeriod', prices, stockCurrency));
}

function loadNews(): void {
  const source = {
    pagename: 'ebrkStockNewsFromQuote',
    event: 'fetchMarketNewsItems',
    screenName: 'ktro_ebrk_marketnewsresult',
    fields: { stockCode: state().quote?.stockCode, isNewsBasedOnStock: 'true' },
  };
  showNews('qqNews', source, 'ktro_ebrk_marketnewsreload');
}

const tag = (value: string): void => SiteCatalystAPI.addToSiteCatalyst(value);

bind(document, {
  'tap #ebrkQuoteAccount': () => tag(siteCatalyst.EBRKqqselectSecurityAccountScreen),
  'tap #ebrkQuoteMarket': () => tag(siteCatalyst.EBRKqqmarket),
  'tap #quote-button': askForTyped,
  'tap #qqRefresh': refresh,
  'tap [data-quote-trade]': ({ dataset }) => {
    const { stockCode } = state().quote ?? {};
    if (stockCode) startTrade({ action: dataset['quoteTrade'] === 'SELL' ? 'SELL' : 'BUY', stockCode });
  },
  'tap #ebrk-QQ-Output-page [data-view]': ({ dataset }) => openView(dataset['view'] as View),
  'tap [data-chart]': ({ dataset }) => loadChart(dataset['chart'] ?? ''),
});
