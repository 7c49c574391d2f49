/*
 * Lays out the pages of one share: blocks take their content from the three providers, and taps
 * call provider methods whose answer picks the next page. An entry decides first whether a page
 * may show, either by loading what it needs or by checking that it is already there. Where the
 * share is missing, the way leads to the start page, and from there to browsing. The pages keep no
 * state of their own, so those reached from the details rely on what the providers still hold.
 */
import {
  accordion,
  back,
  block,
  button,
  call,
  details,
  emptyList,
  enter,
  fixed,
  group,
  heading,
  more,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  ruling,
  sheet,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { headerText } from '../shared/stock-label';
import { pageShown } from './tags';
import { analystsText, newsText, storyText, text } from './texts';

const stock = provider('StockDetail');
const quotes = provider('StockQuote');
const analysts = provider('StockAnalysis');
const start = open('LVQ_STOCKSERVICES_STOCKDETAIL');
/**
 * For pages that load nothing themselves: if no share is open, the customer is sent to the details
 * instead.
 */
const isOpen = onlyIf(stock.isOpen, start);
const isQuoted = onlyIf(quotes.isOpen, start);
const failed = open('lvq-pg-ebrk-stockdetail-unavailable');
/**
 * The quote and its queue both load through this, so either can be entered first. Pages guarded by
 * isQuoted need one of them to have been there before.
 */
const openQuote = call(quotes.open, { ready: enter, none: start, error: failed });
const order = open('LVQ_STOCKSERVICES_TRADENOW');
const refresh = { icon: 'c-refresh', label: headerText.Lbl_A11Y_Refresh_Button } as const;

/**
 * Takes the price of either provider, so that the details, the quote and the queue show it alike.
 */
const priceOf = (from: typeof stock.price | typeof quotes.price) =>
  block('v2-label-icon-group', {
    from,
    set: { layoutVariation: 'stacked', titleVariation: 'small-neutral', valueVariation: 'primary-strong' },
  });

/**
 * Each key that a provider method answers has to stand in the call beside it: goBack gives 'order'
 * or 'back', buy and sell give 'order'. goFurther has no entry for the charts, as it answers
 * undefined for them. The headlines are not part of the entry but load with their own block, so
 * the page opens without waiting for news. The footer buttons go while the customer is in the
 * middle of an order, and onBack then takes him back to it.
 */
export const stockDetails = page({
  titleFrom: stock.name,
  // After a reload nobody knows which share it was.
  entry: call(stock.open, {
    ready: tagged(pageShown, enter),
    none: open('LVQ_STOCKSERVICES_BROWSE'),
    error: failed,
  }),
  pageRule: ruling([], stock.frame),
  tag: stock.detailsTag,
  action: { ...refresh, onTap: tagged(stock.refreshTag, tell(stock.refresh)) },
  onBack: tagged(stock.backTag, call(stock.goBack, { order, back })),
  showBackToTopAfter: 400,
  backToTopText: text.Btn_StockDetilals_BacktoTop,
  blocks: [
    priceOf(stock.price),
    ways(stock.missingPrices, tell(stock.seeAgreements)),
    block('v2-perfm-graph', {
      from: stock.course,
      when: stock.hasPrices,
      set: { isChoiceChip: true },
      on: {
        itemClicked: tell(stock.selectStockDetailChartDuration),
        selectionUpdated: tagged(stock.intervalTag, tell(stock.selectStockDetailIntervalDuration)),
      },
    }),
    accordion({ from: stock.getStockDetailBasicData, when: stock.hasPrices }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
    way(text.Btn_Watchlists, call(stock.watch, { lists: open('lvq-pg-stock-watchlist-choice') }), {
      icon: 'c-bookmark',
    }),
    ways(
      stock.further,
      tagged(
        stock.furtherTag,
        call(stock.goFurther, {
          quote: open('lvq-pg-ebrk-stockdetail-quote'),
          analysis: open('lvq-pg-ebrk-stockdetail-analysis'),
        }),
      ),
    ),
    heading(text.Hdr_News),
    ways(
      stock.headlines,
      call(stock.selectStockMarketNews, { story: open('lvq-pg-ebrk-stockdetail-story') }),
    ),
    emptyList(newsText.Txt_NoNews, { when: stock.lacksNews }),
    more(newsText.Link_StockNews_ViewMore, tagged(stock.moreNewsTag, tell(stock.moreNews)), {
      when: stock.hasMoreNews,
    }),
    // Without it, the button to the top would lie over the last thing to tap.
    note(newsText.Txt_Source),
  ],
  footer: [
    button(text.Btn_StockDetails_Buy, tagged(stock.buyTag, call(stock.buy, { order })), {
      when: stock.canTrade,
    }),
    button(text.Btn_StockDetails_Sell, tagged(stock.sellTag, call(stock.sell, { order })), {
      look: 'secondary',
      when: stock.canTrade,
    }),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const basicData = page({ entry: isOpen, blocks: [details(stock.basicData)] });

/**
 * Entering loads the quote, while the refresh button renews it in place without going through the
 * entry again. The notice has two forms, each with its own condition: its text on the page itself,
 * or a link that opens it as a sheet.
 */
export const quote = page({
  titleFrom: quotes.quoteTitle,
  entry: openQuote,
  pageRule: ruling([], quotes.frame),
  tag: quotes.quoteTag,
  action: { ...refresh, onTap: tagged(quotes.quoteRefreshTag, tell(quotes.refresh)) },
  showBackToTopAfter: 400,
  backToTopText: text.Btn_RealTimeQuote_BacktoTop,
  blocks: [
    priceOf(quotes.price),
    ways(quotes.missingPrices, tell(quotes.seeAgreements)),
    details(quotes.realBasicData, { when: quotes.isPlain }),
    accordion({ from: quotes.quoteSections, onExpand: tagged(quotes.sectionTag) }, ({ head }) => [
      head('v2-label-icon-group', {}),
    ]),
    way(text.Btn_Queue, open('lvq-pg-ebrk-stockdetail-queue'), { icon: 'c-people', when: quotes.hasQueue }),
    ways(quotes.getRealTimeQuoteCommentary, tell(quotes.seeAtProvider)),
    heading(quotes.noticeTitle, { when: quotes.hasNotice }),
    note(quotes.getRealTimeQuoteTips, { when: quotes.hasNotice }),
    button(text.Txt_StockDetails_ImportantNotice, open('lvq-pg-real-quote-notice'), {
      look: 'link',
      when: quotes.hasNoticeLink,
    }),
  ],
});

/**
 * Shows the same tips as the note on the quote page, for when they are reached by the link. It has
 * no entry check of its own.
 */
export const quoteNotice = sheet({
  titleFrom: quotes.noticeTitle,
  blocks: [paragraph(quotes.getRealTimeQuoteTips)],
});

/**
 * This page and the next list parts of a quote that is already held, so they check for it rather
 * than ask again.
 */
export const realBasicData = page({ entry: isQuoted, blocks: [details(quotes.realBasicData)] });
export const additionalData = page({ entry: isQuoted, blocks: [details(quotes.additionalData)] });

/**
 * On the answer 'stock' the details open through their own entry, like any other visit to them.
 */
const seeLinked = call(quotes.seeLinked, { stock: start });

/**
 * The row is fixed, so the search stays at hand even where the list above it is empty and
 * Txt_NoLinked is shown.
 */
const find = (title: string, payload: 'cbbcs' | 'warrants') =>
  ways(fixed([{ title, imageIcon: 'c-search', payload }]), tell(quotes.seeAtProvider));

export const relatedCBBCs = page({
  entry: isQuoted,
  blocks: [
    ways(quotes.getStockQuoteRelatedCBBCs, seeLinked),
    paragraph(text.Txt_NoLinked, { when: quotes.lacksCBBCs }),
    find(text.Btn_StockDetails_FindCBBCS, 'cbbcs'),
  ],
});

export const relatedWarrants = page({
  entry: isQuoted,
  blocks: [
    ways(quotes.getStockQuoteRelatedWarrants, seeLinked),
    paragraph(text.Txt_NoLinked, { when: quotes.lacksWarrants }),
    find(text.Btn_StockDetails_FindWarrants, 'warrants'),
  ],
});

/**
 * Refreshes through the same method as the quote page; only the tag differs.
 */
export const priceQueue = page({
  title: text.Btn_Queue,
  entry: openQuote,
  action: { ...refresh, onTap: tagged(quotes.queueRefreshTag, tell(quotes.refresh)) },
  blocks: [
    priceOf(quotes.price),
    details(quotes.getPriceQueuePageInfo),
    emptyList(text.Txt_NoQueue, { when: quotes.lacksQueue }),
  ],
});

/**
 * The story is stored before this page opens. With none in the visit, as after a reload, the
 * details open instead.
 */
export const story = page({
  title: storyText.Hdr_StockNewsDetail_Header,
  entry: onlyIf(stock.hasStory, start),
  tag: stock.storyTag,
  blocks: [
    heading(stock.storyHeadline),
    note(stock.storyTime),
    block('v2-label-icon-group', { from: stock.storyText, set: { textValueVariation: 'base' } }),
  ],
});

/**
 * The blocks read the consensus that loadAnalysis stores, so they may be drawn only after it has
 * answered 'ready'; 'none' means that no share is open. Where nobody follows the share the page
 * still opens: the ratings count 0, the graph gets null for an empty history, and the heading of
 * the peers goes when there are none.
 */
export const analysis = page({
  title: text.Btn_StockDetails_StockAnalysis,
  entry: call(analysts.loadAnalysis, {
    ready: enter,
    none: start,
    error: failed,
  }),
  blocks: [
    block('v2-label-icon-group', {
      from: analysts.average,
      set: { layoutVariation: 'stacked', valueVariation: 'primary-strong' },
    }),
    block('v2-table', { from: analysts.ratings }),
    heading(analystsText.Hdr_Target),
    details(analysts.target),
    note(analysts.forecast),
    block('v2-perfm-graph', { from: analysts.ratingsCourse }),
    heading(analystsText.Hdr_Peers, { when: analysts.hasPeers }),
    group({ from: analysts.peers }, (place) => [
      place('v2-label-icon-group', { set: { titleVariation: 'base-strong' } }),
      place('v2-sectioned-table', { set: { valueVariation: 'small' } }),
    ]),
    heading(analystsText.Btn_About),
    block('v2-label-icon-group', { from: analysts.about, set: { textValueVariation: 'small-neutral' } }),
  ],
});
