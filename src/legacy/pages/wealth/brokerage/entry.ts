/*
 * Makes the share modules reachable by link and from the menu without loading their pages first.
 * Each key of the table serves three times: as the name of the entry, as the url of the menu item
 * and as the key of its label, so a new module needs a text under the same name.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

/**
 * Has to equal the page of the same name in the frame, which draws its steps into it.
 */
const page = 'kettro-ebrk-landing';

const opening = (load: () => Promise<{ open(): void }>) => {
  const withPages = onDemand(load);
  return (): void => withPages(({ open }) => open());
};

/** What customers do with shares, in the order of the menu. Each opens on the same page, under the text of its name. */
const modules = {
  EBRK_MyPortfolioHoldings: opening(() => import('./holdings/pages')),
  EBRK_TradeNow: opening(() => import('./trade/pages')),
  EBRK_ViewTradeStatus: opening(() => import('./orders/pages')),
  EBRK_AccountInformation: opening(() => import('./account-info/pages')),
  EBRK_Watchlist: opening(() => import('./watch-list/pages')),
  EBRK_QuickQuote: opening(() => import('./quotes/pages')),
  EBRK_MarketNews: opening(() => import('./market-news/pages')),
  EBRK_CorporateActions: opening(() => import('./corporate-actions/pages')),
};

addTemplates({ [page]: shell });
addEntries(modules, page);
addMenuItems(
  ...Object.entries(modules).map(([url, open]) => ({
    url,
    group: 'brokerage' as const,
    label: texts[url as keyof typeof modules],
    open,
  })),
);
