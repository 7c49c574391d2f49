/** Lists of news, and the stories behind them. */

import type { StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { listedOrNone } from '#base/told';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { type Ask, askFor, showOver } from '../frame/frame';
import { showList } from '../frame/listed';
import renderStory from './story.hbs';
import { texts } from './texts';

/**
 * The news of a single share go through showNews too, so the reply to their step has to fit this
 * shape.
 */
type Told = StepReply<'ebrkMarketNews/ktro_ebrk_marketnewslanding', 'getMarketNews'>;

/**
 * Headline and day may be missing. They are kept beyond the row because openStory falls back on
 * them.
 */
interface Story {
  readonly id: string;
  readonly headline?: string;
  readonly day?: Day;
}

const storiesIn = ({ ebrkMarketNewsItemList }: Told): readonly Story[] =>
  listedOrNone('storyId', ebrkMarketNewsItemList).map(({ storyId: id, headline, newsDate: day }) => ({
    id,
    headline,
    day,
  }));

/**
 * The caller decides what is asked for and gets the page id for each request; reading, rows and
 * opening are the same for all callers.
 */
export const showNews = (placeId: string, step: (pageId: string) => Ask<Told>): void =>
  showList({
    placeId,
    step,
    itemsIn: storiesIn,
    list: 'ebrkMarketNewsItemList',
    rowOf: ({ headline, day }) => ({ title: headline, note: dayLabel(day) }),
    open: openStory,
    none: texts.noNews,
  });

/** A story that brings no headline has the one under which it was found. */
function openStory({ id: storyID, ...listed }: Story): void {
  const step = bankStep('ebrkMarketNews/ktro_ebrk_marketnewsresult', 'fetchMarketNewsDetails', { storyID });
  // The defaults step in only where the reply has undefined. An empty headline from the bank stays
  // empty, and is not replaced by the one in the list.
  askFor(step, ({ headline: title = listed.headline, newsDate: day = listed.day, paragraphs }) =>
    showOver('qq-renderTarget', renderStory({ title, day: dayLabel(day), paragraphs })),
  );
}
