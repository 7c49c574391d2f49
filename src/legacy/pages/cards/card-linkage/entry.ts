/*
 * Registers the shell of the card linkage, its entry and its menu row, and loads the pages only
 * when one of the two is used.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-cardLinkage';

const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages(({ initCardLinkageFlow }) => void initCardLinkageFlow());

addTemplates({ [page]: shell });
addEntries({ CardLinkage: open }, page);
addMenuItems({ url: 'CardLinkage', group: 'cards', label: texts.title, open });
