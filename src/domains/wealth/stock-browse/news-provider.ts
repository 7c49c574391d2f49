import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { showDay } from '#base/days';
import { fillInName } from '#base/text';
import { Lasts } from '#core/session/lasts';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { type NewsWish, StockNewsApi } from '../shared/stock-news-api';
import { marketBy, type NewsHeadline, type NewsStory, type StockMarket } from '../shared/stock-records';
import { marketChips } from './market-chips';
import { MarketsProvider } from './markets-provider';
import { newsShown, storyShown } from './tags';
import { browseText, newsText } from './texts';

/** What is told on one subject, as far as it has been read. */
interface Topic {
  readonly category: string;
  readonly name: string;
  readonly newsHeadlines: readonly NewsHeadline[];
  readonly nextStartIndex?: string;
}

interface Road {
  readonly markets: readonly StockMarket[];
  /** Missing while the bank is asked. */
  readonly newsHeadlines?: readonly NewsHeadline[];
  readonly hasFailed: boolean;
  /** The subject of which he wants to read all. */
  readonly topic?: Topic;
  readonly story?: NewsStory;
  readonly readId?: string;
}

/** The first page shows so many headlines of each subject. */
const few = 3;

/** What is told of a market: the latest by subject, all on one of them, and the stories behind the headlines. */
export class StockNewsFdm extends MarketsProvider {
  private readonly newsApi = inject(StockNewsApi);
  private readonly text = this.texts(newsText);
  private readonly browseText = this.texts(browseText);
  private readonly road = this.pageRoad((): Road => ({ markets: [], hasFailed: false }));

  /** The one that he has chosen last. */
  @Lasts('session') private selectMarketNewsMarket?: StockMarket = undefined;

  initialMarketNewsData = () =>
    this.withMarkets((markets) => {
      this.road.begin({ markets });
      return this.retrieveStockNewsHeadlines();
    });

  private get market(): StockMarket | undefined {
    const { markets } = this.road.state;
    return markets.find((market) => market === this.selectMarketNewsMarket) ?? markets[0];
  }

  getMarketNewsFilterOptionRaw = () =>
    marketChips(
      this.road.state.markets,
      this.browseText.browse_marketDTO,
      this.browseText.marketNews_MarketfilterOptions,
      this.market,
    );

  filtertMarketNewsByMarket({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    this.selectMarketNewsMarket = this.road.state.markets.find((market) => market === clickedItem);
    return this.retrieveStockNewsHeadlines();
  }

  retrieveStockNewsHeadlines(): Observable<void> {
    this.road.set({ newsHeadlines: undefined, hasFailed: false });
    return this.road
      .latest('newsHeadlines', this.read({ numberOfRecords: '50' }))
      .pipe(map((page) => this.road.set({ newsHeadlines: page?.newsHeadlines, hasFailed: !page })));
  }

  private read(wish: NewsWish) {
    return this.load(this.newsApi.getStockNewsHeadlineList({ stockMarket: this.market, ...wish }), {
      ok: (page) => page,
      failed: () => undefined,
    });
  }

  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);
  hasNone = () => this.road.live(({ newsHeadlines }) => newsHeadlines?.length === 0);

  private lineOf = (headline: NewsHeadline) => ({
    title: headline.newsHeadline,
    note: showDay(headline.date),
    payload: headline as NewsHeadline | Topic,
  });

  /** By the bank's subjects: under each the latest, and the way to the others. */
  getMarketNewsHeadlines = () =>
    this.road.live(({ newsHeadlines = [] }) =>
      [...new Set(newsHeadlines.map(({ newsCategoryCode }) => newsCategoryCode))].flatMap((category) => {
        const all = newsHeadlines.filter(({ newsCategoryCode }) => newsCategoryCode === category);
        const name = this.nameOf(all.find(({ newsCategoryPhrase }) => newsCategoryPhrase));
        // Of those without a subject, the bank can't be asked for more.
        const rows = (category ? all.slice(0, few) : all).map(this.lineOf);
        if (category && all.length > few)
          rows.push({
            title: fillInName(this.text.Btn_More, { subject: name }),
            note: '',
            payload: { category, name, newsHeadlines: [] },
          });
        return rows.map((row, place) => ({ ...row, sectionTitle: place === 0 ? name : undefined }));
      }),
    );

  private nameOf = (headline?: Pick<NewsHeadline, 'newsCategoryPhrase'>): string =>
    headline?.newsCategoryPhrase || this.text.Lbl_MarketNews_NewsStory;

  selectHeadline({ payload }: Tap<NewsHeadline | Topic>) {
    return 'storyId' in payload ? this.openStory(payload) : this.openTopic(payload);
  }

  private openStory({ storyId }: NewsHeadline) {
    return this.load(this.newsApi.getStockNewsHeadlineDetail(storyId), {
      ok: (story) => {
        this.road.set({ story, readId: storyId });
        return 'story';
      },
    });
  }

  private openTopic(topic: Topic) {
    return this.load(
      this.newsApi.getStockNewsHeadlineList({ stockMarket: this.market, newsCategoryCode: topic.category }),
      {
        ok: (page) => {
          this.road.set({ topic: { ...topic, ...page } });
          return 'topic';
        },
      },
    );
  }

  // All on one subject

  hasTopic = () => this.road.has('topic');
  topicName = () => this.road.need('topic').name;
  /** He sees which one he has read last, unless he has come from the phone's own pages. */
  getTopicHeadlinesList = () =>
    this.road.live(({ topic, readId }) =>
      topic?.newsHeadlines.map((headline) => ({
        ...this.lineOf(headline),
        value:
          headline.storyId === readId && !this.getValue('isWESLEBRKFlow')
            ? this.text.Txt_LastRead
            : undefined,
      })),
    );
  hasMore = () => this.road.live(({ topic }) => topic?.nextStartIndex !== undefined);

  loadMore(): Observable<void> {
    const before = this.road.need('topic');
    return this.read({ newsCategoryCode: before.category, nextStartIndex: before.nextStartIndex }).pipe(
      map((more) => {
        if (!more) return this.toast(this.text.Err_More);
        if (this.road.state.topic !== before) return;
        const newsHeadlines = [...before.newsHeadlines, ...more.newsHeadlines];
        this.road.set({ topic: { ...before, newsHeadlines, nextStartIndex: more.nextStartIndex } });
      }),
    );
  }

  // A story

  hasStory = () => this.road.has('story');
  getHeadlinesDetailsPageHeader = () => this.nameOf(this.road.need('story'));
  storyHeadline = () => this.road.need('story').newsHeadline;
  storyDay = () => showDay(this.road.need('story').date);
  storyText = () => this.road.need('story').paragraphs.map((textValue) => ({ textValue }));

  // What the bank's analytics hear

  getMarketNewsLeftSitecatalyst = () => {
    const { market } = this;
    const id = this.browseText.browse_marketDTO.find(
      ({ stockMarket }) => marketBy(stockMarket) === market,
    )?.name;
    const tab = this.text.marketNews_marketList.find(({ marketId }) => marketId === id);
    return newsShown(tab?.marketTagText ?? '');
  };
  getMarketNewsTopicSitecatalyst = () => newsShown(this.topicName());
  getWeslMarketNewsNewsStorySitecatalyst = () => storyShown(this.road.need('story').newsCategoryCode);
}
