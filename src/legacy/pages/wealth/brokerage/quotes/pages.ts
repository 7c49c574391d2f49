/** What a share costs, how that has changed, and what is told of it. */
import { fillIn } from '#base/text';
import { listedOrNone, foremost } from '#base/told';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { markTab, turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { startTrade } from '../trade/start';
import {
  account,
  askFor,
  choiceFields,
  fill,
  market,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
} from '../frame/frame';
import { showChange, showPrice } from '../frame/prices';
import { type Stock, stockIn } from '../frame/stock';
import { showNews } from '../news/news';
import { clearSearch, rememberStock, startSearch, stockMeant } from '../search/search';
import { drawChart } from './chart';
import renderChart from './chart.hbs';
import renderDetails from './details.hbs';
import renderPrice from './price.hbs';
import { detailsOf, type Quote, quoteOf } from './quote';
import renderQuote from './quote.hbs';
import renderSearch from './search.hbs';
import { texts } from './texts';

/**
 * The view and the chart period outlive a refresh, so the customer stays where he was. A new share
 * resets both in ask.
 */
const state = road.keep((): { quote?: Quote; view?: View; chartId?: string } => ({}));

/** Each is asked for when it first shows. */
const views = { qqDetails: () => {}, qqChart: loadCharts, qqNews: loadNews } as const;
/**
 * The keys are also the ids of the places on the page and the values of data-view, so renaming one
 * means changing the templates too.
 */
type View = keyof typeof views;

export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderSearch({ choice: choiceFields('ebrkQuote') }));
    offerChoice('ebrkQuote', clearSearch);
    startSearch('getStockVal', ask);
  });

/**
 * Without a single share that fits what was typed, nothing is asked of the bank and the customer
 * gets a message in the form of a refusal.
 */
async function askForTyped(): Promise<void> {
  const stock = await stockMeant('getStockVal');
  if (stock) ask(stock);
  else showRefusal({ status: 'error', errorCode: '', errorMsg: texts.severalFit });
}

/** Of the account and the market that the customer has chosen. */
const asked = ({ stockCode }: Stock) => ({
  accountUuid: account().acctUuid,
  marketId: market().marketId,
  stockCode,
});

function ask(stock: Stock): void {
  const fields = { ...asked(stock), pageId: '0' };
  askFor(bankStep('ebrkQuoteList/ktro_ebrk_quickquoteresult', 'getStockDetails', fields), (told) => {
    const quote = quoteOf(stock, told);
    const labels = [texts.details, texts.chart, texts.news];
    // Labels are matched to views by position, so the list above has to keep the order of the
    // keys: details, chart, news.
    const bar = Object.keys(views).map((place, index) => ({ place, label: labels[index] }));
    showOver('ebrk-QQ-Output-page', renderQuote({ title: quote.stockName, views: bar }));
    // Without clearing chartId, the new share would open its charts with the period chosen for the
    // last one.
    Object.assign(state(), { view: 'qqDetails', chartId: undefined });
    // There is no need for openView here, as show fills the details itself and their loader does
    // nothing. The page must be there first, because show draws into it.
    turnTo('qqDetails');
    show(quote);
  });
}

/**
 * Both a first quote and a refreshed one end here, so price, details, remembered share and state
 * change together. An unknown change leaves the price without its note for today.
 */
function show(quote: Quote): void {
  state().quote = quote;
  rememberStock(quote);
  const price = showPrice(quote.last, quote.stockCurrency);
  const change = showChange(quote.change);
  draw('qqPrice', renderPrice({ price, change: change && fillIn(texts.today, { change }) }));
  draw('qqDetails', renderDetails(detailsOf(quote)));
}

