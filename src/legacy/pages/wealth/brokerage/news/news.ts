/** Lists of news, and the stories behind them. */
import type { FlowReply } from '#base/flow';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { type Ask, askFor, showOver } from '../frame/frame';
import { showList } from '../frame/listed';
import renderStory from './story.hbs';
import { texts } from './texts';

interface Item {
  readonly storyId: string;
  readonly headline: string;
  readonly newsDate: string;
}

interface News extends FlowReply {
  readonly ebrkMarketNewsItemList?: readonly Item[];
}

interface Story extends FlowReply {
  readonly headline?: string;
  readonly newsDate?: string;
  readonly paragraphs?: readonly string[];
}

export const showNews = (placeId: string, source: Ask, nextScreen?: string): void =>
  showList({
    placeId,
    step: source,
    nextScreen,
    itemsIn: ({ ebrkMarketNewsItemList }: News) => ebrkMarketNewsItemList,
    rowOf: ({ headline, newsDate }) => ({ title: headline, note: dayLabel(newsDate) }),
    open: openStory,
    none: texts.noNews,
  });

function openStory({ storyId }: Item): void {
  const step = {
    pagename: 'ebrkMarketNews',
    event: 'fetchMarketNewsDetails',
    screenName: 'ktro_ebrk_marketnewsresult',
    fields: { storyID: storyId },
  };
  askFor(step, ({ headline, newsDate = '', paragraphs }: Story) => {
    const story = { title: headline, day: dayLabel(newsDate), paragraphs };
    showOver('qq-renderTarget', renderStory(story));
  });
}
