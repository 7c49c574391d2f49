/** Lists of news, and the stories behind them. */
import type { EntryOf, StepReply } from '#bank/calls';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { type Ask, askFor, showOver } from '../frame/frame';
import { showList } from '../frame/listed';
import renderStory from './story.hbs';
import { texts } from './texts';

type News = StepReply<'ebrkMarketNews/ktro_ebrk_marketnewslanding', 'getMarketNews'>;
type Item = EntryOf<News['ebrkMarketNewsItemList']>;

export const showNews = (placeId: string, step: (pageId: string) => Ask<News>): void =>
  showList({
    placeId,
    step,
    itemsIn: ({ ebrkMarketNewsItemList = [] }) => ebrkMarketNewsItemList.filter(({ storyId }) => storyId),
    rowOf: ({ headline, newsDate }) => ({ title: headline, note: dayLabel(newsDate) }),
    open: openStory,
    none: texts.noNews,
  });

/** A story that brings no headline has the one under which it was found. */
function openStory({ storyId: storyID = '', ...listed }: Item): void {
  const step = bankStep('ebrkMarketNews/ktro_ebrk_marketnewsresult', 'fetchMarketNewsDetails', { storyID });
  askFor(step, ({ headline = listed.headline, newsDate = listed.newsDate, paragraphs }) =>
    showOver('qq-renderTarget', renderStory({ title: headline, day: dayLabel(newsDate), paragraphs })),
  );
}
