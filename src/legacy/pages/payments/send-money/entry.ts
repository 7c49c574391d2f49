/*
 * Makes the service known to the app by its shell, its entry and its menu item. Both ways in call
 * the same function, which imports the pages only when a customer opens them.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-activity';
const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages((pages) => void pages.showActivity());

addTemplates({ [page]: shell });
addEntries({ POPMONEY: open }, page);
addMenuItems({ url: 'POPMONEY', group: 'payments', label: texts.sendToPerson, open });
