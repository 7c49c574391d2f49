import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-products';

const withPages = onDemand(() => import('./pages'));
const openAll = (): void => withPages(({ open }) => open());
const easmontPageChange = (): void => withPages(({ openInvestments }) => openInvestments());

addTemplates({ [page]: shell });
addEntries({ productandservices: openAll, investmentsProducts: easmontPageChange }, page);
addMenuItems(
  {
    url: 'productandservices',
    group: 'information',
    label: texts.products,
    open: openAll,
    isForVisitors: true,
  },
  { url: 'investmentsProducts', group: 'information', label: texts.investments, open: easmontPageChange },
);
