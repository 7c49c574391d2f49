import { forkJoin, map, type Observable } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import type { NewsHeadline, NewsStory, StockMarket } from '../shared/stock-records';
import { MarketsProvider } from './markets-provider';
import { newsShown, storyShown } from './tags';
import { browseText, newsText } from './texts';

/** What is told on one subject, as far as it has been read. */
interface Topic {
  readonly category: string;
  readonly newsHeadlines: readonly NewsHeadline[];
  readonly nextStartIndex?: string;
}

interface Road {
  readonly markets: readonly StockMarket[];
  readonly market?: StockMarket;
  /** A late answer to an older question changes nothing. */
  readonly asked?: object;
  readonly topics: readonly Topic[];
  readonly hasFailed: boolean;
  /** The subject of which he wants to read all. */
  readonly topic?: Topic;
  readonly story?: NewsStory;
}

/** The first page shows so many headlines of each subject. */
const few = 3;

/** What is told of a market: the latest by subject, all on one of them, and the stories behind the headlines. */
export class StockNewsFdm extends MarketsProvider {
  private readonly text = this.texts(newsText);
  private readonly browseText = this.texts(browseText);
  private readonly road = this.flow((): Road => ({ markets: [], topics: [], hasFailed: false }));

  initialMarketNewsData = () =>
    this.withAccounts((_, markets) => {
      this.road.begin({ markets, market: this.homeAmong(markets) });
      return this.retrieveStockNewsHeadlines();
    });

  getMarketNewsFilterOptionRaw = () =>
    this.road.state.markets.map((market) => ({
      name: this.browseText.Markets[market],
      value: market,
      checked: market === this.road.state.market,
    }));

  filtertMarketNewsByMarket({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    this.road.set({ market: this.road.state.markets.find((market) => market === clickedItem) });
    return this.retrieveStockNewsHeadlines();
  }

  retrieveStockNewsHeadlines(): Observable<void> {
    const asked = {};
    this.road.set({ asked, topics: [], hasFailed: false });
    return forkJoin(Object.keys(this.text.Categories).map((category) => this.read(category))).pipe(
      map((found) => {
        const topics = found.filter((topic) => topic !== undefined);
        if (this.road.state.asked === asked)
          this.road.set({ topics, hasFailed: topics.length < found.length });
      }),
    );
  }

  private read(category: string, nextStartIndex?: string): Observable<Topic | undefined> {
    const wish = { stockMarket: this.road.need('market'), newsCategoryCode: category, nextStartIndex };
    return this.load(this.stocks.getStockNewsHeadlineList(wish), {
      ok: (page): Topic => ({ category, ...page }),
      failed: () => undefined,
    });
  }

  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);
  hasNone = () =>
    this.road.live(
      ({ topics, hasFailed }) =>
        !hasFailed && topics.length > 0 && topics.every(({ newsHeadlines }) => newsHeadlines.length === 0),
    );

  private nameOf(category: string): string {
    const names: Readonly<Record<string, string>> = this.text.Categories;
    return names[category] ?? this.text.Lbl_MarketNews_NewsStory;
  }

  private lineOf = (headline: NewsHeadline) => ({
    title: headline.newsHeadline,
    note: showDay(headline.date),
    payload: headline as NewsHeadline | Topic,
  });

  /** Under each subject the latest, and the way to the others. */
  getMarketNewsHeadlines = () =>
    this.road.live(({ topics }) =>
      topics.flatMap((topic) => {
        const { category, newsHeadlines } = topic;
        const rows = newsHeadlines.slice(0, few).map(this.lineOf);
        const subject = this.nameOf(category);
        if (newsHeadlines.length > few)
          rows.push({ title: fillIn(this.text.Btn_More, { subject }), note: '', payload: topic });
        return rows.map((row, place) => ({ ...row, sectionTitle: place === 0 ? subject : undefined }));
      }),
    );

  selectHeadline({ payload }: Tap<NewsHeadline | Topic>) {
    if ('storyId' in payload) return this.openStory(payload);
    this.road.set({ topic: payload });
    return 'topic' as const;
  }

  private openStory({ storyId }: NewsHeadline) {
    return this.load(this.stocks.getStockNewsHeadlineDetail(storyId), {
      ok: ({ newsStory: story }) => {
        this.road.set({ story });
        return 'story';
      },
    });
  }

  // All on one subject

  hasTopic = () => this.road.has('topic');
  topicName = () => this.nameOf(this.road.need('topic').category);
  getTopicHeadlinesList = () => this.road.live(({ topic }) => topic?.newsHeadlines.map(this.lineOf));
  hasMore = () => this.road.live(({ topic }) => topic?.nextStartIndex !== undefined);

  loadMore(): Observable<void> {
    const before = this.road.need('topic');
    return this.read(before.category, before.nextStartIndex).pipe(
      map((more) => {
        if (!more) return this.toast(this.text.Err_More);
        if (this.road.state.topic !== before) return;
        this.road.set({
          topic: { ...more, newsHeadlines: [...before.newsHeadlines, ...more.newsHeadlines] },
        });
      }),
    );
  }

  // A story

  hasStory = () => this.road.has('story');
  getHeadlinesDetailsPageHeader = () => this.nameOf(this.road.need('story').newsCategoryCode);
  storyHeadline = () => this.road.need('story').newsHeadline;
  storyDay = () => showDay(this.road.need('story').date);
  storyText = () => this.road.need('story').paragraphs.map((textValue) => ({ textValue }));

  // What the bank's analytics hear

  getMarketNewsLeftSitecatalyst = () => newsShown(this.browseText.Markets[this.road.need('market')]);
  getMarketNewsTopicSitecatalyst = () => newsShown(this.topicName());
  getWeslMarketNewsNewsStorySitecatalyst = () => storyShown(this.road.need('story').newsCategoryCode);
}
