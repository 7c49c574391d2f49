/*
 * Drives the details of one share: price, chart, key figures, further ways, news and the start of
 * an order. What the customer has chosen or loaded is kept in the visit, and the methods that
 * return `live` streams follow it, so a tap just sets new state and the screen comes after.
 * Methods that lead elsewhere answer with a key, which the page maps to its next step. The share
 * has to be open before whatever calls `need('stock')`.
 */
import { inject } from '@angular/core';
import {
  catchError,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  type Observable,
  of,
  switchMap,
  tap,
} from 'rxjs';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { StockNewsApi } from '../shared/stock-news-api';
import type { ChartInterval, ChartSpan, NewsHeadline, StockChart, StockSide } from '../shared/stock-records';
import { allIntervals, allSpans, type ChartChoice, courseOf, rangeOf, withInterval, withSpan } from './chart';
import { StockTradeRoad } from '../stock-services/public';
import { whenPublished } from './when-published';
import { newsWish, showPrice } from './facts';
import { StockProvider } from './stock-provider';
import { buttonTapped, detailsShown, intervalChosen, sideChosen, storyShown } from './tags';
import { chartText, newsText } from './texts';

/**
 * Declaration merging adds these two names to the rules the compiler knows, so that both can be
 * asked for by name below.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A share's details have its key figures. */
    isStockServicesNewPosFieldsSupported: boolean;
    isStockServicesNewIntervalPeriodForCharts: boolean;
  }
}

/** Where the details lead on. */
type Further = 'quote' | 'analysis' | 'charts';

interface Found {
  readonly newsHeadlines: readonly NewsHeadline[];
  readonly nextStartIndex?: string;
}

/**
 * The payload comes back as the storyId in selectStockMarketNews when the line is tapped.
 */
const newsLine = (one: NewsHeadline) => ({
  title: one.newsHeadline,
  note: whenPublished(one),
  payload: one.storyId,
});

/** One share: its price and chart, its key figures, and what is told of it. */
export class StockDetailFdm extends StockProvider {
  private readonly newsApi = inject(StockNewsApi);
  private readonly order = inject(StockTradeRoad);
  private readonly chartText = this.texts(chartText);
  private readonly newsWords = this.texts(newsText);

  /** Only some markets have fresh prices and the way to the top at hand. */
  frame = () =>
    ({
      exclusions: [
        ...(this.hasNewLayout ? [] : ['headerAction' as const]),
        ...(this.rule('isStockServicesNewPosFieldsSupported') ? [] : ['showBackToTopAfter' as const]),
      ],
    }) as const;

  name = () => this.visit.live(({ stock }) => stock?.stockName ?? '');

  /**
   * Compared with true, so that a missing share and a missing flag both count as no prices.
   */
  hasPrices = () => this.visit.live(({ stock }) => stock?.thirdPartyDataFlag === true);

  /** The prices for the last choice. They are renewed with the share's own, and stay where that fails. */
  course = () => {
    // Belongs to one call of course() and is set only after a reply has come, so it names the
    // choice whose prices were last drawn.
    let shown: ChartChoice | undefined;
    // Share and choice are compared by identity: a new object for either asks for prices again,
    // while other changes in the visit, such as added headlines, do not. A newer choice also drops
    // a request still under way, so late prices cannot replace those of the last tap.
    return this.visit
      .live(({ stock, chart }) => ({ stock, chosen: chart }))
      .pipe(
        filter(({ stock }) => stock !== undefined),
        distinctUntilChanged((one, other) => one.stock === other.stock && one.chosen === other.chosen),
        switchMap(({ chosen }) =>
          this.stocks.retrieveStockChart(this.visit.need('stock'), chosen.span, chosen.interval).pipe(
            map((reply) => this.chartView(chosen, reply)),
            tap(() => (shown = chosen)),
            catchError((error: unknown) => {
              // When the choice already drawn fails to renew, EMPTY ends just this request: the
              // old chart stays and the outer stream waits for the next change. For a choice not
              // yet drawn the error goes on, since the old prices would stand under the wrong
              // span.
              if (shown === chosen) return EMPTY;
              throw error;
            }),
          ),
        ),
      );
  };

