import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-ebrk-landing';

const opening = (load: () => Promise<{ open(): void }>) => {
  const withPages = onDemand(load);
  return (): void => withPages(({ open }) => open());
};

/** What customers do with shares, in the order of the menu. Each opens on the same page. */
const modules = [
  {
    url: 'EBRK_AccountInformation',
    label: texts.accountInformation,
    open: opening(() => import('./account-info/pages')),
  },
  { url: 'EBRK_Watchlist', label: texts.watchList, open: opening(() => import('./watch-list/pages')) },
  { url: 'EBRK_QuickQuote', label: texts.quickQuote, open: opening(() => import('./quotes/pages')) },
  { url: 'EBRK_MarketNews', label: texts.marketNews, open: opening(() => import('./market-news/pages')) },
];

addTemplates({ [page]: shell });
addEntries(Object.fromEntries(modules.map(({ url, open }) => [url, open])), page);
addMenuItems(...modules.map((module) => ({ ...module, group: 'brokerage' as const })));
