import {
  back,
  block,
  button,
  call,
  chips,
  emptyList,
  enter,
  heading,
  menuPage,
  more,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  tagged,
  tell,
  unavailablePage,
  wayOut,
  ways,
} from '#lumora/builders';
import { newsLeft, shown } from './tags';
import { browseText, newsText as text } from './texts';

const news = provider('StockNews');
const start = open('LVQ_STOCKSERVICES_MARKETNEWS');
const selectHeadline = call(news.selectHeadline, {
  story: open('lvq-pg-stock-news-story'),
  topic: open('lvq-pg-stock-news-topic'),
});

export const marketNews = menuPage({
  title: text.Hdr_MarketNews,
  tag: news.getMarketNewsLeftSitecatalyst,
  entry: call(news.initialMarketNewsData, {
    ready: tagged(shown.news, enter),
    accountopening: open('LVQ_STOCKSERVICES_AO'),
    error: open('lvq-pg-stock-news-unavailable'),
  }),
  rows: [
    chips(browseText.Lbl_Market, news.getMarketNewsFilterOptionRaw, tell(news.filtertMarketNewsByMarket)),
    ways(news.getMarketNewsHeadlines, selectHeadline),
    emptyList(text.Txt_NoNews, { when: news.hasNone }),
    paragraph(text.Err_Load, { when: news.hasFailed }),
    button(browseText.Btn_Again, tell(news.retrieveStockNewsHeadlines), {
      when: news.hasFailed,
      look: 'secondary',
    }),
  ],
  note: text.Txt_MarketNews_Disclaimer,
  onPullDown: tell(news.retrieveStockNewsHeadlines),
  onBack: tagged(newsLeft, back),
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const topic = menuPage({
  titleFrom: news.topicName,
  tag: news.getMarketNewsTopicSitecatalyst,
  entry: onlyIf(news.hasTopic, start),
  rows: [
    ways(news.getTopicHeadlinesList, selectHeadline),
    more(text.Btn_Older, tell(news.loadMore), { when: news.hasMore }),
  ],
  note: text.Txt_MarketNews_Disclaimer,
});

export const story = page({
  titleFrom: news.getHeadlinesDetailsPageHeader,
  header: wayOut(text.Lbl_accessibility_backbutton),
  tag: news.getWeslMarketNewsNewsStorySitecatalyst,
  entry: onlyIf(news.hasStory, start),
  blocks: [
    heading(news.storyHeadline),
    note(news.storyDay),
    block('v2-label-icon-group', { from: news.storyText, set: { textValueVariation: 'base' } }),
    note(text.Txt_MarketNews_Disclaimer),
  ],
});