  private chartView({ span, interval }: ChartChoice, chart: StockChart) {
    // With no prices `low` is undefined, and the description becomes Txt_NoTrade instead of a
    // range.
    const { low, high } = rangeOf(chart);
    const stock = this.visit.need('stock');
    const { Spans, Lbl_Intervals, Txt_Range, Txt_NoTrade } = this.chartText;
    return {
      yearOptionFor: allSpans,
      optionVals: allSpans.map((one) => ({ en: Spans[one] })),
      selected: span,
      desc: low
        ? fillIn(Txt_Range, {
            low: showPrice(stock, low, this.appUtils),
            high: showPrice(stock, high, this.appUtils),
          })
        : Txt_NoTrade,
      chartData: courseOf(chart, span),
      titleChip: Lbl_Intervals,
      chipOptions: allIntervals.map((value) => ({
        name: this.nameOf(value),
        value,
        checked: value === interval,
      })),
    };
  }

  private nameOf(interval: ChartInterval): string {
    return this.orderWords.List_StockDetails_Weekly_Mapping[interval];
  }

  selectStockDetailChartDuration({ payload: span }: Tap<string>): void {
    // Span and interval go into one new object in a single step, so course() never sees the new
    // span with an interval the rules would replace.
    this.visit.set({ chart: withSpan(this.visit.state.chart, span as ChartSpan, this.chartRules) });
  }

  selectStockDetailIntervalDuration({ payload: { clickedItem } }: Tap<Selection>): void {
    // A selection can come without an item; the choice then stays as it is.
    if (!clickedItem) return;
    this.visit.set({
      chart: withInterval(this.visit.state.chart, clickedItem as ChartInterval, this.chartRules),
    });
  }

  /** For who has come from the phone's own pages, span and interval go together only where the market says so. */
  private get chartRules() {
    // Without rules, withSpan and withInterval change just the value that was tapped and keep the
    // other one.
    const isApart =
      this.getValue('isWESLEBRKFlow') && !this.rule('isStockServicesNewIntervalPeriodForCharts');
    return isApart ? undefined : this.rules;
  }

  basicData = () => this.facts('basic');

  /** Only some markets have them here. */
  getStockDetailBasicData = () => {
    // Both names lead to the same page of figures.
    const layout = this.isInAccordions
      ? ('lvq-pg-ebrk-stockdetail-basicdata' as const)
      : ('lvq-pg-stockservice-stockdetail-basicdata-info' as const);
    const section = {
      title: this.text.Lbl_StockDetails_BasicData,
      expanded: true,
      accordionBody_layoutName: layout,
    };
    // The list has one section or none, so comparing lengths is enough. Renewed figures do not
    // emit the section again; only its coming or going does.
    return this.basicData().pipe(
      map((figures) => (this.hasNewLayout && figures.length > 0 ? [section] : [])),
      distinctUntilChanged((one, other) => one.length === other.length),
    );
  };

  // Where he can go on

  /** What needs prices is left out without them. */
  further = () =>
    this.visit.live(({ stock }) =>
      stock?.thirdPartyDataFlag
        ? [
            { title: this.quoteName, imageIcon: 'c-clock', payload: 'quote' as const },
            {
              title: this.text.Btn_StockDetail_AdvancedCharting,
              imageIcon: 'c-external',
              payload: 'charts' as const,
            },
            {
              sectionTitle: this.text.Lbl_StockDetails_StockAnalysis,
              title: this.text.Btn_StockDetails_StockAnalysis,
              imageIcon: 'c-chart',
              payload: 'analysis' as const,
            },
          ]
        : [],
    );

  /**
   * The quote and the analysis are pages here, so their payload is passed back as the key to open.
   * The charts are handed to seeAtProvider, and undefined then names no page.
   */
  goFurther({ payload }: Tap<Further>) {
    if (payload !== 'charts') return payload;
    this.seeAtProvider({ payload });
    return undefined;
  }

  watch() {
    const { stockCode, stockName } = this.visit.need('stock');
    return { key: 'lists', args: { stockCode, stockName } } as const;
  }

  /** Who has come from his order goes on with it, and can order from here again afterwards. */
  goBack() {
    // Read before it is cleared, or the way back to the order would be lost. Clearing it also
    // makes canTrade true again.
    const { isOrdering } = this.visit.state;
    this.visit.set({ isOrdering: false });
    return isOrdering ? 'order' : 'back';
  }