/** A chart that ends with an old price is none. Where the bank has no new one, the page stays, and says so. */
function refresh(): void {
  const { quote } = state();
  if (!quote) return;
  askFor(
    bankStep('ebrkQuoteListrefresh/ktro_ebrk_quickquoterefresh', 'getQuickQuoteDetails', asked(quote)),
    (told) => {
      // Only code, name and currency are taken over from the old quote. A price missing in the new
      // reply becomes undefined, and the old one doesn't stay on the page as if it were new.
      show(quoteOf(stockIn(quote), told));
      // Emptying both places makes openView load again: the open view at once, the other when it
      // is next opened.
      for (const id of ['qqChart', 'qqNews']) document.getElementById(id)?.replaceChildren();
      openView(state().view ?? 'qqDetails');
    },
  );
}

function openView(view: View): void {
  state().view = view;
  turnTo(view);
  // Having content is the sign that a view was loaded, so going back and forth between tabs asks
  // the bank only once.
  if (!document.getElementById(view)?.hasChildNodes()) views[view]();
}

/** Tells the bank of which share the charts are. */
function chartsStep() {
  const { stockCode = '' } = state().quote ?? {};
  const { marketId } = market();
  return bankStep('ebrkChartDetailsQuote/ktro_ebrk_marketnewsresult', 'retrieveCharts', {
    stockCode,
    marketId,
    pageId: '0',
  });
}

function loadCharts(): void {
  fill(
    'qqChart',
    chartsStep(),
    ({ chartList }) => {
      const periods = listedOrNone('chartId', chartList);
      draw('qqChart', renderChart({ periods }));
      // After a refresh this is the period chosen before, otherwise the first in the list. The
      // periods are drawn above first, because loadChart looks for the tab to mark. With no
      // periods, no chart is asked for.
      const shown = state().chartId ?? foremost(periods)?.chartId;
      if (shown) loadChart(shown);
    },
    'chartList',
  );
}

function loadChart(chartId: string): void {
  state().chartId = chartId;
  markTab(document.querySelector(`[data-chart='${chartId}']`));
  const step = bankStep('ebrkretrivechart/ktro_ebrk_quickquoteresult', 'getQuoteChart', { chartId });
  // The request itself names only the period. The share reaches the bank through chartsStep, which
  // is passed along as the step that this one follows.
  fill(
    'qqPeriod',
    { ...step, follows: chartsStep() },
    (prices) => drawChart('qqPeriod', prices, state().quote?.stockCurrency ?? ''),
    'chartPoints',
  );
}

function loadNews(): void {
  const { stockCode = '' } = state().quote ?? {};
  showNews('qqNews', (pageId) => {
    // The first page, "0", comes from one screen and later ones, such as "1", from the reload
    // screen. The share's code is read once outside, so all pages of a list are about the same
    // share.
    const screen = pageId === '0' ? 'ktro_ebrk_marketnewsresult' : 'ktro_ebrk_marketnewsreload';
    return bankStep(`ebrkStockNewsFromQuote/${screen}`, 'fetchMarketNewsItems', {
      ...market(),
      stockCode,
      isNewsBasedOnStock: true,
      pageId,
    });
  });
}

const tag = (value: string): void => SiteCatalystAPI.addToSiteCatalyst(value);

bind(document, {
  'tap #ebrkQuoteAccount': () => tag(siteCatalyst.EBRKqqselectSecurityAccountScreen),
  'tap #ebrkQuoteMarket': () => tag(siteCatalyst.EBRKqqmarket),
  'tap #quote-button': () => void askForTyped(),
  'tap #qqRefresh': refresh,
  'tap [data-quote-trade]': ({ dataset }) => {
    // Nothing is traded before a quote has come. A start from here has no heldAt, as the share
    // wasn't picked from the list of holdings.
    const { quote: stock } = state();
    if (stock) startTrade({ action: dataset['quoteTrade'] === 'SELL' ? 'SELL' : 'BUY', stock });
  },
  'tap #ebrk-QQ-Output-page [data-view]': ({ dataset }) => openView(dataset['view'] as View),
  'tap [data-chart]': ({ dataset }) => loadChart(dataset['chart'] ?? ''),
});
