/** Lists of news, page by page, and the stories behind them. */
import type { FlowReply } from '#base/flow';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { type Ask, askFor, draw, page, road } from '../frame/frame';
import renderList from './list.hbs';
import renderStory from './story.hbs';

interface Item {
  readonly storyId: string;
  readonly headline: string;
  readonly newsDate: string;
}

interface News extends FlowReply {
  readonly ebrkMarketNewsItemList?: readonly Item[];
  readonly pageId?: number;
  /** Pages count from 0. */
  readonly lastPageId?: number;
}

interface Story extends FlowReply {
  readonly headline?: string;
  readonly newsDate?: string;
  readonly paragraphs?: readonly string[];
}

interface List {
  /** What asks for the news, and the place where they stand. */
  source?: Omit<Ask, 'expects'>;
  placeId: string;
  items: readonly Item[];
  pageId: number;
  lastPageId: number;
}

const list = road.keep((): List => ({ placeId: '', items: [], pageId: 0, lastPageId: 0 }));

export function showNews(placeId: string, source: Omit<Ask, 'expects'>): void {
  Object.assign(list(), { placeId, source, items: [] });
  load(0);
}

function load(pageId: number): void {
  const { source, items } = list();
  if (!source) return;
  askFor(
    { ...source, fields: { ...source.fields, pageId: String(pageId) }, expects: 'ebrkNews' },
    ({ ebrkMarketNewsItemList = [], lastPageId = 0 }: News) => {
      Object.assign(list(), { items: [...items, ...ebrkMarketNewsItemList], pageId, lastPageId });
      drawList();
    },
  );
}

function drawList(): void {
  const { placeId, items, pageId, lastPageId } = list();
  const rows = items.map(({ headline, newsDate }) => ({ title: headline, note: dayLabel(newsDate) }));
  draw(placeId, renderList({ rows, hasMore: pageId < lastPageId }));
}

function openStory(index: number): void {
  const item = list().items[index];
  if (!item) return;
  const step = {
    pagename: 'ebrkMarketNews',
    event: 'fetchMarketNewsDetails',
    screenName: 'ktro_ebrk_marketnewsresult',
    fields: { storyID: item.storyId },
    expects: 'ebrkStory',
  };
  askFor(step, ({ headline, newsDate = '', paragraphs }: Story) => {
    const from = shownStep(document.getElementById(page))?.id;
    showSteps(page, renderStory({ title: headline, day: dayLabel(newsDate), paragraphs }));
    const story = document.getElementById('qq-renderTarget');
    if (story) story.dataset['from'] = from;
  });
}

bind(document, {
  'tap .ebrk-story': ({ dataset }) => openStory(Number(dataset['index'])),
  'tap #ebrkViewMoreNewsDataWrapper': () => load(list().pageId + 1),
  'tap .ebrk-story-back': (button) =>
    goToStep(button.closest<HTMLElement>('.step')?.dataset['from'] ?? '', 'reverse'),
});