  canTrade = () => this.visit.live(({ isOrdering }) => !isOrdering);

  buy = () => this.orderOf('BUY');
  sell = () => this.orderOf('SELL');

  private orderOf(side: StockSide) {
    // The order road is ended before the arguments for the next order are handed out. Buying and
    // selling differ in `side` alone.
    this.order.end();
    const { stockCode, stockName, stockMarket } = this.stock;
    const { accountId } = this.visit.state;
    return { key: 'order', args: { stockCode, stockName, stockMarket, side, accountId } } as const;
  }

  // What is told of it

  headlines = () =>
    this.firstNews().pipe(switchMap(() => this.visit.live(({ headlines }) => headlines?.map(newsLine))));

  /** Where they fail, their block alone asks again. */
  private firstNews(): Observable<void> {
    // Headlines already in the visit are used again, so returning to the page does not add the
    // first ones twice. An empty list counts as loaded too.
    if (this.visit.state.headlines) return of(undefined);
    return this.askForNews().pipe(map((reply) => this.addNews(reply)));
  }

  private askForNews() {
    // The first request has no start index; later ones carry on from the index of the last reply.
    // If the share itself is not there yet, its code is enough to ask.
    const { nextStartIndex } = this.visit.state;
    return this.newsApi.getStockNewsHeadlineList(
      newsWish(this.visit.state.stock ?? { stockCode: this.visit.need('stockCode') }, nextStartIndex),
    );
  }

  private addNews({ newsHeadlines, nextStartIndex }: Found): void {
    // New headlines go after those already shown: 3 and then 3 more make 6. A reply without
    // nextStartIndex passes undefined on, which hasMoreNews reads as the end.
    const { headlines = [] } = this.visit.state;
    this.visit.set({ headlines: [...headlines, ...newsHeadlines], nextStartIndex });
  }

  moreNews() {
    return this.load(this.askForNews(), { ok: (found) => this.addNews(found) });
  }

  hasMoreNews = () => this.visit.live(({ nextStartIndex }) => nextStartIndex !== undefined);
  /**
   * Undefined means not loaded yet, so only a list that came back empty counts as no news.
   */
  lacksNews = () => this.visit.live(({ headlines }) => headlines?.length === 0);

  selectStockMarketNews({ payload: storyId }: Tap<string>) {
    return this.load(this.newsApi.getStockNewsHeadlineDetail(storyId), {
      ok: (story) => {
        // Stored before 'story' is answered, because the story page opens only when the visit has
        // one.
        this.visit.set({ story });
        return 'story';
      },
    });
  }

  hasStory = () => this.visit.has('story');
  storyHeadline = () => this.visit.need('story').newsHeadline;
  storyTime = () => whenPublished(this.visit.need('story'));
  storyText = () => this.visit.need('story').paragraphs.map((textValue) => ({ textValue }));

  // Tags

  detailsTag = () => detailsShown(this.viewed);
  storyTag = () => storyShown(this.visit.need('stock'));
  buyTag = () => sideChosen(this.viewed, 'BUY');
  sellTag = () => sideChosen(this.viewed, 'SELL');
  moreNewsTag = () => buttonTapped(this.newsWords.Link_StockNews_ViewMore);
  backTag = () => buttonTapped('Back');
  refreshTag = () => buttonTapped('Refresh');
  /**
   * Has the same guard as selectStockDetailIntervalDuration, so a selection without an item yields
   * no tag either.
   */
  intervalTag = ({ clickedItem }: Selection) =>
    clickedItem
      ? intervalChosen(this.viewed, clickedItem as ChartInterval, this.nameOf(clickedItem as ChartInterval))
      : null;

  furtherTag(payload: Further) {
    // The Record asks for a name for each member of Further, so a new way on does not compile
    // until it has its tag.
    const names: Readonly<Record<Further, string>> = {
      quote: this.quoteName,
      analysis: this.text.Btn_StockDetails_StockAnalysis,
      charts: this.text.Btn_StockDetail_AdvancedCharting,
    };
    return buttonTapped(names[payload]);
  }
}
