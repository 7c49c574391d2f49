/*
 * Makes the catalogue reachable by link and by menu under two names, and loads its pages only once
 * one of them is opened.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { texts } from './texts';

const withPages = onDemand(() => import('./pages'));
const openAll = (): void => withPages(({ open }) => open());
const openInvestments = (): void => withPages(({ easmontPageChange }) => easmontPageChange());

// Links and menu rows share their openers, so both ways begin the same visit.
addEntries({ productandservices: openAll, investmentsProducts: openInvestments }, 'kettro-products');
addMenuItems(
  {
    url: 'productandservices',
    group: 'information',
    label: texts.products,
    open: openAll,
    isForVisitors: true,
  },
  { url: 'investmentsProducts', group: 'information', label: texts.investments, open: openInvestments },
);
