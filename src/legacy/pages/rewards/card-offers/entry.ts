/*
 * Opens the card offers from a link or from the menu. Both use the same `openOffers`, which loads
 * the pages at the first need, so that only the shell and the texts come up front.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-ofr';
const row = 'inappoffers';

const withPages = onDemand(() => import('./pages'));
const openOffers = (): void => withPages(({ offerPageView }) => offerPageView());

addTemplates({ [page]: shell });
addEntries({ inappoffers: openOffers }, page);
addMenuItems({ url: row, group: 'offers', label: texts.offersForYou, open: openOffers });
