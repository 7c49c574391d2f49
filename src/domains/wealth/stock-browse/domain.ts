import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  StockBrowse: () => import('./browse-provider').then((m) => m.StockBrowseFdm),
  StockNews: () => import('./news-provider').then((m) => m.StockNewsFdm),
  StockInfo: () => import('./info-provider').then((m) => m.StockInfoFdm),
};

const loadBrowse = () => import('./browse-pages');
const loadNews = () => import('./news-pages');
const loadInfo = () => import('./info-pages');

const pages = {
  LVQ_STOCKSERVICES_BROWSE: () => loadBrowse().then((m) => m.browse),
  'lvq-pg-stock-browse-unavailable': () => loadBrowse().then((m) => m.unavailable),
  'lvq-pg-stock-browse-lists': () => loadBrowse().then((m) => m.lists),
  LVQ_STOCKSERVICES_TOPTRADEDSTOCKS: () => loadBrowse().then((m) => m.topTraded),
  'lvq-pg-stock-browse-criteria': () => loadBrowse().then((m) => m.criteria),

  LVQ_STOCKSERVICES_MARKETNEWS: () => loadNews().then((m) => m.marketNews),
  'lvq-pg-stock-news-unavailable': () => loadNews().then((m) => m.unavailable),
  'lvq-pg-stock-news-topic': () => loadNews().then((m) => m.topic),
  'lvq-pg-stock-news-story': () => loadNews().then((m) => m.story),

  'lvq-pg-infoCenter': () => loadInfo().then((m) => m.infoCenter),
  'lvq-pg-infoCenter-promotions': () => loadInfo().then((m) => m.promotions),
  'lvq-pg-infoCenter-videos': () => loadInfo().then((m) => m.videos),
  'lvq-pg-infoCenter-faq': () => loadInfo().then((m) => m.faq),
  'lvq-pg-infoCenter-glossary': () => loadInfo().then((m) => m.glossary),
  'lvq-pg-infoCenter-notices': () => loadInfo().then((m) => m.notices),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors look around on the markets where they trade: for shares, for news, and for how it all works. */
export const stockBrowse = defineDomain({
  name: 'stock-browse',
  providers,
  pages,
  links: {
    LVQ_STOCKSERVICES_BROWSE: ['LVQ_STOCKSERVICES_BROWSE'],
    LVQ_STOCKSERVICES_MARKETNEWS: ['LVQ_STOCKSERVICES_MARKETNEWS'],
  },
});
