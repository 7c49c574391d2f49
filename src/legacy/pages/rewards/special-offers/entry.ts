/*
 * Registers the shell, the entry and the menu item at load, the item for visitors too, and leaves
 * the pages behind a dynamic import. The page id has to match the one in road.ts.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-splOffers';
const row = 'specialOffers';

const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages(({ openSpecialOffers }) => openSpecialOffers());

addTemplates({ [page]: shell });
addEntries({ specialOffers: open }, page);
addMenuItems({ url: row, group: 'offers', label: texts.specialOffers, open, isForVisitors: true });
