/*
 * Registers the shell template, the entry and the menu item as soon as it loads, and leaves the
 * pages behind a dynamic import that openLanding goes through, from the entry and the menu alike.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-dravo';
const row = 'DravoRewards';

const withPages = onDemand(() => import('./pages'));
const openLanding = (): void => withPages(({ open }) => open());

addTemplates({ [page]: shell });
addEntries({ DravoRewards: openLanding }, page);
addMenuItems({ url: row, group: 'offers', label: texts.rewards, open: openLanding });
